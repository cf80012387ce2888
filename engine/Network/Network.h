#pragma once

#include "engine/Core/Sole.h"
#include "engine/Network/Transport.h"
#include "engine/Routines/Routine.h"

namespace Engine {

// The way to servers. No request holds up a frame, each is answered once and in a later frame, and each is
// cancelled when its routine or owner ends.
class Network : public Sole<Network> {
 public:
  // Without a transport every request fails.
  explicit Network(Transport* transport) : _transport(transport) {}

  // The body comes unpacked.
  static Routine<HttpResponse> Fetch(const HttpRequest& request);
  static void Fetch(const Mortal& owner, HttpRequest request, Transport::HttpDone done);
  // Nothing when no packet came back.
  static Routine<std::optional<std::string>> Exchange(const Datagram& datagram);

  // g++ 12 destroys an unnamed record in a co_await twice: name it on its own line.
  static void Fetch(HttpRequest&&) = delete;
  static void Exchange(Datagram&&) = delete;

 private:
  Transport* _transport;
};

}  // namespace Engine
