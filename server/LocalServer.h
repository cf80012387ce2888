#pragma once

#include "server/GameServer.h"
#include "server/LoopbackServer.h"

namespace Server {

// The whole server on a port of this machine, with this machine's calendar.
class LocalServer {
 public:
  // Port 0 is any free one. Throws when the port is taken.
  explicit LocalServer(const std::filesystem::path& dataFolder,
                       Engine::Resources content = Engine::Resources::BuiltIn(), int port = 0);

  const std::string& Address() const { return _sockets.Address(); }

 private:
  GameServer _server;
  LoopbackServer _sockets;
};

}  // namespace Server
