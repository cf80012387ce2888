#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

#include "engine/Network/Http.h"

namespace httplib {
class Server;
}

namespace Server {

// Answers HTTP on threads of its own while it lives, for this machine only.
class LoopbackServer {
 public:
  // It is called from several threads, with the path for an address.
  using Handler = std::function<Engine::HttpResponse(const Engine::HttpRequest&)>;

  // Port 0 is any free one. Throws when the port is taken.
  explicit LoopbackServer(Handler handler, int port = 0);
  ~LoopbackServer();

  // "http://127.0.0.1:40123"
  const std::string& Address() const { return _address; }

 private:
  Handler _handler;
  std::unique_ptr<httplib::Server> _http;
  std::string _address;
  std::thread _listener;
  std::atomic<bool> _hasEnded = false;
};

}  // namespace Server
