/*
 * Checks ISO week numbers around the turn of the year.
 */
#include <gmock/gmock.h>

#include "game/Util/DateTimeExtensions.h"

namespace Tovra::DateTimeExtensions {
namespace {

using namespace std::chrono;

TEST(DateTimeExtensions, AWeekRunsFromMondayAndBelongsToTheYearOfItsThursday) {
  // January 3, 2016 is a Sunday. The Thursday of its week is December 31, 2015, so it still counts
  // as week 53.
  const std::pair<sys_days, int> cases[] = {
      {2015y / January / 1, 1},    {2016y / January / 3, 53},  {2016y / January / 4, 1},
      {2024y / December / 29, 52}, {2024y / December / 30, 1}, {2021y / January / 7, 1},
  };
  for (const auto& [date, week] : cases)
    EXPECT_EQ(ToIso8601Weeknumber(date), week) << date.time_since_epoch().count();
}

}  // namespace
}  // namespace Tovra::DateTimeExtensions
