/*
 * Spoils or ages the saved state of a small business with two locations, runs the repairs and
 * checks what they leave in the state and the log. Most tests call StateRepairs::RunAll directly,
 * and several call it twice to show that a repair does not act again on its own result. The last
 * two load another configuration and let frames pass, because repairs must also follow a download.
 */
#include "engine/Records/Json.h"
#include "game/Managers/StateRepairs.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;
using namespace testing;

using StateRepairsTest = SmallBusinessTest;

TEST_F(StateRepairsTest, UnknownManagersLeaveAndUnknownStrainsAreReplanted) {
  first->Dispensary->SetManagerId(4);
  second->GrowRoom->FindPlotGroup("row2")->SetManagerId(5);
  // "Gone" has to become "Plain" while "Rich" stays, so replanting is limited to strains that the
  // configuration does not know.
  Plant(*second, 1, "Gone", 3);
  Plant(*second, 2, "Rich", 3);
  StateRepairs::RunAll();
  EXPECT_EQ(first->Dispensary->ManagerId, -1);
  EXPECT_EQ(second->FindPlot(1)->StrainKey, "Plain");
  EXPECT_EQ(second->FindPlot(2)->StrainKey, "Rich");
  EXPECT_THAT(TakeLog(),
              UnorderedElementsAre("MANAGER invalid at location 1, manager id: 4, role: Dispensary",
                                   "MANAGER invalid at location 2, manager id: 5, role: GrowRoom"));
}

TEST_F(StateRepairsTest, DebtsAreForgivenAndOldCountersAndRepeatedRewardsMended) {
  // The 7 under ttp has no newer counterpart here and is carried over, whereas the 9 under gttmp
  // must survive the older 3 under ttmp.
  Engine::Json::Read(
      R"({"cty": {"1": {"id": "1", "u": true, "c": -2.5}}, "vwi": "2.72", "ttp": 7, "ttmp": 3, "gttmp": 9,
      "dgrc": ["b", "a", "b", "a", "b", "a", "b", "a", "b", "a"]})",
      *state);
  StateRepairs::RunAll();
  EXPECT_EQ(first->countryState()->Cash(), 0);
  EXPECT_THAT(TakeLog(), Each(HasSubstr("Player had negative cash: -2.5, adding 2.5 to fix!")));
  EXPECT_EQ(state->Totals->GlobalTablesPurchased, 7);
  EXPECT_EQ(state->Totals->GlobalTableMilestonesPurchased, 9);
  EXPECT_THAT(state->Challenges->DailyGoalRewardsClaimed, SizeIs(10));

  // Ten entries were left alone despite their repeats. The eleventh triggers the clean-up, which
  // keeps the first occurrence of each in its order.
  state->Challenges->DailyGoalRewardsClaimed.push_back("c");
  StateRepairs::RunAll();
  EXPECT_THAT(state->Challenges->DailyGoalRewardsClaimed, ElementsAre("b", "a", "c"));
}

TEST_F(StateRepairsTest, WhatWasEarnedBehindTheMapIsPaidWhereThePlayerStands) {
  first->countryState()->SetCash(5);
  first->UncollectedCash = 30;
  second->UncollectedCash = 40;
  StateRepairs::RunAll();
  EXPECT_EQ(first->countryState()->Cash(), 35);
  EXPECT_EQ(first->UncollectedCash, 0);
  EXPECT_EQ(second->UncollectedCash, 40);
}

TEST_F(StateRepairsTest, ListsOfCardsBeginWithTheBestUntilThePlayerTurnsThemBack) {
  EXPECT_EQ(state->Account->StrainSortOrder, StrainSortOptions::LowToHigh);
  StateRepairs::RunAll();
  EXPECT_EQ(state->Account->StrainSortOrder, StrainSortOptions::HighToLow);
  // The second run must respect this choice, so the repair may change the order only once per
  // account.
  StrainSortOptions::Toggle(state->Account->StrainSortOrder);
  StateRepairs::RunAll();
  EXPECT_EQ(state->Account->StrainSortOrder, StrainSortOptions::LowToHigh);
}

// Of the first world's price for the second country.
void SellTicketAt(double times) {
  const auto next = Engine::MakePtr<CountrySetting>();
  next->Id = "2";
  next->UnlockCostCountryCurrency = "1";
  next->SetUnlockCost(times * 2.9e23);
  // This edits the configuration current at the moment of the call, so it has to follow
  // ConfigureWith.
  GameConfigData::CurrentData()->Settings.Countries.push_back(next);
}

TEST_F(StateRepairsTest, SavingsForATicketGrowOnceWithItsPrice) {
  SellTicketAt(8);
  first->countryState()->SetCash(2.9e23);
  second->UncollectedCash = 5;
  for (const char* start : {"first", "second"}) {
    StateRepairs::RunAll();
    EXPECT_DOUBLE_EQ(first->countryState()->Cash(), 8 * 2.9e23) << start;
    EXPECT_EQ(second->UncollectedCash, 40) << start;
  }
}

TEST_F(StateRepairsTest, SavingsForATicketWaitForTheDownloadThatRaisesItsPrice) {
  RunFrames();
  SellTicketAt(1);
  first->countryState()->SetCash(2.9e23);
  StateRepairs::RunAll();
  EXPECT_EQ(first->countryState()->Cash(), 2.9e23);
  // An older copy may come in between.
  for (const auto& [price, savings] : {std::pair(8, 8), {8, 8}, {2, 8}, {8, 8}, {24, 24}}) {
    // Savings follow the highest price seen: going down to 2 takes nothing away, coming back to 8
    // adds nothing, and 24 multiplies by 3 only, from 8 to 24.
    ConfigureWith(R"("trades": [])");
    SellTicketAt(price);
    RunFrames(2);
    EXPECT_NEAR(first->countryState()->Cash() / 2.9e23, savings, 1e-6) << price;
  }
}

TEST_F(StateRepairsTest, MilestonesAreAppliedAnewAFrameAfterTheConfigurationChanges) {
  RunFrames();
  SetRates(*first, 12, 500, 500);
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 12);
  ConfigureWith(R"("trades": [])");
  RunFrames(2);
  // Both figures are twice a rate set above: 12 becomes 24 and 500 becomes 1000.
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 24);
  EXPECT_EQ(GameStateQuery::Instance()->LocationHighestPPS("1"), 1000);
}
