#pragma once

#include <limits>
#include <vector>

#include "engine/Network/Transport.h"

namespace Engine {

// A network without sockets or real waiting: requests go straight to a function, and go wrong as it is told.
class ScriptedTransport final : public Transport {
 public:
  enum class Fault {
    None,
    // The server hears of it only after the delay.
    FarAway,
    // In these three the server hears nothing.
    Refused,
    Silent,
    CaptivePortal,
    // In these it does its work, and its reply is spoilt on the way.
    CutShort,
    Doubled,
    WronglyCompressed,
    Huge,
  };

  struct Rule {
    // Empty for every address.
    std::string UrlPart;
    Fault fault = Fault::None;
    // Real seconds before the reply arrives, or the request.
    double Delay = 0;
    int Times = std::numeric_limits<int>::max();
  };

  void Send(const Mortal& owner, HttpRequest request, HttpDone done) override;
  void Send(const Mortal& owner, Datagram datagram, DatagramDone done) override;

  // While there is none, connections are refused.
  std::function<HttpResponse(const HttpRequest&)> Server;
  // While there is none, or it gives nothing, a packet runs into its time-out.
  std::function<std::optional<std::string>(const Datagram&)> DatagramServer;
  // The first that fits a request and has times left is applied.
  std::vector<Rule> Rules;
  // All that were sent, in order.
  std::vector<HttpRequest> Requests;

 private:
  Rule TakeRule(const HttpRequest& request);
  HttpResponse Reply(const HttpRequest& request, Fault fault) const;
};

}  // namespace Engine
