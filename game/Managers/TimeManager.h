#pragma once

#include <chrono>
#include <cstdint>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The trusted clock, in seconds since 1970. It is kept in the saved game.
class TimeManager final : public BaseGameManager<TimeManager> {
 public:
  using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

  // What it shows while no game is loaded.
  static constexpr std::int64_t MinTimeValue = 1'492'646'400;

  // By the first time that this process applied, also when that did not move the clock.
  static inline bool ServerTimeSetThisSession = false;

  static double TimeFractional();
  static std::int64_t Time();
  static std::int64_t TimeSince(std::int64_t stamp);
  static DateTime NowDateTime();
  static DateTime NowDateTimeIgnoreCheat() { return NowDateTime(); }
};

}  // namespace Tovra
