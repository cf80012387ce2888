/*
 * Packs text fields as JSON into a second JSON record, which also carries a SHA-256 over the salt
 * and the packed text. Seal and Open both hash that text just as it travels, so the fields need
 * not be written the same way twice.
 */
#include "engine/Network/SignedEnvelope.h"

#include <openssl/crypto.h>

#include "engine/Core/Digests.h"
#include "engine/Records/Json.h"

namespace Engine::SignedEnvelope {
namespace {

struct Envelope {
  void Fields(FieldList& f) {
    f("signature", Signature);
    f("data", Data);
  }

  std::string Signature;
  std::string Data;
};

std::string SignatureOf(std::string_view data, std::string_view salt) {
  return Digests::Sha256(std::string(salt).append(data));
}

}  // namespace

std::string ReadSalt(const Resources& resources) {
  const std::string text = resources.Read("Config/SigningSalt.txt");
  // Without a line end the search gives npos, and the whole text is the salt.
  return text.substr(0, text.find_first_of("\r\n"));
}

std::string Seal(const Fields& fields, std::string_view salt) {
  Envelope envelope{.Data = Json::Write(fields)};
  envelope.Signature = SignatureOf(envelope.Data, salt);
  return Json::Write(envelope);
}

std::optional<Fields> Open(std::string_view body, std::string_view salt) {
  const auto envelope = Json::Parse<Envelope>(body);
  const std::string expected = SignatureOf(envelope.Data, salt);
  // The comparison reads equally many bytes on both sides, so the sizes must match first.
  if (envelope.Signature.size() != expected.size() ||
      CRYPTO_memcmp(envelope.Signature.data(), expected.data(), expected.size()) != 0) {
    return std::nullopt;
  }
  return Json::Parse<Fields>(envelope.Data);
}

}  // namespace Engine::SignedEnvelope
