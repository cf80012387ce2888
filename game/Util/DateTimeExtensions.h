#pragma once

#include <chrono>

namespace Tovra::DateTimeExtensions {

// From 1 to 53.
int ToIso8601Weeknumber(std::chrono::sys_days date);

// Turns a weekday counted from Sunday into one counted from Monday.
constexpr int DayOffset(int weekday) { return (weekday + 6) % 7; }

}  // namespace Tovra::DateTimeExtensions
