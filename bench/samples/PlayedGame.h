#pragma once

#include <functional>
#include <string>

#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "server/ScriptedServer.h"

namespace Bench {

// The real game without a window, with a folder and a server of its own. Every run is the same.
class PlayedGame {
 public:
  // Boots a first installation.
  explicit PlayedGame(Engine::PixelSize screen = Engine::HeadlessPlatform::DefaultSize);

  // Runs at least one frame. Throws when the condition does not hold within a minute.
  void RunUntil(const std::function<bool()>& condition);
  // Ends when the travel screen has gone.
  void TravelTo(const std::string& locationId);
  // At once, and within the camera's bounds.
  void LookAt(float x);

  Engine::TemporaryFolder Folder;
  Engine::HeadlessPlatform platform;
  Server::ScriptedServer server{Folder.Path()};
  Tovra::Game game{platform, Folder.Path(), server.Network, Server::ScriptedServer::Address};
};

}  // namespace Bench
