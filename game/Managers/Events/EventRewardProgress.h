#pragma once

#include "game/Forward.h"

namespace Tovra {

// How far the player has come along an event's goals. It may be asked for in every frame.
struct EventRewardProgress {
  static EventRewardProgress Of(const EventState& event);
  // Each goal asks for many times what the last one did, so the way between two is logarithmic.
  static double LogProgress(double value, double from, double to);

  bool HasReachedAll() const { return Reached == Count; }
  // 1 when all are reached.
  float ToNext() const { return HasReachedAll() ? 1 : static_cast<float>(LogProgress(Earned, From, To)); }

  int Count = 0;
  // From the first goal on.
  int Reached = 0;
  double Earned = 0;
  // The targets before and after it.
  double From = 1;
  double To = 0;
};

}  // namespace Tovra
