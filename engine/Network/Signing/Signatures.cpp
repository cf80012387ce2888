/*
 * Draws Ed25519 keys, signs and verifies with OpenSSL, while callers see only Base64 texts. Each
 * function builds its OpenSSL objects anew and frees them when it ends, so calls share no state. A
 * step that fails throws where the secret key is used, but means false in IsBy.
 */
#include "engine/Network/Signing/Signatures.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

#include "engine/Core/Codecs.h"

namespace Engine::Signatures {
namespace {

constexpr std::size_t KeyBytes = 32;
constexpr std::size_t SignatureBytes = 64;

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Context = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

void Require(bool isDone) {
  if (!isDone) throw std::runtime_error("a key could not be used");
}

// OpenSSL gives null for raw bytes of any length but 32, which Require turns into an exception.
Key ReadSecret(std::string_view text) {
  const std::string bytes = Codecs::FromBase64(text);
  Key key(EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, Bytes(bytes), bytes.size()), EVP_PKEY_free);
  Require(key != nullptr);
  return key;
}

}  // namespace

std::string DrawSecretKey() {
  EVP_PKEY* drawn = EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519");
  // Takes ownership before the string below is allocated, as that may throw.
  const Key key(drawn, EVP_PKEY_free);
  std::string bytes(KeyBytes, '\0');
  // Goes in as the room there is and comes back as the number of bytes written.
  std::size_t count = bytes.size();
  Require(drawn && EVP_PKEY_get_raw_private_key(drawn, Bytes(bytes), &count) == 1);
  return Codecs::ToBase64(bytes);
}

std::string PublicKeyOf(std::string_view secretKey) {
  const Key key = ReadSecret(secretKey);
  std::string bytes(KeyBytes, '\0');
  std::size_t count = bytes.size();
  Require(EVP_PKEY_get_raw_public_key(key.get(), Bytes(bytes), &count) == 1);
  return Codecs::ToBase64(bytes);
}

std::string Sign(std::string_view text, std::string_view secretKey) {
  const Key key = ReadSecret(secretKey);
  const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  std::string bytes(SignatureBytes, '\0');
  std::size_t count = bytes.size();
  // Ed25519 does its own hashing, so the digest must stay null, and the text has to be signed in
  // one call instead of piece by piece.
  Require(EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
          EVP_DigestSign(context.get(), Bytes(bytes), &count, Bytes(text), text.size()) == 1);
  return Codecs::ToBase64(bytes);
}

bool IsBy(std::string_view publicKey, std::string_view text, std::string_view signature) {
  try {
    const std::string keyBytes = Codecs::FromBase64(publicKey);
    const std::string bytes = Codecs::FromBase64(signature);
    const Key key(EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, Bytes(keyBytes), keyBytes.size()),
                  EVP_PKEY_free);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // The key is tested before it is used. Only 1 means a valid signature: OpenSSL returns 0 for a
    // wrong one and may return negative numbers for errors, which would pass as true without the
    // comparison.
    return key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), Bytes(bytes), bytes.size(), Bytes(text), text.size()) == 1;
  } catch (const std::runtime_error&) {
    return false;
  }
}

}  // namespace Engine::Signatures
