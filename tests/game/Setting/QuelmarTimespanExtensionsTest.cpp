/*
 * Checks how durations become texts, either as named units or as a clock. The tables cover the
 * edges in particular: fractions, zero, negative times, and values that are not finite.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "game/Setting/QuelmarTimespanExtensions.h"

namespace Quelmar::QuelmarTimespanExtensions {
namespace {

using namespace std::chrono_literals;

TEST(DurationTexts, ShortAndLongTextsNameTheLargestUnitsThatAreNotZero) {
  // Units that are zero take up no part, so 48h and 5s fit into two. A limit of 0 still names one
  // unit. Fractions are cut, except just below a whole second, and an infinite time is capped at
  // 2147483647 hours, which is 89478485 whole days.
  const struct {
    Duration Time;
    int MaxParts;
    const char* Short;
    const char* Long;
  } cases[] = {
      {26h + 3min + 4s, 4, "1d 2h 3m 4s", "1 day 2 hours 3 minutes 4 seconds"},
      {26h + 3min + 4s, 2, "1d 2h", "1 day 2 hours"},
      {26h + 3min + 4s, 0, "1d", "1 day"},
      {25h + 1min + 1s, 4, "1d 1h 1m 1s", "1 day 1 hour 1 minute 1 second"},
      {48h + 5s, 2, "2d 5s", "2 days 5 seconds"},
      {24h * 365, 4, "365d", "365 days"},
      {3min, 4, "3m", "3 minutes"},
      {1.9s, 4, "1s", "1 second"},
      {59.9999s, 4, "1m", "1 minute"},
      {0.3s, 4, "0.3s", "0.3s"},
      {0s, 4, "", ""},
      {-90s, 4, "", ""},
      {Duration(std::nan("")), 4, "", ""},
      {Duration(HUGE_VAL), 1, "89478485d", "89478485 days"},
  };
  for (const auto& row : cases) {
    EXPECT_EQ(ToReadableString(row.Time, row.MaxParts), row.Short);
    EXPECT_EQ(ToReadableStringLong(row.Time, row.MaxParts), row.Long);
  }
}

TEST(DurationTexts, AClockTextStartsAtItsFirstFieldThatIsNotZero) {
  // Hours do not roll over into days. Fractions are cut, so 0.5s leaves nothing to show.
  const std::pair<Duration, const char*> cases[] = {
      {1h + 2min + 3s, "01:02:03"},
      {2h, "02:00:00"},
      {27h, "27:00:00"},
      {123h, "123:00:00"},
      {5min, "05:00"},
      {45s, "45"},
      {6s, "06"},
      {5.9s, "05s"},
      {0.5s, ""},
      {0s, ""},
      {-5s, ""},
  };
  for (const auto& [time, text] : cases) EXPECT_EQ(ToDigitalString(time), text) << time.count();
}

}  // namespace
}  // namespace Quelmar::QuelmarTimespanExtensions
