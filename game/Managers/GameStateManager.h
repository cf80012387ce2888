#pragma once

#include <utility>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Owns the saved game that is being played.
class GameStateManager final : public BaseGameManager<GameStateManager> {
 public:
  enum class AppBackgroundReason { Unknown, VideoAd, IAP };

  // Missing until a game is loaded. It outlives the manager, and so a restart from the boot scene.
  static const Engine::Ptr<GameState>& State() { return _state; }
  static void SetState(Engine::Ptr<GameState> state) { _state = std::move(state); }

  // Set before the game itself sends the player away, so that the pause does not count as leaving.
  static inline AppBackgroundReason LostFocusReason = AppBackgroundReason::Unknown;

 private:
  static inline Engine::Ptr<GameState> _state;
};

}  // namespace Tovra
