#pragma once

#include <utility>

#include "engine/Core/Clock.h"

namespace Tovra {

// Lets work that nobody sees be done in fewer and longer steps, which add up to the same time.
class UnwatchedPace {
 public:
  // Once a frame: the seconds to work off now, which is 0 in most frames out of view.
  float Take(bool isInView) {
    _owed += Engine::Clock::Current().SmoothFrameSeconds();
    if (++_turn % FramesPerStep != 0 && !isInView && _owed < LongestStepSeconds) return 0;
    return std::exchange(_owed, 0);
  }
  // The seconds that have passed without being worked off.
  float Owed() const { return _owed; }

 private:
  static constexpr unsigned FramesPerStep = 8;
  static constexpr float LongestStepSeconds = 0.15f;

  // Each begins on another turn, so that they share out the frames.
  static inline unsigned _made = 0;

  unsigned _turn = _made++;
  float _owed = 0;
};

}  // namespace Tovra
