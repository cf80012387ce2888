#pragma once

#include "server/GameServer.h"
#include "server/Http/HttpServer.h"
#include "server/Operator/CommandSocket.h"

namespace Server {

// The whole server on a port of this machine, with this machine's calendar. Its data folder is its own.
class LocalServer {
 public:
  // Port 0 is any free one. Throws when the port is taken, or another server uses the folder.
  LocalServer(const std::filesystem::path& dataFolder, Engine::Resources content, int port = 0,
              const std::string& address = HttpServer::ThisMachineOnly,
              GameServer::Calendar calendar = SystemTime);

  // A server is a machine of its own, with threads that must not ask the game's platform.
  static Engine::Timestamp SystemTime();

  const std::string& Address() const { return _sockets.Address(); }
  // Makes the tables of a new server, which otherwise wait for the first player. Those of an old one may take
  // minutes.
  void Open() { _server.data().Main.Open(); }

 private:
  FolderLock _lock;
  GameServer _server;
  HttpServer _sockets;
  // Some disks hold no sockets.
  std::optional<CommandSocket> _commands;
};

}  // namespace Server
