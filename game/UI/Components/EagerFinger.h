#pragma once

#include "engine/Core/Clock.h"

namespace Tovra {

// Keeps the second tap of an eager finger from paying again where each tap pays at once.
class EagerFinger {
 public:
  // False for a moment after a tap that was meant.
  bool IsTapMeant() {
    constexpr double Moment = 0.4;
    const double now = Engine::Clock::Current().RealTime();
    if (now - _lastTap < Moment) return false;
    _lastTap = now;
    return true;
  }

 private:
  // In real seconds.
  double _lastTap = -1;
};

}  // namespace Tovra
