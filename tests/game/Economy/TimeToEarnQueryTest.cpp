/*
 * Checks how long the current income needs to bring in a sum, both as seconds and as the text
 * shown to the player. One planted table supplies an income of 10 a second, so an expected time is
 * a tenth of the sum. The second half applies the same division to the prices of coming purchases.
 */
#include <cmath>

#include "game/Economy/TimeToEarnQuery.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using namespace TimeToEarnQuery;
using TimeToEarnQueryTest = SmallWorldTest;

TEST_F(TimeToEarnQueryTest, AnAmountTakesItsTimeAtTheCountrysRateAndAYearAtMost) {
  // Without income even a sum of zero takes the maximum time, so this must run before the
  // planting.
  EXPECT_EQ(SecondsToEarn(0), MaxTime);
  Plant("1", 1);
  // NaN counts as no time at all, and infinity is capped at MaxTime. The text gives up exact
  // figures just past 7,884,000 seconds, which is 91 days and 6 hours.
  const std::tuple<double, double, const char*> cases[] = {{1000, 100, "1m 40s"},
                                                           {599, 59.9, "< 1m"},
                                                           {NAN, 0, "< 1m"},
                                                           {78'840'000, 7'884'000, "91d 6h"},
                                                           {78'840'010, 7'884'001, "> 3 months"},
                                                           {INFINITY, MaxTime, "> 3 months"}};
  for (const auto& [amount, seconds, text] : cases) {
    EXPECT_DOUBLE_EQ(SecondsToEarn(amount), seconds) << amount;
    EXPECT_EQ(Formatted(amount), text);
  }
}

TEST_F(TimeToEarnQueryTest, TheNextPurchasesAreTimedByTheirPrices) {
  Plant("1", 1);
  GrowLocationState& location = Location("1");
  EXPECT_EQ(TimeToNextGrowRoomExpand(location), 90);
  EXPECT_EQ(TimeToNextLocationUnlock(), 20);
  EXPECT_EQ(TimeToNextPrestige(*state), 40);
  EXPECT_EQ(TimeToNextRow(location), 5);
  EXPECT_EQ(TimeToNextMilestone(*location.ProcessingRoom), 200);

  // With nothing left to buy, the expansion and the milestone answer 0, but the prestige answers
  // MaxTime. Callers cannot treat the two alike.
  location.ExpansionsAdded = 1;
  location.ProcessingRoom->Level = 3;
  location.PrestigeCount = Location("Tutorial").PrestigeCount = 2;
  EXPECT_EQ(TimeToNextGrowRoomExpand(location), 0);
  EXPECT_EQ(TimeToNextMilestone(*location.ProcessingRoom), 0);
  EXPECT_EQ(TimeToNextPrestige(*state), MaxTime);
}

}  // namespace
}  // namespace Tovra
