#include "game/Util/DateTimeExtensions.h"

namespace Tovra::DateTimeExtensions {

int ToIso8601Weeknumber(std::chrono::sys_days date) {
  using namespace std::chrono;
  // A week belongs to the year of its Thursday.
  const sys_days thursday = date + days(3 - DayOffset(static_cast<int>(weekday(date).c_encoding())));
  const sys_days newYear = year_month_day(thursday).year() / January / 1;
  return static_cast<int>((thursday - newYear).count() / 7 + 1);
}

}  // namespace Tovra::DateTimeExtensions
