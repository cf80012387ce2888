/*
 * Runs the whole game headless and drives it frame by frame. Platform and game live in optionals,
 * so that Restart can destroy them and build new ones in the same storage, while the folder and
 * the server live on and carry over what was saved. Boot follows each start and waits for the boot
 * screen to go.
 */
#include "bench/samples/PlayedGame.h"

#include "engine/Core/Random.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Presentation.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/UI/Popup/Screens.h"

namespace Bench {

using namespace Tovra;

PlayedGame::PlayedGame(Engine::PixelSize screen)
    : _platform(std::in_place, screen),
      _game(std::in_place, *_platform, Folder.Path(), server.Network, Server::ScriptedServer::Address),
      platform(*_platform),
      game(*_game) {
  // An offer after each start would stand in the way of whatever is tried or measured.
  Presentation::OpensUnasked = false;
  Boot();
}

PlayedGame::~PlayedGame() { Presentation::OpensUnasked = true; }

void PlayedGame::Boot() {
  // The same seed at each start keeps the runs alike.
  Engine::Random::Seed(1);
  RunUntil([] { return !PreloaderScene::Instance(); });
  game.RunFor(0.2);
}

void PlayedGame::Restart(double secondsAway, bool isKilled) {
  // A normal end runs frames until the game itself stops; a killed one is cut off where it stands.
  if (!isKilled) platform.RequestQuit();
  while (!isKilled && game.RunFrame()) continue;
  platform.JumpClock(secondsAway);
  // Clock, size and safe area are read before the old platform is destroyed, and handed to the new
  // one.
  const Engine::UtcTime now = platform.UtcNow();
  const Engine::PixelSize screen = platform.ScreenSize();
  const Engine::Rect safe = platform.SafeArea();
  // The game was built on the platform, so it goes first.
  _game.reset();
  _platform.emplace(screen).SetUtcNow(now);
  // The right and bottom insets are distances from the far edge: a width of 1000 with the safe
  // area ending at 960 gives 40.
  platform.SetSafeAreaInsets({safe.Min.X, safe.Min.Y, static_cast<float>(screen.Width) - safe.Max.X,
                              static_cast<float>(screen.Height) - safe.Max.Y});
  _game.emplace(platform, Folder.Path(), server.Network, Server::ScriptedServer::Address);
  Boot();
}

void PlayedGame::RunUntil(const std::function<bool()>& condition) {
  // The minute is measured on the platform's clock. A game that ends by itself also leads to the
  // exception.
  for (const double end = platform.RealTime() + 60; platform.RealTime() < end && game.RunFrame();) {
    if (condition()) return;
  }
  throw std::runtime_error("the game never came to what is waited for");
}

void PlayedGame::TravelTo(const std::string& locationId) {
  TravelManager::Instance()->TravelTo(locationId, false);
  RunUntil([] {
    return !TravelManager::Instance()->IsTraveling() && !Screens::IsVisible("PopupLocationLoading");
  });
}

void PlayedGame::LookAt(float x) {
  DraggableCamera& camera = *TouchController::Instance()->draggableCamera;
  camera.Press(true);
  camera.transform().SetPosition({x, 0});
  camera.ConstrainToBounds(true);
  game.RunFrame();
}

}  // namespace Bench
