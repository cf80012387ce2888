/*
 * Checks what a renovation costs, clears, keeps and pays out. A location is renovated either
 * through PrestigeLocation or through DoInstantLocationPrestige, whose flag decides whether the
 * tables stay. The tests set up cash and tables, renovate, and compare the balances, totals and
 * recorded calls. Rewards must follow the renovated location and not the one where the player
 * stands, so the last test crosses the two.
 */
#include "game/Core/GameEvents.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
struct RenovationsTest : SmallWorldTest {
  using enum EPrestigeGrowLocationResult;
};

TEST_F(RenovationsTest, ARefusedOneIsNeitherPaidNorSaved) {
  ConfigureWith(
      R"("powerStationMilestones": [{"pid": "1", "lid": "2", "l": 5, "e": "RENOVATION", "v": "1"}])");
  Open("2");
  Open("3");
  SetCash("1", 999);
  // One location for each reason: 7 is not open, 3 has no renovation to buy, 2 waits for the power
  // station, and 1 is a single coin short of its 1000. Both ways of renovating must give the same
  // answer.
  const std::pair<const char*, EPrestigeGrowLocationResult> cases[] = {
      {"7", ERROR}, {"3", MAX_LEVEL}, {"2", BLOCKED_BY_POWER_STATION}, {"1", NOT_ENOUGH_CASH}};
  for (const auto& [id, result] : cases) {
    EXPECT_EQ(locations.PrestigeLocation(id), result) << id;
    EXPECT_EQ(locations.DoInstantLocationPrestige(id, true), result) << id;
  }
  EXPECT_EQ(Cash("1"), 999);
  EXPECT_EQ(state->Totals->TotalRenovationCount, 0);
  EXPECT_THAT(services.Calls, IsEmpty());
}

TEST_F(RenovationsTest, StartingFreshClearsTheTablesAndEachRenovationHasItsPrice) {
  // Pays for exactly two renovations with something left: 4500 - 1000 - 3000 = 500.
  SetCash("1", 4500);
  Plant("1", 1, 5);
  EXPECT_EQ(locations.PrestigeLocation("1"), SUCCESS);
  EXPECT_EQ(Location("1").AssignedPlotCount(), 0);
  Plant("1", 1, 5);
  const int tokins = state->Tokins();
  EXPECT_EQ(locations.DoInstantLocationPrestige("1", false), SUCCESS);
  EXPECT_EQ(Location("1").AssignedPlotCount(), 0);
  // Without the layout there are no milestones to pay again, so the tokins stay as they were.
  EXPECT_EQ(state->Tokins(), tokins);
  EXPECT_EQ(Cash("1"), 500);
  EXPECT_EQ(locations.PrestigeLocation("1"), MAX_LEVEL);
  EXPECT_EQ(CountCalls("full save"), 2);
}

TEST_F(RenovationsTest, TheTutorialHandsItsCashAndBoostToTheFirstLocationOnce) {
  StandAt("Tutorial");
  SetCash("Tutorial", 1000);
  GlobalAdBoostManager::ExtendLocationBoost("Tutorial", 90);
  EXPECT_EQ(locations.PrestigeLocation("Tutorial"), SUCCESS);
  // The refusal is what keeps the cash and the 90 seconds of boost from being handed over twice.
  EXPECT_EQ(locations.PrestigeLocation("Tutorial"), MAX_LEVEL);
  EXPECT_EQ(Cash("1"), 1025);
  EXPECT_EQ(GlobalAdBoostManager::LocationBoostTimeRemaining("1"), 90);
  EXPECT_THAT(screens.Seen, ElementsAre("goods settled"));
}

TEST_F(RenovationsTest, KeepingTheLayoutPaysTheMilestonesAgainAndKeepsARoomUnderConstruction) {
  Plant("1", 1, 5);
  Plant("1", 2, 3);
  Location("1").ExpansionsAdded = 1;
  // A running timer stands for the room under construction. It has to come through the renovation
  // with its 40 seconds, or the room would be finished early or started over.
  TimerManager::Instance()->SetTimeLeft("1_Expansion", 40);
  SetCash("1", 1000);
  const int tokins = state->Tokins();
  int reawarded = 0;
  GameEvents::OnPlotMilestonesReawarded.Subscribe(listener,
                                                  [&](const auto&, int count) { reawarded += count; });

  EXPECT_EQ(locations.DoInstantLocationPrestige("1", true), SUCCESS);

  EXPECT_EQ(Location("1").PrestigeCount, 1);
  EXPECT_EQ(Location("1").FindOrCreatePlot(1)->Level, 5);
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("1_Expansion"), 40);
  // Level 5 and level 3 passed three milestones between them, yet 10 tokins are paid, not the 15
  // that buying them brings at 5 each.
  EXPECT_EQ(state->Tokins() - tokins, 10);
  EXPECT_EQ(state->Totals->GlobalTableMilestonesPurchased, 3);
  EXPECT_EQ(state->Totals->GlobalTablesPurchased, 2);
  EXPECT_EQ(state->Totals->RoomExpansionCount, 1);
  EXPECT_EQ(reawarded, 3);
  EXPECT_EQ(CountCalls("table_levelup"), 3);
}

TEST_F(RenovationsTest, RewardsGoToTheRenovatedLocationWhereverThePlayerStands) {
  EventState& event = EnterEvent("Card");
  Plant("eventA", 1, 8);
  Plant("1", 1, 8);
  SetCash("1", 1000);
  SetCash("eventA", 1000);
  // The player is in the event, so the main game's tokins are asked for by location. Once he
  // stands at 1, Tokins() below reads the same purse.
  const int tokins = state->GetTokinsAtLocation("1");

  EXPECT_EQ(locations.DoInstantLocationPrestige("1", true), SUCCESS);
  // Location 1 was renovated from inside the event, and nothing of it may end up there.
  EXPECT_EQ(event.EventTokins, 0);
  EXPECT_THAT(event.PendingMilestoneLootTables, IsEmpty());

  StandAt("1");
  EXPECT_EQ(locations.DoInstantLocationPrestige("eventA", true), SUCCESS);
  EXPECT_EQ(state->Tokins() - tokins, 5);
  EXPECT_EQ(event.EventTokins, 7);
  EXPECT_EQ(event.SkillPoints, 2);
  // Level 8 lies beyond the gear milestone too, but gears are not paid a second time, while
  // tokins, skill points and the loot table are.
  EXPECT_EQ(event.Gears(), 0);
  EXPECT_THAT(event.PendingMilestoneLootTables, ElementsAre("cards"));
  EXPECT_THAT(state->Business->PendingMilestoneLootTables, IsEmpty());
}

}  // namespace
}  // namespace Tovra
