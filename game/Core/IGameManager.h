#pragma once

namespace Tovra {

// The moments of the game's life that GameManagerController tells every manager of.
class IGameManager {
 public:
  // The smaller one is told first.
  virtual int ExecutionOrder() const = 0;

  // May come before or after the manager's own Started.
  virtual void OnBootupStarted() = 0;
  // The game scene is open.
  virtual void OnBootupCompleted() = 0;
  virtual void OnGamePausing() = 0;
  virtual void OnGamePaused() = 0;
  virtual void OnGameResuming() = 0;
  virtual void OnGameResumed() = 0;
  virtual void OnGameQuit() = 0;

 protected:
  ~IGameManager() = default;
};

}  // namespace Tovra
