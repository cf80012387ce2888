/*
 * Advances the clocks once per frame and hands out fixed steps until they have caught up with game
 * time.
 */
#include "engine/Core/Clock.h"

#include <algorithm>
#include <cmath>

namespace Engine {

void Clock::BeginFrame(double realTime) {
  constexpr float NewestFrameShare = 0.2f;

  _frame++;
  // A real clock that jumps back counts as no time.
  _realFrameSeconds = std::max(realTime - _realTime, 0.0);
  _realTime += _realFrameSeconds;
  const double seconds = std::min<double>(_realFrameSeconds, LongestFrameSeconds);
  _gameTime += seconds;
  _frameSeconds = static_cast<float>(seconds);
  _smoothFrameSeconds = std::lerp(_smoothFrameSeconds, _frameSeconds, _frame == 1 ? 1 : NewestFrameShare);
}

bool Clock::TakeFixedStep() {
  // Multiplying the count avoids the rounding errors that a running sum gathers.
  if (static_cast<double>(_fixedSteps + 1) * FixedStepSeconds > _gameTime) return false;
  _fixedSteps++;
  return true;
}

}  // namespace Engine
