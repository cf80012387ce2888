/*
 * Waits for the game scene and its managers, then tells them that the boot is complete. If they do
 * not turn up, it ends with the error panel and never completes, so the boot stops here.
 */
#include "game/Boot/InitializeControllersPreloader.h"

#include "engine/Layouts/Scenes.h"
#include "engine/Routines/Waits.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/SceneIndex.h"
#include "game/Managers/GameManagerController.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

// At a second each, the managers have up to five seconds. If they are there at once, no time is
// lost.
constexpr int MostWaits = 5;

}  // namespace

Engine::Routine<> InitializeControllersPreloader::Load() {
  SetMessage(Language::Lookup("preloader-controllers", "Initialize Controllers"));
  co_await Engine::Until([] { return Engine::Scenes::Current().ActiveIndex() == GameSceneIndex; });
  TriggerProgress(0.1f);
  for (int waits = 0; waits < MostWaits && !GameManagerController::InstanceTryFind(); waits++) {
    co_await Engine::Seconds(1);
  }
  TriggerProgress(0.4f);
  if (!GameManagerController::InstanceTryFind()) {
    // Without its managers the game could neither run nor save, and a retry makes them anew.
    PreloaderScene::Instance()->ShowError("controllers, not found");
    co_return;
  }
  GameManagerController::Instance()->Trigger_BootupCompleted();
  // Leaves the managers a frame to act on the signal, since completing this last loader makes the
  // preloader scene sync and save.
  co_await Engine::EndOfFrame();
  TriggerProgress(1);
  TriggerComplete();
}

}  // namespace Tovra
