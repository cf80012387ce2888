#pragma once

#include "server/GameServer.h"
#include "server/Http/HttpServer.h"

namespace Server {

// The whole server on a port of this machine, with this machine's calendar.
class LocalServer {
 public:
  // Port 0 is any free one. Throws when the port is taken.
  LocalServer(const std::filesystem::path& dataFolder, Engine::Resources content, int port = 0,
              const std::string& address = HttpServer::ThisMachineOnly);

  const std::string& Address() const { return _sockets.Address(); }

 private:
  GameServer _server;
  HttpServer _sockets;
};

}  // namespace Server
