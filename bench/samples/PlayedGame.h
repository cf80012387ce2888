#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "server/Scripted/ScriptedServer.h"

namespace Bench {

// The real game without a window, with a folder and a server of its own. Every run is the same.
class PlayedGame {
 public:
  // Boots a first installation.
  explicit PlayedGame(Engine::PixelSize screen = Engine::HeadlessPlatform::DefaultSize);
  ~PlayedGame();

  // Runs at least one frame. Throws when the condition does not hold within a minute.
  void RunUntil(const std::function<bool()>& condition);
  // Ends when the travel screen has gone.
  void TravelTo(const std::string& locationId);
  // Ends the program and starts it again that much later, up to the first frame without the boot screen. A
  // killed game has no time to save.
  void Restart(double secondsAway, bool isKilled = false);
  // At once, and within the camera's bounds.
  void LookAt(float x);

  Engine::TemporaryFolder Folder;
  Server::ScriptedServer server{Folder.Path()};

 private:
  void Boot();

  std::optional<Engine::HeadlessPlatform> _platform;
  std::optional<Tovra::Game> _game;

 public:
  // Each start makes them anew, in the same place.
  Engine::HeadlessPlatform& platform;
  Tovra::Game& game;
};

}  // namespace Bench
