#pragma once

#include "game/Core/Events/AppEvents.h"
#include "game/Core/IGameManager.h"
#include "game/Core/Singleton.h"

namespace Tovra {

// The base of a long-lived service T, which stands below the GameManagerController in the boot scene.
template <class T>
class BaseGameManager : public Singleton<T>, public IGameManager {
 public:
  int ExecutionOrder() const override { return this->Object().SiblingIndex(); }

  // A manager with a Started of its own hears neither of the two, unless it calls this one or subscribes.
  void Started() override {
    GameEvents::OnGameConfigReloaded.Subscribe(*this, &BaseGameManager::OnConfigReloaded);
    GameEvents::OnPreloaderConfigComplete.Subscribe(*this, &BaseGameManager::OnPreloaderConfigComplete);
  }

  void OnBootupStarted() override {}
  void OnBootupCompleted() override {}
  void OnGamePausing() override {}
  void OnGamePaused() override {}
  void OnGameResuming() override {}
  void OnGameResumed() override {}
  void OnGameQuit() override {}
  // The configuration document, an event's balance file or the labels are new.
  virtual void OnConfigReloaded() {}
  virtual void OnPreloaderConfigComplete() {}
};

}  // namespace Tovra
