#include "game/Online/FormPost.h"

#include "engine/Network/Network.h"
#include "engine/Routines/Waits.h"
#include "game/Ads/Consent/ConsentService.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Util/WebAddress.h"

namespace Tovra {

Engine::Routine<std::optional<std::string>> PostUntilTaken(std::string address, std::string text) {
  constexpr int MostAttempts = 10;
  constexpr double SecondsBetweenAttempts = 5;
  std::optional<std::string> reply;
  if (!IsWebAddress(address)) co_return reply;
  const Engine::HttpRequest request{.Method = Engine::HttpMethod::Post,
                                    .Url = std::move(address),
                                    .ContentType = "application/x-www-form-urlencoded",
                                    .Body = "data=" + EscapedForAddress(text),
                                    .MostBytes = 1 << 16};
  for (int attempt = 1; attempt <= MostAttempts && !reply; attempt++) {
    // He may have taken it back since.
    if (ConsentService::ToReports() != true) co_return reply;
    Engine::HttpResponse response = co_await Engine::Network::Fetch(request);
    if (response.IsOk()) {
      reply = std::move(response.Body);
    } else {
      const double pause = SecondsBetweenAttempts * attempt;
      Quelmar::Dev::LogWarning(request.Url + " refused a report with status " +
                               std::to_string(response.Status) + " " + response.Reason);
      co_await Engine::Seconds(pause);
    }
  }
  if (!reply) Quelmar::Dev::LogError(request.Url + " has taken no report");
  co_return reply;
}

}  // namespace Tovra
