/*
 * Splits a time into a calendar date and the time since midnight, then prints both with fixed
 * widths.
 */
#include "engine/Core/Timestamp.h"

#include <cstdio>

namespace Engine {

std::string TimestampText(Timestamp time) {
  // Rounds down, not towards zero, so one millisecond before 1970 falls on 1969-12-31 at
  // 23:59:59.999.
  const auto midnight = std::chrono::floor<std::chrono::days>(time);
  const std::chrono::year_month_day date(midnight);
  const std::chrono::hh_mm_ss clock(time - midnight);
  char text[64];
  std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d:%02d.%03d", static_cast<int>(date.year()),
                static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()),
                static_cast<int>(clock.hours().count()), static_cast<int>(clock.minutes().count()),
                static_cast<int>(clock.seconds().count()), static_cast<int>(clock.subseconds().count()));
  return text;
}

}  // namespace Engine
