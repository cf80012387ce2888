/*
 * Gives each blocking exchange to a worker with a stop token, and its result to done. The request
 * moves into the work, which then owns all it needs when Send has returned.
 */
#include "engine/Network/SocketTransport.h"

#include "engine/Network/Sockets.h"
#include "engine/Routines/Workers.h"

namespace Engine {

void SocketTransport::Send(const Mortal& owner, HttpRequest request, HttpDone done) {
  auto work = [request = std::move(request)](std::stop_token stop) {
    return Sockets::Transfer(request, stop);
  };
  Workers::Run(owner, std::move(work), std::move(done));
}

void SocketTransport::Send(const Mortal& owner, Datagram datagram, DatagramDone done) {
  auto work = [datagram = std::move(datagram)](std::stop_token stop) {
    return Sockets::Exchange(datagram, stop);
  };
  Workers::Run(owner, std::move(work), std::move(done));
}

}  // namespace Engine
