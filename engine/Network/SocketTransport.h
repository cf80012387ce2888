#pragma once

#include "engine/Network/Transport.h"

namespace Engine {

// The machine's real network, with a worker for each exchange. It speaks only HTTP and HTTPS, also when it is
// redirected, and checks certificates.
class SocketTransport final : public Transport {
 public:
  void Send(const Mortal& owner, HttpRequest request, HttpDone done) override;
  void Send(const Mortal& owner, Datagram datagram, DatagramDone done) override;
};

}  // namespace Engine
