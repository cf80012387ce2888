#pragma once

#include <algorithm>

#include "engine/Core/Clock.h"

namespace Tovra {

// Leaves the server alone after it has refused something, for twice as long each time.
class Backoff {
 public:
  bool IsOver() const { return IsOver(Longest); }
  // For whoever would ask again after so many seconds anyway, and waits no longer for a refusal.
  bool IsOver(double longest) const {
    return Engine::Clock::Current().RealTime() >= _end - std::max(0.0, _pause - longest);
  }

  void Note(bool isRefused) {
    _pause = isRefused ? std::clamp(2 * _pause, Shortest, Longest) : 0;
    _end = Engine::Clock::Current().RealTime() + _pause;
  }

 private:
  static constexpr double Shortest = 5;
  static constexpr double Longest = 600;

  double _pause = 0;
  double _end = 0;
};

}  // namespace Tovra
