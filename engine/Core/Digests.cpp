/*
 * Computes checksums and digests as hexadecimal text. The EVP kinds share Digest, while the CRC
 * comes from zlib as a number and is printed here.
 */
#include "engine/Core/Digests.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <cstdio>
#include <stdexcept>

#include "engine/Core/Codecs.h"

namespace Engine::Digests {
namespace {

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  // A system's policy can forbid a kind such as MD5, and the call then fails.
  if (EVP_Digest(bytes.data(), bytes.size(), digest, &size, kind, nullptr) != 1) {
    throw std::runtime_error("this system refuses to compute a digest");
  }
  return Codecs::ToHexadecimal({reinterpret_cast<const char*>(digest), size});
}

}  // namespace

std::string Crc32(std::string_view bytes) {
  const auto sum =
      static_cast<unsigned>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
  char text[sizeof "ffffffff"];
  // The padding keeps leading zeros, so 0x1a2b gives 00001a2b.
  std::snprintf(text, sizeof text, "%08x", sum);
  return text;
}

std::string Md5(std::string_view bytes) { return Digest(EVP_md5(), bytes); }

std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }

std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

}  // namespace Engine::Digests
