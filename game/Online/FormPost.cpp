/*
 * Posts a text as a form to a recipient until it is accepted or the attempts run out.
 * PostUntilTaken builds the request and ties the retries in Post to the player's consent. The
 * reply is empty unless an attempt succeeded.
 */
#include "game/Online/FormPost.h"

#include "engine/Network/Network.h"
#include "engine/Routines/Waits.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

// Writes through the pointer on success alone, so the caller's optional has to outlive this
// routine.
Engine::Routine<> Post(Engine::HttpRequest request, std::optional<std::string>* reply) {
  constexpr int MostAttempts = 10;
  constexpr double SecondsBetweenAttempts = 5;
  for (int attempt = 1; attempt <= MostAttempts; attempt++) {
    Engine::HttpResponse response = co_await Engine::Network::Fetch(request);
    if (response.IsOk()) {
      *reply = std::move(response.Body);
      co_return;
    }
    // The pauses grow from 5 to 50 seconds, and ten failures add up to 275 seconds of waiting
    // besides the requests themselves.
    const double pause = SecondsBetweenAttempts * attempt;
    Quelmar::Dev::LogWarning(request.Url + " refused a report with status " +
                             std::to_string(response.Status) + " " + response.Reason);
    co_await Engine::Seconds(pause);
  }
  Quelmar::Dev::LogError(request.Url + " has taken no report");
}

}  // namespace

Engine::Routine<std::optional<std::string>> PostUntilTaken(Consent::Recipient recipient, std::string text) {
  std::optional<std::string> reply;
  Engine::HttpRequest request{.Method = Engine::HttpMethod::Post,
                              .Url = Consent::AddressOf(recipient),
                              .ContentType = "application/x-www-form-urlencoded",
                              .Body = "data=" + EscapedForAddress(text),
                              .MostBytes = 1 << 16};
  if (!IsWebAddress(request.Url)) co_return reply;
  Engine::Routine<> posting = Post(std::move(request), &reply);
  co_await Consent::WhileGiven(std::move(posting));
  co_return reply;
}

}  // namespace Tovra
