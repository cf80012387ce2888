#include "game/Online/FormPost.h"

#include "engine/Network/Network.h"
#include "engine/Routines/Waits.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Util/WebAddress.h"

namespace Tovra {

Engine::Routine<std::optional<std::string>> PostUntilTaken(Consent::Recipient recipient, std::string text) {
  constexpr int MostAttempts = 10;
  constexpr double SecondsBetweenAttempts = 5;
  std::optional<std::string> reply;
  Engine::HttpRequest request{.Method = Engine::HttpMethod::Post,
                              .ContentType = "application/x-www-form-urlencoded",
                              .Body = "data=" + EscapedForAddress(text),
                              .MostBytes = 1 << 16};
  for (int attempt = 1; attempt <= MostAttempts && !reply; attempt++) {
    // The player may have taken back his consent since.
    request.Url = Consent::AddressOf(recipient);
    if (!IsWebAddress(request.Url)) co_return reply;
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
