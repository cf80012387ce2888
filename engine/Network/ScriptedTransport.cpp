/*
 * Plays a network in memory. An HTTP request is recorded, matched with a rule and answered by the
 * Server function, spoilt as the rule's fault demands. Delayed answers run as routines of the
 * owner, while those without a delay reach done before Send returns. Datagrams pass by both the
 * rules and the record.
 */
#include "engine/Network/ScriptedTransport.h"

#include "engine/Routines/Routines.h"

namespace Engine {
namespace {

constexpr std::size_t HugeBytes = 100'000'000;

// Takes the action by value, so that the routine's own copy lasts through the wait.
Routine<> After(double realSeconds, std::function<void()> action) {
  co_await RealSeconds(realSeconds);
  action();
}

}  // namespace

void ScriptedTransport::Send(const Mortal& owner, HttpRequest request, HttpDone done) {
  Requests.push_back(request);
  const Rule rule = TakeRule(request);
  // The request is already recorded and has used up one of the rule's times, but done is not
  // called.
  if (rule.fault == Fault::Silent) return;
  if (rule.fault == Fault::FarAway) {
    // Server is asked when the delay is over, so it sees the state of that moment. The routine
    // holds copies of request and done, but a bare pointer to this transport.
    Routines::Start(owner, After(rule.Delay, [=, this] { done(Reply(request, Fault::None)); }));
    return;
  }
  HttpResponse response = Reply(request, rule.fault);
  if (request.Method == HttpMethod::Head) response.Body.clear();
  if (!(rule.Delay > 0)) return done(std::move(response));
  Routines::Start(owner, After(rule.Delay, [done, late = std::move(response)] { done(late); }));
}

void ScriptedTransport::Send(const Mortal& owner, Datagram datagram, DatagramDone done) {
  if (auto reply = DatagramServer ? DatagramServer(datagram) : std::nullopt) return done(std::move(reply));
  Routines::Start(owner, After(datagram.Timeout, [done] { done(std::nullopt); }));
}

// Uses up one of the rule's times and returns a copy. An empty UrlPart is found in every address,
// and when no rule fits, the default one means no fault and no delay.
ScriptedTransport::Rule ScriptedTransport::TakeRule(const HttpRequest& request) {
  for (Rule& rule : Rules) {
    if (rule.Times <= 0 || request.Url.find(rule.UrlPart) == std::string::npos) continue;
    rule.Times--;
    return rule;
  }
  return {};
}

HttpResponse ScriptedTransport::Reply(const HttpRequest& request, Fault fault) const {
  if (fault == Fault::CaptivePortal) {
    return {.Status = 200,
            .Body = "<!DOCTYPE html><html><body>Welcome! Please sign in to go online.</body></html>",
            .ContentType = "text/html"};
  }
  if (fault == Fault::Refused || !Server) {
    return HttpResponse::Failed(HttpFailure::NoConnection, "the connection was refused");
  }
  HttpResponse response = Server(request);
  // Rounds down: of 5 bytes 2 are left.
  if (fault == Fault::CutShort) response.Body.resize(response.Body.size() / 2);
  if (fault == Fault::Doubled) response.Body += response.Body;
  if (fault == Fault::WronglyCompressed) response.ContentEncoding = "gzip";
  if (fault == Fault::Huge) response.Body.resize(HugeBytes, ' ');
  return response;
}

}  // namespace Engine
