/*
 * Asks daily goals where the player should go to get on with them, and checks the Destination that
 * comes back: a town and table, a screen, or the spot of a manager. The fixture gives two towns
 * the same rates, and the tests change the state of the game between calls of WayOf and compare
 * the answers. A Destination that is false says that he can do nothing for the goal now.
 */
#include "game/Managers/FeatureManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Destination.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

// Tables grow in both towns, and each has two that are free for the taking.
class WaysOfGoals : public CardsTest {
 protected:
  WaysOfGoals() {
    ConfigureCards(R"("goals2": [
        {"id": "tables", "gtp": "UnlockRow", "gcmn": 3, "gcmx": 3},
        {"id": "bottlers", "gtp": "ActivateManager", "gt": "StockRoom", "gcmn": 3, "gcmx": 3},
        {"id": "strains", "gtp": "UpgradeStrain", "gt": "Any", "gcmn": 3, "gcmx": 3},
        {"id": "points", "gtp": "EarnTournamentPoints", "gcmn": 3, "gcmx": 3}])");
    FeatureManager::OpenAll();
    SetRates(*first, 10, 10, 10);
    SetRates(*second, 10, 10, 10);
    RunFrames();
  }

  // The goal is made anew on each call, so that an answer depends on the state at that moment and
  // not on an earlier answer.
  static Destination WayOf(std::string_view goalId) {
    const auto goal = GoalState::CreateForSetting(Lookups::FindDailyGoal(goalId));
    return goal ? goal->FindWay() : Destination();
  }
  // An event has no tables of the town, so the goals take PreviousLocationId for home.
  void GoToEventFrom(const std::string& town) {
    StartEvent("AssignedStrains");
    state->Business->PreviousLocationId = town;
    StandAt("eventA");
  }
};

TEST_F(WaysOfGoals, WhatCountsAtHomeLeadsHomeFromAnEvent) {
  EXPECT_EQ(WayOf("tables").Place, "1");
  EXPECT_EQ(WayOf("tables").Table, 2);
  Strain("Plain").AwardCards(10, "test");
  state->AddTokins(30, "test");
  EXPECT_EQ(WayOf("strains").Screen, "PopupStrains");

  GoToEventFrom("2");
  EXPECT_EQ(WayOf("tables").Place, "2");
  EXPECT_EQ(WayOf("strains").Place, "2");
  // With seeds for more tables.
  Strain("Plain").Level = 2;
  // Tables 2 and 3 are the free ones. With both planted in the second town, the way leads to the
  // first, although he came from the second.
  Plant(*second, 2, "Plain", 1);
  Plant(*second, 3, "Plain", 1);
  EXPECT_EQ(WayOf("tables").Place, "1") << "there is none left in the second";
}

TEST_F(WaysOfGoals, WhatWaitsInATownIsHisOnArrivalHoweverMuch) {
  GoToEventFrom("2");
  for (GrowLocationState* town : {first, second}) {
    for (const int table : {2, 3}) town->FindOrCreatePlot(table)->plotSetting()->SetUnlockCost(100);
  }
  first->countryState()->SetCash(0);
  EXPECT_FALSE(WayOf("tables"));
  // A table costs 100 here. The million has not been collected yet, but it counts as money that he
  // will have once he gets there.
  second->UncollectedCash = 1e6;
  EXPECT_EQ(WayOf("tables").Place, "2");
}

TEST_F(WaysOfGoals, NoneLeadsToWhatCannotBeDone) {
  EXPECT_FALSE(WayOf("strains")) << "without cards";
  // Cards come before tokins so that the next refusal can only be for want of tokins.
  Strain("Plain").AwardCards(10, "test");
  EXPECT_FALSE(WayOf("strains")) << "without tokins";
  EXPECT_FALSE(WayOf("points")) << "without a tournament";
  for (GrowLocationState* town : {first, second}) {
    Plant(*town, 2, "Plain", 1);
    Plant(*town, 3, "Rich", 1);
  }
  EXPECT_FALSE(WayOf("tables")) << "all are planted";
}

TEST_F(WaysOfGoals, ManagersAreAskedForWhereOneCanBeginNow) {
  EXPECT_FALSE(WayOf("bottlers")) << "he has none";
  Manager("Bottler").Level = 1;
  EXPECT_EQ(WayOf("bottlers").At, Spot::Manager);
  EXPECT_EQ(WayOf("bottlers").Room, ManagerRoles::StockRoom);
  EXPECT_EQ(WayOf("bottlers").Place, "1");
  // A boost that is running in the first town rules that town out, and the same goal leads to the
  // second.
  Place(*first, "Bottler").ActivateBoost();
  EXPECT_EQ(WayOf("bottlers").Place, "2") << "he works here already";
  second->FindPlot(1)->SetStrainKey("");
  EXPECT_FALSE(WayOf("bottlers")) << "nothing grows there";
}

}  // namespace
