/*
 * Carries text fields as JSON inside a JSON envelope, signed with a SHA-256 over the salt and the
 * inner text. Open goes on step by step: it reads the envelope, compares the signature, counts the
 * fields and only then builds them. A wrong signature gives nothing, while too many fields raise
 * an error.
 */
#include "engine/Network/Signing/SignedEnvelope.h"

#include <openssl/crypto.h>

#include "engine/Core/Digests.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonScanner.h"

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

// No call has nearly as many, and a million empty ones would take a hundred times their length in memory.
constexpr std::size_t MostFields = 100;

// Walks through the pairs of strings without storing them. The hundredth field still passes, and
// the next one raises the error. A scanner fault just ends the count.
void RefuseTooMany(const std::string& data) {
  Json::Scanner scanner(data);
  std::size_t count = 0;
  try {
    scanner.Require('{', "");
    do {
      scanner.TakeString();
      scanner.Require(':', "");
      scanner.TakeString();
      if (++count > MostFields) throw Json::Error("", 0, "there are too many fields");
    } while (scanner.Take(','));
  } catch (const Json::Scanner::Fault&) {
    // The reader says what is wrong, and stops at the same place.
  }
}

}  // namespace

std::string ReadSalt(const Resources& resources) {
  const std::string text = resources.Read("Config/SigningSalt.txt");
  return text.substr(0, text.find_first_of("\r\n"));
}

// The data is written first, because the signature covers its exact bytes.
std::string Seal(const Fields& fields, std::string_view salt) {
  Envelope envelope{.Data = Json::Write(fields)};
  envelope.Signature = SignatureOf(envelope.Data, salt);
  return Json::Write(envelope);
}

std::optional<Fields> Open(std::string_view body, std::string_view salt) {
  const auto envelope = Json::Parse<Envelope>(body);
  const std::string expected = SignatureOf(envelope.Data, salt);
  if (envelope.Signature.size() != expected.size() ||
      CRYPTO_memcmp(envelope.Signature.data(), expected.data(), expected.size()) != 0) {
    return std::nullopt;
  }
  // Must come before the parsing, which would already have built all the fields.
  RefuseTooMany(envelope.Data);
  return Json::Parse<Fields>(envelope.Data);
}

}  // namespace Engine::SignedEnvelope
