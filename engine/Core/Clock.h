#pragma once

#include <cstdint>

#include "engine/Core/Sole.h"

namespace Engine {

// The clocks of a frame. All stand still while the frame runs.
class Clock : public Sole<Clock> {
 public:
  static constexpr float FixedStepSeconds = 0.02f;
  // Game time takes no longer stride, so a return from the background skips no animation.
  static constexpr float LongestFrameSeconds = 1;

  explicit Clock(double realTime) : _realTime(realTime) {}

  // The first frame is 1.
  std::int64_t Frame() const { return _frame; }
  double RealTime() const { return _realTime; }
  double RealFrameSeconds() const { return _realFrameSeconds; }
  double GameTime() const { return _gameTime; }
  float FrameSeconds() const { return _frameSeconds; }
  // Averaged over the last few frames, for movement that does not judder.
  float SmoothFrameSeconds() const { return _smoothFrameSeconds; }

  void BeginFrame(double realTime);
  // True once for each fixed step that is due.
  bool TakeFixedStep();

 private:
  std::int64_t _frame = 0;
  double _realTime = 0;
  double _realFrameSeconds = 0;
  double _gameTime = 0;
  std::int64_t _fixedSteps = 0;
  float _frameSeconds = 0;
  float _smoothFrameSeconds = 0;
};

}  // namespace Engine
