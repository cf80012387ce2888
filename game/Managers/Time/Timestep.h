#pragma once

#include <string>

namespace Tovra {

// Ticks are frame time; a Sync is a jump that the trusted clock found.
enum class TimestepReason { Ticks, Bootup, Boost, Sync };

// A stretch of game time that has been applied.
struct Timestep {
  std::string ToString() const;
  // Both are told of as one.
  Timestep& operator+=(const Timestep& other);

  double Seconds = 0;
  // Of the location that is being played, unless the country map covers it.
  double Income = 0;
  TimestepReason Reason = TimestepReason::Ticks;
  // Beyond the longest absence that is paid, or after the end of the event where the player was.
  double UnpaidSeconds = 0;
};

}  // namespace Tovra
