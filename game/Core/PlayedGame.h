#pragma once

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// The saved game that is being played, which the GameStateManager sets. It outlives that manager, and so a
// restart from the boot scene.
class PlayedGame {
 public:
  // Missing until a game is loaded.
  static const Engine::Ptr<GameState>& State() { return _state; }
  // By which the trusted clock is ahead of the moment that is being paid for.
  static double SecondsToPass() { return _secondsToPass; }

 protected:
  static inline Engine::Ptr<GameState> _state;
  static inline double _secondsToPass = 0;
};

}  // namespace Tovra
