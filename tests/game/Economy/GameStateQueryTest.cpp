/*
 * Checks how rates are worked out, from a single table through the rooms of a location up to the
 * income booked for a span of time. Tests plant tables or set room rates on the fixture's
 * locations, ask the shared query object, and compare with products worked out by hand. The later
 * tests cover the best distribution of strains over tables and an event whose income comes from
 * machines. In this small world table n yields n a second for each level, before multipliers and
 * milestones.
 */
#include "game/Core/RateMarks.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;
using testing::ElementsAre;

namespace {

struct GameStateQueryTest : SmallBusinessTest {
  GameStateQuery& query = *GameStateQuery::Instance();
};

}  // namespace

TEST_F(GameStateQueryTest, ATablesCycleFollowsFromLevelStrainAndWorkers) {
  PlotState& plot = *first->FindOrCreatePlot(1);
  EXPECT_EQ(query.GetPlotProductionStats(*first, 1, 5, "Rich").Profit, 0);

  plot.ProfitMultiplier = 1.5;
  plot.ExtraWorkers = 1;
  plot.ConveyorSpeedMultiplier = 1.25;
  Plant(*first, 1, "Rich", 5);
  for (const PlotProductionInfo& info :
       {query.GetPlotProductionStats(plot), query.GetPlotBaseProductionStats(*first, "l1p1")}) {
    // The table's own 1.5 times the 3 of the Rich strain.
    EXPECT_EQ(info.ProfitMultiplier, 4.5);
    EXPECT_EQ(info.Budtenders, 2);
    // Level 5 yields 5 a second, or 50 in a cycle of 10 seconds. Times 4.5 and two workers, that
    // is 450.
    EXPECT_EQ(info.Profit, 450);
    EXPECT_EQ(info.Duration, 10);
    EXPECT_EQ(info.ConveyorSpeed, 125);
  }
  // Level 0 stands for the table's present level, 5. Plain adds no factor, so 50 times 1.5 times 2
  // workers in 10 seconds gives 15 a second.
  EXPECT_EQ(query.GetPlotProductionStats(*first, 1, 0, "Plain").ProfitPerSecond(), 15);
  EXPECT_EQ(query.GetPlotOutputWithoutStrain(*first, 1), 50);
  // Level 20 yields 200 a cycle, doubled by the milestone passed on the way. The table's own
  // multiplier and its extra worker stay out of this figure.
  EXPECT_EQ(query.GetPlotOutputWithoutStrain(*first, 1, 20), 400) << "with the milestone on the way";
}

TEST_F(GameStateQueryTest, AnotherLevelHasItsOwnMilestonesAndLeavesTableAndRoomsAlone) {
  Plant(*first, 1, "Plain", 1).AddLevels(8);
  // The table is at level 9 and yields 9. Asked about level 10, the query must add the milestone
  // there, 10 times 2, without giving it to the table itself.
  EXPECT_EQ(query.GetPlotProductionStats(*first, 1, 10).ProfitPerSecond(), 20);
  EXPECT_EQ(query.PlotProfitPerSecond(*first, "l1p1"), 9);
  first->FindPlot(1)->AddLevels(2);
  // The reverse case: the table is now at level 11 with the milestone, 22 a second, and a question
  // about level 9 must leave that milestone out.
  EXPECT_EQ(query.GetPlotProductionStats(*first, 1, 9).ProfitPerSecond(), 9);
  EXPECT_EQ(query.PlotProfitPerSecond(*first, "l1p1"), 22);

  // Level 0 gives back the room itself. For another level the figures must come from elsewhere, as
  // the room's own level is still 1 afterwards.
  EXPECT_EQ(query.GetDispensaryStats(*first, 0), first->Dispensary);
  EXPECT_EQ(query.GetDispensaryStats(*first, 500)->ProfitPerSecond(), 1000);
  EXPECT_EQ(first->Dispensary->Level, 1);
  first->ProcessingRoom->AddLevels(499);
  EXPECT_EQ(query.GetProcessingRoomState(*first, 499)->TransportationPerSecond(), 499);
}

TEST_F(GameStateQueryTest, AStrainWithoutARecordEarnsPlainlyButHasNoBaseRateAndIsNamedOnce) {
  state->Business->AllStrains.Erase("Rich");
  Plant(*first, 1, "Rich", 7);
  // Level 7 earns 7 and not 21, because the factor 3 of the strain is lost with its record.
  EXPECT_EQ(query.PlotProfitPerSecond(*first, "l1p1"), 7);
  // Asked twice on purpose, as the message must appear only once.
  EXPECT_EQ(query.PlotBaseProfitPerSecond(*first, "l1p1") + query.PlotBaseProfitPerSecond(*first, "l1p1"), 0);
  EXPECT_THAT(TakeLog(), ElementsAre("Plot: l1p1 assigned strain: Rich, State Not Found?"));
  Plant(*first, 1, "Unheard of", 7);
  EXPECT_EQ(query.PlotProfitPerSecond(*first, "l1p1"), 0);
}

TEST_F(GameStateQueryTest, ALocationEarnsItsSlowestRoomRoundedUpAndNothingWhileLocked) {
  first->Dispensary->ProfitMultiplier = 1.02;
  SetRates(*first, 30, 50, 10);
  state->Commerce->HasPurchasedPermanentProfitMult = true;
  GlobalAdBoostManager::ExtendLocationBoost("1", 60);
  // The dispensary is slowest with 10 times 1.02, or 10.2. Doubled by the permanent purchase and
  // again by the ad boost this makes 40.8, rounded up to 41.
  EXPECT_EQ(query.ProfitPerSecond(), 41);
  // The base rate keeps the permanent doubling but leaves out the ad boost and the rounding: 10.2
  // times 2.
  EXPECT_DOUBLE_EQ(query.LocationBaseProfitPerSecond("1"), 20.4);
  EXPECT_EQ(query.LocationHighestPPS("1"), 50);

  first->IsUnlocked = false;
  EXPECT_EQ(query.ProfitPerSecond() + query.LocationBaseProfitPerSecond("1") + query.LocationHighestPPS("1"),
            0);
  EXPECT_EQ(query.LocationProfitPerSecond("nowhere") + query.LocationBaseProfitPerSecond(""), 0);
}

TEST_F(GameStateQueryTest, NoStoredNumberMakesARateNegativeInfiniteOrNoNumber) {
  constexpr double Largest = std::numeric_limits<double>::max();
  for (const auto& [multiplier, profit] : {std::pair(-1.0, 0.0), {std::nan(""), 0}, {Largest, Largest}}) {
    first->Dispensary->ProfitMultiplier = first->ProcessingRoom->ProductionMultiplier = multiplier;
    for (int index : {1, 2, 3}) Plant(*first, index, "Rich", 9).ProfitMultiplier = multiplier;
    state->Commerce->HasPurchasedPermanentProfitMult = true;
    SetRates(*first, 9, 9, 9);
    // The two bounds together demand exactly 0 for the first two multipliers. A result that is no
    // number fails both comparisons, and an infinite one fails the upper bound.
    EXPECT_GE(query.ProfitPerSecond(), profit / 10) << multiplier;
    EXPECT_LE(query.ProfitPerSecond(), profit) << multiplier;
  }
}

TEST_F(GameStateQueryTest, TheTwoQuestionsForTheSlowestRoomBreakTiesDifferently) {
  using enum ManagerRoles;
  // When the other two rooms tie for slowest, the bottleneck query names the grow room even at 9
  // against 5, while the other query names the first of the tied rooms. Rates of 30 against 10
  // still count as balanced and 31 against 10 do not. A zero beside a one is unbalanced, but three
  // zeros are not.
  const struct {
    int Grow, Processing, Sales;
    ManagerRoles Bottleneck, Lowest;
    bool IsUnbalanced;
  } cases[] = {{9, 5, 5, GrowRoom, StockRoom, false},
               {0, 0, 0, GrowRoom, GrowRoom, false},
               {30, 10, 20, StockRoom, StockRoom, false},
               {31, 20, 10, Dispensary, Dispensary, true},
               {0, 1, 1, GrowRoom, GrowRoom, true}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Grow);
    SetRates(*first, each.Grow, each.Processing, each.Sales);
    EXPECT_EQ(query.RoleCausingBottleneck("1"), each.Bottleneck);
    EXPECT_EQ(query.LowestProducingRole(), each.Lowest);
    EXPECT_EQ(query.IsProductionUnbalanced("1"), each.IsUnbalanced);
  }
  EXPECT_EQ(query.RoleCausingBottleneck(""), None);
  EXPECT_THAT(TakeLog(), ElementsAre("Null or empty query for RoleCausingBottleneck"));
}

TEST_F(GameStateQueryTest, TheBestPlantingPutsTheStrongestStrainOnTheStrongestTable) {
  Plant(*first, 1, "Rich", 1);
  Plant(*first, 3, "Plain", 2);
  // Rich belongs on table 3, where level 2 yields 6, times 3 is 18; Plain on table 1 adds 1. The
  // planting as it stands yields only 3 + 6.
  EXPECT_EQ(query.GetOptimizedGrowRoomOutput(false), 1 + 18);
  Plant(*first, 3, "Plain", 3);
  // Without a forced recount the earlier result stands, although level 3 would now allow 1 + 27.
  EXPECT_EQ(query.GetOptimizedGrowRoomOutput(false), 19);
  Plant(*first, 3, "Plain", 9);
  // The actual planting, 3 + 27, now beats the earlier 19 and is returned instead. Passing true
  // works out the best planting anew: table 3 at level 9 with Rich yields 81.
  EXPECT_EQ(query.GetOptimizedGrowRoomOutput(false), 3 + 27);
  EXPECT_EQ(query.GetOptimizedGrowRoomOutput(true), 1 + 81);

  // There are three seeds for four tables.
  Plant(*second, 1, "Plain", 4);
  Plant(*second, 2, "Plain", 4);
  // Rich goes to table 3 of the first location for 81, and the Plain seeds to the second
  // location's tables for 8 and 4. Table 1 of the first, worth only 1, goes without.
  EXPECT_EQ(query.GetOptimizedCountryOutput("1", ""), 81 + 8 + 4);
  EXPECT_EQ(query.GetOptimizedCountryOutput("2", "1"), 0);
  for (const auto& [id, country] :
       {std::pair("5", "1"), {"6", "2"}, {"20", "4"}, {"21", "5"}, {"0", "5"}, {"eventA", "1"}}) {
    EXPECT_EQ(GameStateQuery::CountryIdByLocationId(id), country) << id;
  }
}

TEST_F(GameStateQueryTest, AConcentrateEventEarnsByItsMachinesAndGrowthBoostsUntilItEnds) {
  ConfigureWith(R"("events": [{"k": "eventOil", "l": "oil", "sts": 1700000000, "dd": 1}],
      "consumableBoosts": [{"k": "feed", "t": "GrowthMultiplier", "m": 2, "d": 100}])");
  PutBalance("oil", R"({"etp": "Concentrate", "ab": 5, "plotGroups": [{"pi": 1, "pc": 2, "con": "A"}],
      "plots": [{"pn": 1, "ip": 100}, {"pn": 2, "ip": 100}],
      "eventConcentrates": [{"k": "A", "st": "Indica"}],
      "eventConcentrateLevels": [{"k": "A", "lv": 1, "cb": 3, "sb": 0.5}, {"k": "A", "lv": 2, "cb": 4}],
      "curves": {"bottlingProduction_oil": [{"curve": "Linear", "m": 999}], "dispensaryProfit_oil": [{"curve": "Linear", "m": 999}]}})");
  state->Account->TrackedTs = 1'700'000'001;
  state->Commerce->HasPurchasedPermanentProfitMult = true;
  JoinEvent("eventOil");
  GrowLocationState& event = StandAt("eventOil");
  event.IsUnlocked = true;
  event.GrowRoom->FindOrCreatePlotGroup("eventOil_P1");
  Plant(event, 1, "Plain", 1);
  Plant(event, 2, "Rich", 1);
  // 60 from the machine and 30 from its bonus. The permanent doubling set above has no part in an
  // event.
  EXPECT_EQ(query.ProfitPerSecond(), 90) << "nobody has seen the machine yet";

  EXPECT_EQ(query.GetConcentrateRoomIncome("eventOil_P1"), 3 * 20 + 0.5 * 3 * 20);
  EXPECT_EQ(query.GetNextConcentrateRoomIncome("eventOil_P1"), 4 * 20);
  EXPECT_EQ(query.GetConcentrateRoomIncome("elsewhere"), 0);
  EXPECT_EQ(event.GrowRoom->ProductionPerSecond(), 90);

  ConsumableBoostManager::ActivateBoost(*Lookups::FindConsumableBoost("feed"));
  GlobalAdBoostManager::ExtendLocationBoost("eventOil", 10);
  GameStateManager::Instance()->AddSeconds(1000, TimestepReason::Sync);
  // For 10 seconds both boosts run: 90 times 2 for growth times 5 for the ad is 900. For the next
  // 90 seconds only growth is doubled, at 180, and the last 900 seconds run at the plain 90. One
  // long step must be split where each boost ends.
  EXPECT_EQ(GameStateManager::Instance()->CurrentTimeStep.Income, 10 * 900 + 90 * 180 + 900 * 90);

  // The event lasts one day from its start, so two days on it has ended and the same step brings
  // nothing.
  state->Account->TrackedTs += 2 * 86'400;
  GameStateManager::Instance()->AddSeconds(1000, TimestepReason::Sync);
  EXPECT_EQ(GameStateManager::Instance()->CurrentTimeStep.Income, 0);
}
