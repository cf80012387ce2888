/*
 * Checks which location the player is sent to next. Each check sets the grow rooms of two
 * locations and the cash of their country, then asks for the best place to go. A location held
 * back by its grow room is relieved by buying a further table, provided there is cash and a seed
 * for it; failing that, an affordable renovation is the reason to go.
 */
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Economy/NextActionQuery.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Locations/CountryState.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

struct RestingMarker final : Presentation, FloorPresentation {
  // The replacement takes effect for as long as this object lives, so declaring one in a test is
  // enough to switch the markers to their cooldown.
  RestingMarker() { Replacement = this; }
  ~RestingMarker() override { Replacement = nullptr; }
  FloorPresentation& Floor() override { return *this; }
  bool IsActionMarkerInCooldown() const override { return true; }
};

struct NextActionQueryTest : SmallBusinessTest {
  NextActionQueryTest() {
    ConfigureWith(
        R"("prestige": {"1": [{"n": 0, "m": 1}, {"n": 1, "c": 1000}], "2": [{"n": 0, "m": 1}, {"n": 1, "c": 900}]})");
    // Distinct prices let the amount of cash alone decide what is possible: tables cost 500 in the
    // first location and 400 in the second, renovations 1000 and 900.
    first->FindOrCreatePlot(2)->plotSetting()->SetUnlockCost(500);
    second->FindOrCreatePlot(2)->plotSetting()->SetUnlockCost(400);
  }

  // The other rooms of the first get through 10, and those of the second through 20.
  std::string Find(double cash, int growRoomOfFirst, int growRoomOfSecond) {
    SetRates(*first, growRoomOfFirst, 10, 10);
    SetRates(*second, growRoomOfSecond, 20, 20);
    state->CurrentCountryState()->SetCash(cash);
    return NextActionQuery::FindLocation("1");
  }
};

TEST_F(NextActionQueryTest, TheHighestEarnerThatCashCanRelieveComesBeforeAnyRenovation) {
  // In the fifth row 500 would pay for either table, and the second location wins because it earns
  // 5 against 1. In the last row the 900 for the second's renovation is there too, yet relieving
  // the first comes before it.
  const struct {
    const char* Situation;
    double Cash;
    int GrowRoomOfFirst, GrowRoomOfSecond;
    const char* Found;
  } cases[] = {{"all is balanced, and nothing affordable", 899, 10, 20, ""},
               {"all is balanced, and the second can be renovated", 900, 10, 20, "2"},
               {"a further table costs more than there is", 399, 10, 5, ""},
               {"a further table is affordable", 400, 10, 5, "2"},
               {"both can be relieved", 500, 1, 5, "2"},
               {"one can be relieved, the other renovated", 1000, 1, 20, "1"}};
  for (const auto& each : cases) {
    EXPECT_EQ(Find(each.Cash, each.GrowRoomOfFirst, each.GrowRoomOfSecond), each.Found) << each.Situation;
  }
  EXPECT_EQ(NextActionQuery::FindLocation("Atlantis"), "");
  const RestingMarker resting;
  // The same numbers led to the second location above, so the empty answer comes from the cooldown
  // alone.
  EXPECT_EQ(Find(500, 1, 5), "");
}

TEST_F(NextActionQueryTest, ATableWithoutASeedForItIsNoReasonToGoThere) {
  EXPECT_EQ(Find(500, 1, 20), "1");
  Plant(*second, 2, "Plain", 1);
  Plant(*second, 3, "Rich", 1);
  // The two plantings in between have used up the seeds. The first location is as slow as before
  // and the cash would do, but a new table there would stay empty.
  EXPECT_EQ(Find(500, 1, 30), "");
}

}  // namespace
}  // namespace Tovra
