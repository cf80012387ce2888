/*
 * Checks when a grow room expansion is for sale, what buying it takes from the country's cash, and
 * how its waiting time is shortened before the room opens. The fixture configures one location
 * with three rooms. The first test walks through the states that StateOf can give and expects Buy
 * to agree with them; the second follows the timer from no wait at all to an opened room.
 */
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/EconomyTest.h"

namespace {

using namespace Tovra;
using enum ExpandUIState;

// Three rooms of one table each. The second table asks for one strain, and the third room for a renovation.
class RoomExpansionTest : public EconomyTest {
 protected:
  RoomExpansionTest() {
    Configure(R"("countries": [{"id": "1", "locations": ["1"]}],
      "prestige": {"1": [{"l": "1", "n": 1, "c": 500, "m": 2}]},
      "locationSettings": [{"id": "1", "c": "1",
        "pgs": [{"key": "a", "lo": "1", "pi": 1, "pc": 1, "lu": "1", "ru": 1},
                {"key": "b", "lo": "1", "pi": 2, "pc": 1, "lu": "1", "ru": 1, "cc": 100, "tc": 1000},
                {"key": "c", "lo": "1", "pi": 3, "pc": 1, "lu": "1", "ru": 2, "cc": 100, "tc": 1000}],
        "ps": [{"key": "l1p1", "pn": 1, "lo": "1"}, {"key": "l1p2", "pn": 2, "lo": "1", "s": "Rare"},
               {"key": "l1p3", "pn": 3, "lo": "1"}]}])");
    location = &StandAt("1");
    location->IsUnlocked = true;
    RunFrames();
  }

  GrowLocationState* location = nullptr;
};

// Table 1 has to be planted, while table 2 stays empty throughout and stops no sale, as it asks
// for a strain of its own. A missing renovation is reported even when both expansions are there,
// before Maxed.
TEST_F(RoomExpansionTest, ARoomIsSoldOnlyWhenTablesCashAndRenovationAllowIt) {
  const struct {
    int Expansions, Renovations;
    bool IsPlanted;
    double Cash;
    ExpandUIState State;
  } cases[] = {
      {0, 0, false, 100, PurchaseCannotAfford},
      {0, 0, true, 50, PurchaseCannotAfford},
      {0, 0, true, 100, PurchaseCanAfford},
      {1, 0, true, 100, RenoBlocked},
      {1, 1, true, 100, PurchaseCanAfford},
      {2, 0, true, 100, RenoBlocked},
      {2, 1, true, 100, Maxed},
  };
  for (const auto& given : cases) {
    SCOPED_TRACE(&given - cases);
    // Each case starts without a wait, or a sale made in an earlier case would carry over into
    // this one.
    TimerManager::Instance()->RemoveTimer(location->ExpansionTimerKey());
    location->ExpansionsAdded = given.Expansions;
    location->PrestigeCount = given.Renovations;
    location->FindOrCreatePlot(1)->SetStrainKey(given.IsPlanted ? "Plain" : "");
    location->FindOrCreatePlot(2);
    location->countryState()->SetCash(given.Cash);

    EXPECT_EQ(RoomExpansion::StateOf(*location), given.State);
    const bool isSold = given.State == PurchaseCanAfford;
    EXPECT_EQ(RoomExpansion::Buy(*location), isSold);
    // The room costs 100, so a sale empties the cash of 100 exactly, and a refusal leaves it
    // untouched.
    EXPECT_EQ(location->countryState()->Cash(), isSold ? 0 : given.Cash);
  }
}

TEST_F(RoomExpansionTest, OnlyAWaitThatRunsCanBeShortened) {
  EXPECT_FALSE(RoomExpansion::Shorten(*location, 1800));
  EXPECT_FALSE(RoomExpansion::Open(*location));

  TimerManager::Instance()->SetTimeLeft(location->ExpansionTimerKey(), 1000);
  EXPECT_TRUE(RoomExpansion::Shorten(*location, 1800));
  // Only the 1000 seconds that were left count as skipped, not the 1800 offered.
  EXPECT_EQ(state->Totals->TotalGroomRoomExpandTimeSkipped, 1000);
  EXPECT_TRUE(RoomExpansion::Open(*location));
  // The first room needs no expansion, so one expansion makes two.
  EXPECT_EQ(location->GrowRoomCount(), 2);
}

}  // namespace
