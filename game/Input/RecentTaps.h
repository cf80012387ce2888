#pragma once

#include <vector>

#include "engine/Math/Vector2.h"

namespace Tovra {

// Where fingers have tapped within the last second.
class RecentTaps {
 public:
  // Once a frame.
  void Follow();
  bool HasAt(Engine::Vector2 pixel) const;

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
