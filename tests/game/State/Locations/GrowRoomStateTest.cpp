/*
 * Checks how a grow room treats its rows and tables: which rows are visible, what they produce,
 * how they are sorted, and when replanting or a milestone is suggested. Tests plant strains
 * through the shared places fixture and read the results from the room. A row counts once it is
 * built, so ExpansionsAdded has to be raised before CreateBuiltPlotGroups can add the next one.
 */
#include "engine/Records/Json.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/PlacesTest.h"

using namespace Tovra;
using namespace testing;

namespace {

class GrowRoomStateTest : public PlacesTest {
 protected:
  std::vector<std::string> RowIds() const {
    std::vector<std::string> ids;
    for (const auto& [id, row] : room.AllPlotGroups()) ids.push_back(id);
    return ids;
  }

  // Bound once when the test is built, so it would not follow a GrowRoom that is replaced later.
  GrowRoomState& room = *location.GrowRoom;
};

TEST_F(GrowRoomStateTest, RowsOfOtherPlacesAreHiddenButComeBackWithTheirManagers) {
  Engine::Json::Read(R"({"pg": {"near": {"pgi": "near"}, "abroad": {"pgi": "abroad", "mid": 4},
      "eventA_P1": {"pgi": "eventA_P1"}, "unknown": {"pgi": "unknown"}, "far": null}})",
                     room);
  // A row whose settings are unknown stays visible, while rows known to belong elsewhere are
  // hidden and the null one is dropped.
  EXPECT_THAT(RowIds(), ElementsAre("near", "unknown"));
  // A hidden row is handed out as a new object each time and not stored, so the saved one keeps
  // its manager 4 until the settings place it here.
  EXPECT_NE(room.FindOrCreatePlotGroup("abroad"), room.FindOrCreatePlotGroup("abroad"));
  const auto far = room.FindOrCreatePlotGroup("far");
  EXPECT_EQ(room.FindRoomNumber(2), far);

  ConfigureWith(
      R"("locationSettings": [{"id": "1", "c": "1", "pgs": [{"key": "abroad", "lo": "1"}], "ps": []}])");
  EXPECT_EQ(room.FindPlotGroup("abroad")->ManagerId, 4);
}

TEST_F(GrowRoomStateTest, OnlyTheTablesOfBuiltRowsProduceAndCanBeUnlocked) {
  location.CreateBuiltPlotGroups();
  Plant(1, "Rich", 2);
  location.FindOrCreatePlot(3)->SetStrainKey("Rich");
  // Table 1 gives 10 * 3 * 2 = 60. Table 3 is planted too, but its row is not built and adds
  // nothing.
  EXPECT_EQ(room.ProductionPerSecond(), 10 * 3 * 2);
  EXPECT_EQ(room.HighestPlotPlanted(), 1);
  EXPECT_EQ(room.FindNextPlotToUnlock()->Index, 2);
  EXPECT_FALSE(room.FindPlot(3));

  location.ExpansionsAdded = 1;
  location.CreateBuiltPlotGroups();
  Learn("hands");
  // The second row now adds 20 * 3. What was learned doubles the production to 240 but stays out
  // of the base figure.
  EXPECT_EQ(room.BaseProductionPerSecond(), 60 + 20 * 3);
  EXPECT_EQ(room.ProductionPerSecond(), 2 * 120);

  for (const int index : {1, 2, 3}) Plant(index, "Rich", 50);
  EXPECT_FALSE(room.MaxLevelReached());
  Plant(4, "Rich", 49);
  EXPECT_FALSE(room.MaxLevelReached());
  Plant(4, "Rich", 50);
  EXPECT_TRUE(room.MaxLevelReached());
}

TEST_F(GrowRoomStateTest, TablesAndStrainsAreSortedWeakestFirst) {
  Plant(2, "Plain");
  Plant(3, "Rich");
  Plant(1, "Rich");
  const auto indices = [](const GrowRoomState::Tables& tables) {
    return ValuesOf(tables, &PlotState::Index);
  };
  const auto keys = [](const GrowRoomState::Strains& strains) {
    return ValuesOf(strains, &StrainState::Key);
  };

  // Goes by what is planted, with equal tables in order of index. The next order looks at the
  // tables themselves, so table 1 comes first although it holds the stronger strain.
  EXPECT_THAT(indices(room.SortedPlots()), ElementsAre(2, 1, 3));
  EXPECT_THAT(indices(room.PlotStatesSortedByBasePPS()), ElementsAre(1, 3, 2));
  EXPECT_THAT(indices(room.PlotStatesSortedByBasePPSIgnoreRequireStrain()), ElementsAre(1, 2));
  EXPECT_THAT(keys(room.StrainsSortedByBasePPS()), ElementsAre("Plain", "Rich", "Rich"));
  EXPECT_THAT(keys(room.StrainsSortedByBasePPSOnlyRequireStrain()), ElementsAre("Rich"));
}

TEST_F(GrowRoomStateTest, ReplantingIsSuggestedWhereItHoldsTheBusinessBackAndTheAnswerLastsHalfAMinute) {
  state->Account->TrackedTs = TimeManager::MinTimeValue + 1000;
  Plant(1, "Rich");
  Plant(2, "Plain");
  EXPECT_FALSE(room.ShouldShowAutoSort()) << "the bottling is slower";
  location.ProcessingRoom->AddLevels(48);
  location.Dispensary->AddLevels(48);
  EXPECT_TRUE(room.ShouldShowAutoSort());

  Plant(1, "Plain");
  Plant(2, "Rich");
  state->Account->TrackedTs += 30;
  // The strains have been swapped, but the earlier yes is still given after 30 seconds. At 31 it
  // is worked out again.
  EXPECT_TRUE(room.ShouldShowAutoSort());
  state->Account->TrackedTs += 1;
  EXPECT_FALSE(room.ShouldShowAutoSort());
}

TEST_F(GrowRoomStateTest, TheCheapestMilestoneIsAmongTheTablesWhoseNextLevelIsAffordable) {
  Plant(1, "Plain", 1);
  Plant(3, "Rich", 8);
  country.SetCash(99);
  EXPECT_EQ(room.GetCostForCheapestMilestone(), Money::NotForSale);
  EXPECT_EQ(location.CostForCheapestMilestone(), 900);
  // One more coin makes a table's next level affordable, and that is enough for its milestone to
  // count, though the milestone's 200 is more than the cash.
  country.SetCash(100);
  EXPECT_EQ(location.CostForCheapestMilestone(), 200);
}

TEST_F(GrowRoomStateTest, OnlyTheTutorialsEmptyFirstRowWaitsForATap) {
  EXPECT_TRUE(room.FindOrCreatePlotGroup("near")->HasTappedToOpenRoom());
  const auto row = StandAt("Tutorial").GrowRoom->FindOrCreatePlotGroup("first");
  EXPECT_FALSE(row->HasTappedToOpenRoom());
  row->Plots()[0]->SetStrainKey("Plain");
  EXPECT_TRUE(row->HasTappedToOpenRoom());
}

}  // namespace
