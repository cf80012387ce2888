/*
 * Makes and checks tokens that carry a player and an end time themselves, so that none need be
 * stored. A token is an HMAC-SHA256 signature in hexadecimal, then the Base64 of the end, a blank
 * and the player. PlayerOf compares the signature before it decodes the rest. Each Tokens object
 * draws its own key, so it refuses the tokens of another.
 */
#include "server/Tokens.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "engine/Core/Codecs.h"
#include "engine/Core/Guid.h"
#include "engine/Core/ParseNumber.h"
#include "server/Refusal.h"

namespace Server {
namespace {

constexpr double SecondsOfLife = 86'400;
// SHA-256 gives 32 bytes, at two letters each.
constexpr std::size_t SignatureLetters = 64;

}  // namespace

Tokens::Tokens() : _key(Engine::NewGuid() + Engine::NewGuid()) {}

std::string Tokens::Make(const std::string& player, double now) const {
  const auto end = static_cast<std::int64_t>(now + SecondsOfLife);
  const std::string text = Engine::Codecs::ToBase64(std::to_string(end) + ' ' + player);
  return SignatureOf(text) + text;
}

std::string Tokens::PlayerOf(std::string_view token, double now) const {
  // The comparison below reads 64 letters, so a shorter token must not get there.
  if (token.size() <= SignatureLetters) throw Refusal(401, "the token is too short");
  const std::string_view text = token.substr(SignatureLetters);
  if (CRYPTO_memcmp(token.data(), SignatureOf(text).data(), SignatureLetters) != 0)
    throw Refusal(401, "the token is not of this server");
  const std::string told = Engine::Codecs::FromBase64(text);
  // The end is digits alone, so the first blank parts the two even if the player's id holds
  // blanks.
  const std::size_t blank = told.find(' ');
  if (Engine::ParseNumber<double>(told.substr(0, blank)).value_or(0) < now)
    throw Refusal(401, "the token is too old");
  return told.substr(blank + 1);
}

std::string Tokens::SignatureOf(std::string_view text) const {
  unsigned char bytes[EVP_MAX_MD_SIZE];
  unsigned int count = 0;
  HMAC(EVP_sha256(), _key.data(), static_cast<int>(_key.size()),
       reinterpret_cast<const unsigned char*>(text.data()), text.size(), bytes, &count);
  return Engine::Codecs::ToHexadecimal({reinterpret_cast<const char*>(bytes), count});
}

}  // namespace Server
