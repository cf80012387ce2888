#pragma once

#include <vector>

#include "engine/Math/Vector2.h"

namespace Tovra {

// Where fingers have tapped within the last second.
class RecentTaps {
 public:
  // Once a frame.
  void Follow();
  // Whether one of them may have been meant for the same thing as a tap at the pixel.
  bool HasAt(Engine::Vector2 pixel) const;
  // The same of the last one before that moment alone.
  bool WasLastAt(Engine::Vector2 pixel, double moment) const;

 private:
  struct Tap {
    int Finger = 0;
    double PressTime = 0;
    Engine::Vector2 Position;
    // It may have been held for long.
    double LastTouched = 0;
  };

  std::vector<Tap> _taps;
};

}  // namespace Tovra
