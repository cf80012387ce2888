/*
 * Checks the questions that the game asks about the whole economy: which places and tables are
 * open, what can be bought next, and whether rewards or revenue are due. Each test arranges a
 * small world through the fixture's helpers, then calls the static queries, which read the current
 * game state and the tracked time. Many checks change one number by a single step to pin down
 * where an answer flips.
 */
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Queries = EconomyQueries;
using EconomyQueriesTest = SmallWorldTest;

// These overloads reduce lists of states to their ids, so a failed match prints readable text.
// ElementsAre also checks the order of the lists.
auto Ids(const Queries::Locations& locations) { return ValuesOf(locations, &GrowLocationState::LocationId); }
auto Ids(const Queries::Countries& countries) { return ValuesOf(countries, &CountryState::CountryId); }
auto Ids(const Queries::Plots& plots) { return ValuesOf(plots, &PlotState::PlotKey); }

TEST_F(EconomyQueriesTest, ListsTellTheTutorialEventsAndLockedPlacesApart) {
  Open("6");
  Plant("1", 2);
  Plant("3", 1);
  EnterEvent("Card").countryState()->IsUnlocked = false;
  Plant("eventA", 1);

  // Location 3 has a planted table but is not open, so it is absent here, while its table l3p1
  // does appear among the assigned plots below.
  EXPECT_THAT(Ids(Queries::AllUnlockedNonEventLocations()), ElementsAre("1", "6"));
  EXPECT_THAT(Ids(Queries::AllUnlockedLocationsWithEvents()), ElementsAre("1", "6", "eventA"));
  EXPECT_THAT(Ids(Queries::GetLocationsUnlockedByCountry("1")), ElementsAre("1"));
  EXPECT_THAT(Ids(Queries::AllUnlockedCountries()), ElementsAre("Tutorial", "1", "2"));
  EXPECT_THAT(Ids(Queries::AllActiveCountryStates()), ElementsAre("1", "2", "eventA"));
  EXPECT_THAT(Ids(Queries::AllUnlockedCountriesWithEvents()), ElementsAre("1", "2", "eventA"));
  EXPECT_THAT(Ids(Queries::AssignedPlotsNonEventLocations()), ElementsAre("l1p2", "l3p1"));
  EXPECT_THAT(Ids(Queries::AssignedPlotsInCurrentEvent()), ElementsAre("leventAp1"));
  Plant("3", 2);
  // The two counts are not interchangeable: three tables are planted, l1p2, l3p1 and l3p2, yet the
  // second query answers 2.
  EXPECT_EQ(Queries::AssignedPlotsNonEventLocationCount(), 3);
  EXPECT_EQ(Queries::AssignedPlotCountNonEventLocations(), 2);
  StandAt("1");
  // The answer is the index of the table and not a count, as only the second table is planted at
  // location 1.
  EXPECT_EQ(Queries::HighestAssignedPlotIndex(), 2);
}

TEST_F(EconomyQueriesTest, TheHighestAndTheNextLocationFollowTheConfiguredOrder) {
  Open("7");
  Location("3");
  Location("2");
  Open("6");
  // Location 6 was opened after 7, so the order of opening plays no part.
  EXPECT_EQ(Queries::HighestUnlockedLocation(), "7");
  EXPECT_EQ(Queries::HighestLockedLocationAtCurrentCountry(), "2");
  StandAt("6");
  // 7 is open already and still the answer, as it follows 6 in the configured order.
  EXPECT_EQ(Queries::HighestLockedLocationAtCurrentCountry(), "7");

  GlobalAdBoostManager::ExtendLocationBoost("6", 900);
  GlobalAdBoostManager::ExtendLocationBoost("7", 600);
  // The time left must exceed the given seconds. At 600 the boost of 7 no longer counts and 6 with
  // its 900 is found; at 900 neither counts and the answer is location 1.
  for (const auto& [seconds, id] : {std::pair(599, "7"), {600, "6"}, {900, "1"}}) {
    EXPECT_EQ(Queries::HighestUnlockedLocationWithActiveAdBoost(seconds), id);
  }

  // Nothing is planted in country 2 yet, and 6 is the answer where neither location earns.
  EXPECT_EQ(Queries::HighestEarningLocationInCountry("2"), "6");
  Plant("6", 1, 9);
  Plant("7", 1);
  EXPECT_EQ(Queries::HighestEarningLocationInCountry("2"), "7");
  SetCash("2", 1000);
  EXPECT_EQ(Queries::LocationWithCheapestMilestone(), "7");
}

TEST_F(EconomyQueriesTest, AnOfferWhereThePlayerIsComesBeforeAnyAbroad) {
  for (const char* id : {"8", "7", "9"}) Location(id);
  // Until a location of the country is open there is no next price, although 7 already has a
  // record.
  EXPECT_EQ(Queries::NextLocationUnlockCostByCountry("2"), Queries::NoCost);
  Open("2");
  Open("6");
  Location("9").countryState()->IsUnlocked = true;
  EXPECT_EQ(Queries::NextLocationUnlockCostByCountry("2"), 70);
  EXPECT_EQ(Queries::NextPrestigeCostByCountry("1"), 800);

  // The rows build on each other, as a table planted in one stays for the next. The fifth row
  // plants nothing and still finds renovation 2 because of the table from the fourth. In the
  // second row location 3 wins over the cheaper 7, which the 80 in country 2 would pay for,
  // because the player stands in country 1.
  const struct {
    double First, Second;
    const char* PlantedBefore;
    const char *Unlock, *Renovation;
  } cases[] = {{299, 9, "", "", ""},     {800, 80, "", "3", ""},   {299, 80, "6", "7", "6"},
               {800, 80, "2", "3", "2"}, {1000, 80, "", "3", "2"}, {1000, 80, "1", "3", "1"}};
  const auto idOf = [](const auto& location) { return location ? location->LocationId : ""; };
  SetCash("3", 1000);
  for (const auto& test : cases) {
    SetCash("1", test.First);
    SetCash("2", test.Second);
    if (*test.PlantedBefore) Plant(test.PlantedBefore, 1);
    SCOPED_TRACE(testing::Message() << test.First << ' ' << test.Second << ' ' << test.PlantedBefore);
    EXPECT_EQ(idOf(Queries::CheapestNextAffordableLocationUnlock()), test.Unlock);
    EXPECT_EQ(idOf(Queries::CheapestNextAffordableRenovation()), test.Renovation);
  }
  // With 1000 both renovations at home are within reach. The stronger table turns the choice from
  // location 1, found in the last row, to location 2.
  Plant("2", 1, 9);
  EXPECT_EQ(idOf(Queries::CheapestNextAffordableRenovation()), "2") << "it earns more for the same purse";
}

TEST_F(EconomyQueriesTest, ARenovationThatLacksPowerHidesNoOther) {
  ConfigureWith(
      R"("powerStationMilestones": [{"pid": "1", "lid": "2", "l": 5, "e": "RENOVATION", "v": "1"}])");
  Open("2");
  Plant("1", 1);
  Plant("2", 1);
  SetCash("1", 999);
  // In the test above 800 was enough to renovate location 2, so it is the missing power that rules
  // it out here. Location 1 costs 1000, and its offer must still come through once there is cash
  // for it.
  EXPECT_FALSE(Queries::CheapestNextAffordableRenovation());
  SetCash("1", 1000);
  EXPECT_EQ(Queries::CheapestNextAffordableRenovation()->LocationId, "1");
}

TEST_F(EconomyQueriesTest, TheGrowRoomIsReadyForAMilestoneOrATable) {
  ConfigureWith(R"("strainLevels": [{"ra": "Common", "lv": 1, "pl": 5}])");
  Plant("1", 1, 3);
  state->FindStrainState("Basil")->Level = 1;
  SetCash("1", 11);
  EXPECT_FALSE(Queries::GrowRoomUpgradesReady());
  // 12 is just enough for the milestone of the planted table, and 11 falls short.
  SetCash("1", 12);
  EXPECT_TRUE(Queries::GrowRoomUpgradesReady());
  Plant("1", 1, 10);
  SetCash("1", 49);
  // With the first table at level 10, the second one decides: its price is 50, so 49 is not
  // enough.
  Location("1").FindOrCreatePlot(2);
  EXPECT_FALSE(Queries::GrowRoomUpgradesReady());
  SetCash("1", 50);
  EXPECT_TRUE(Queries::GrowRoomUpgradesReady());
}

TEST_F(EconomyQueriesTest, TheDailyRewardComesAtTheMidnightAfterTheLastOne) {
  constexpr int Day = 86400;
  // Moves the clock to the last second of a day, at least two days on. With r seconds of today
  // gone, adding 3 days less r less 1 lands one second before a multiple of 86,400.
  PassTime(3 * Day - TimeManager::Time() % Day - 1);
  const std::int64_t midnight = TimeManager::Time() + 1;
  EXPECT_TRUE(Queries::IsDailyRewardReadyToCollect());
  // The reward was collected 59 seconds ago. One second later it is due again, since the change of
  // the day counts and not 24 hours of waiting.
  state->Challenges->LastDailyRewardCollectTime = midnight - 60;
  EXPECT_FALSE(Queries::IsDailyRewardReadyToCollect());
  PassTime(1);
  EXPECT_TRUE(Queries::IsDailyRewardReadyToCollect());
  // A reward collected on the stroke of midnight belongs to the new day, which leaves a whole day
  // to wait.
  state->Challenges->LastDailyRewardCollectTime = midnight;
  EXPECT_EQ(Queries::TimeUntilNextDailyReward(), Day);
}

TEST_F(EconomyQueriesTest, OnlyASeasonedPlayerOfTheTestGroupWhoNeitherPaysNorWatchesBringsNoRevenue) {
  EXPECT_TRUE(Queries::IsPlayerGeneratingRevenue());
  JoinGroup("ad_collect");
  // Only the first row meets all the conditions: 1000 seconds since the installation, more than
  // 500 since the last video, and nothing spent. Each other row misses one of them by a single
  // step and so counts as bringing revenue.
  const std::tuple<int, int, float, bool> cases[] = {
      {1000, 501, 0, false}, {999, 501, 0, true}, {1000, 500, 0, true}, {1000, 501, 1, true}};
  for (const auto& [sinceInstall, sinceVideo, spent, generates] : cases) {
    state->Account->InstallTimestamp = TimeManager::Time() - sinceInstall;
    state->Commerce->LastRewardedVideoWatched = TimeManager::Time() - sinceVideo;
    state->Commerce->TotalMoneySpent = spent;
    EXPECT_EQ(Queries::IsPlayerGeneratingRevenue(), generates)
        << sinceInstall << " " << sinceVideo << " " << spent;
  }
}

TEST_F(EconomyQueriesTest, WithoutAGameTheAnswersAreEmpty) {
  // Screens may ask before a game is loaded, so each of these queries has to answer without a
  // state.
  GameStateManager::SetState(nullptr);
  EXPECT_THAT(Queries::AllActiveCountryStates(), IsEmpty());
  EXPECT_THAT(Queries::AssignedPlotsInCurrentEvent(), IsEmpty());
  EXPECT_EQ(Queries::HighestLockedLocationAtCurrentCountry(), "");
  EXPECT_EQ(Queries::HighestUnlockedLocationWithActiveAdBoost(0), "");
  EXPECT_EQ(Queries::NextLocationUnlockCostByCountry("1"), Queries::NoCost);
  EXPECT_FALSE(Queries::GrowRoomUpgradesReady());
  EXPECT_FALSE(Queries::HasNewAvatar());
}

}  // namespace
}  // namespace Tovra
