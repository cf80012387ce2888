/*
 * Builds a signed POST request without sending it. The fields are sealed with the salt that the
 * game's own resources hold.
 */
#include "bench/samples/PlayersCall.h"

#include "engine/Network/Signing/Credentials.h"

namespace Bench {

using namespace Engine;

HttpRequest PlayersCall(const std::string& path, const SignedEnvelope::Fields& fields,
                        const std::string& player) {
  // Read at the first call and kept for the later ones.
  static const std::string salt = SignedEnvelope::ReadSalt(Resources::BuiltIn());
  const std::string secret =
      player.empty() ? "" : Credentials{player, std::string(40, 's') + player}.Header();
  return {.Method = HttpMethod::Post,
          .Url = "/api/players/" + path,
          .ContentType = "application/json",
          .Authorization = secret,
          .Body = SignedEnvelope::Seal(fields, salt),
          .Timeout = 30};
}

}  // namespace Bench
