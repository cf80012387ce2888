#pragma once

#include <initializer_list>
#include <vector>

#include "engine/Platform/AppEvent.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Tells the managers below it of boot, pause, resume and quit, in their order. Each call is a failure
// boundary, so that no manager can keep a later one from saving the game.
class GameManagerController final : public BaseGameManager<GameManagerController> {
 public:
  void Trigger_BootupStarted();
  void Trigger_BootupCompleted();

  // Collects the managers that are active now; a later one is told nothing.
  void Started() override;

 private:
  struct Moment {
    void (IGameManager::*Call)();
    const char* Name;
  };

  void OnAppEvent(Engine::AppEvent event);
  // One manager hears all the moments before the next hears any.
  void Tell(std::initializer_list<Moment> moments);

  std::vector<Engine::Ref<IGameManager>> _managers;
};

}  // namespace Tovra
