#pragma once

#include <string_view>

#include "game/State/Countdowns.h"

namespace Tovra {

// Sets the day's count back to 0 once the day's countdown has run out, and begins the next day.
inline void BeginAdDayIfOver(std::string_view countdown, int& count) {
  constexpr double DaySeconds = 86'400;
  if (Countdowns::GetTimeLeft(countdown) > 0) return;
  count = 0;
  Countdowns::SetTimeLeft(countdown, DaySeconds);
}

}  // namespace Tovra
