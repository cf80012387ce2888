#include "bench/samples/PlayedGame.h"

#include "engine/Core/Random.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/TouchController.h"
#include "game/Managers/TravelManager.h"
#include "game/UI/Popup/Screens.h"

namespace Bench {

using namespace Tovra;

PlayedGame::PlayedGame(Engine::PixelSize screen) : platform(screen) {
  Engine::Random::Seed(1);
  RunUntil([] { return !PreloaderScene::Instance(); });
  game.RunFor(0.2);
}

void PlayedGame::RunUntil(const std::function<bool()>& condition) {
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
