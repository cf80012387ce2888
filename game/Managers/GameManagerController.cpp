/*
 * Passes boot, pause, resume and quit on to the managers below its object, which it collects and
 * sorts once at the start. An application event becomes one or two moments, and Tell takes them
 * through the list manager by manager.
 */
#include "game/Managers/GameManagerController.h"

#include <algorithm>

#include "engine/Application/Application.h"
#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Managers/GameStateManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameManagerController> RegisteredGameManagerController;

}  // namespace

void GameManagerController::Trigger_BootupStarted() {
  Tell({{&IGameManager::OnBootupStarted, "OnBootupStarted"}});
}

void GameManagerController::Trigger_BootupCompleted() {
  Tell({{&IGameManager::OnBootupCompleted, "OnBootupCompleted"}});
}

void GameManagerController::Started() {
  _managers = Engine::FindAllBelow<IGameManager>(Object());
  // Stable, so managers with equal order stay as they were found.
  std::ranges::stable_sort(_managers, {}, [](const auto& manager) { return manager->ExecutionOrder(); });
  Engine::Application::Current().OnAppEvent.Subscribe(*this, &GameManagerController::OnAppEvent);
  // Comes last, because the list must be filled and sorted before anyone can be told.
  Trigger_BootupStarted();
}

void GameManagerController::OnAppEvent(Engine::AppEvent event) {
  // The floor settles before the managers hear of it, so that one that saves now does so
  // afterwards.
  if (event == Engine::AppEvent::Paused || event == Engine::AppEvent::Quitting) {
    Engine::Guarded("Settling the floor", [] { Presentation::Current().Floor().SettleGoods(); });
  }
  if (event == Engine::AppEvent::Paused) {
    Tell({{&IGameManager::OnGamePausing, "OnGamePausing"}, {&IGameManager::OnGamePaused, "OnGamePaused"}});
  } else if (event == Engine::AppEvent::Resumed) {
    Tell(
        {{&IGameManager::OnGameResuming, "OnGameResuming"}, {&IGameManager::OnGameResumed, "OnGameResumed"}});
    // Reset only after the managers have been told, so that they can still read why the game had
    // lost focus.
    GameStateManager::LostFocusReason = GameStateManager::AppBackgroundReason::Unknown;
  } else if (event == Engine::AppEvent::Quitting) {
    Tell({{&IGameManager::OnGameQuit, "OnGameQuit"}});
  }
}

void GameManagerController::Tell(std::initializer_list<Moment> moments) {
  for (const Engine::Ref<IGameManager>& entry : _managers) {
    for (const Moment& moment : moments) {
      // Fetched anew for each moment, since a manager may vanish during its first one; the rest
      // are then skipped.
      IGameManager* manager = entry.Get();
      if (!manager) break;
      Engine::Guarded([&] { return Engine::TypeName(typeid(*manager)) + ", " + moment.Name; },
                      [&] { (manager->*moment.Call)(); });
    }
  }
}

}  // namespace Tovra
