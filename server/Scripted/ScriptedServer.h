#pragma once

#include "engine/Network/ScriptedTransport.h"
#include "server/GameServer.h"

namespace Server {

// The real server behind a scripted network, for runs without a window. It must outlive the game:
//   Game game(platform, folder, server.Network, ScriptedServer::Address);
class ScriptedServer {
 public:
  explicit ScriptedServer(const std::filesystem::path& dataFolder,
                          Engine::Resources content = Engine::Resources::BuiltIn());

  static std::string Address() { return "http://server.invalid"; }
  // As if it had a socket there, and at no other address.
  void ListenAt(const std::string& address) { _server.SetPlace(address); }

  Engine::ScriptedTransport Network;
  // Its calendar is the platform's and this much more, as for a device whose clock is wrong.
  std::chrono::milliseconds ClockAhead{0};

 private:
  GameServer _server;
};

}  // namespace Server
