/*
 * Checks the two rooms next to the grow room: what their levels cost, how fast they work and what
 * their milestones leave behind. The expected numbers are written as products, one factor for each
 * milestone, skill or boost, so that a factor lost or applied twice shows. Settings are swapped
 * while the room objects live on, which makes a room that holds on to old curves or milestones
 * fail. Several tests also count log lines or allocations, since these getters are asked again and
 * again.
 */
#include <cmath>

#include "bench/samples/Allocations.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/CurveValue.h"
#include "game/Setting/MilestoneSetting.h"
#include "tests/support/PlacesTest.h"

using namespace Tovra;
using namespace testing;

namespace {

// The references are bound while the fixture is built, so the base class must have its location
// and both rooms ready by then. They go on naming the first location's rooms after StandAt moves
// the player.
class RoomStateTest : public PlacesTest {
 protected:
  ProcessingRoomState& bottling = *location.ProcessingRoom;
  DispensaryState& shop = *location.Dispensary;
};

TEST_F(RoomStateTest, ALevelKnowsItsPlaceAmongTheMilestones) {
  // At level 30 no milestone sits on the level itself, so Current is 0 while 25 stays active;
  // progress is (30 - 25) / (50 - 25) = 0.2. Past the top at 60 the next milestone is NotForSale,
  // but the way to the top costs 0.
  const struct {
    int Level, Current, Active, Count, ToNext;
    float Progress;
    double ToMilestone, ToTop;
  } cases[] = {{1, 1, 1, 1, 9, 0, 900, 4900},
               {25, 25, 25, 3, 25, 0, 2500, 2500},
               {30, 0, 25, 3, 20, 0.2f, 2000, 2000},
               {60, 0, 50, 4, 0, 0, Money::NotForSale, 0}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Level);
    shop.Level = test.Level;
    EXPECT_EQ(shop.CurrentLevelMilestone() ? shop.CurrentLevelMilestone()->Level : 0, test.Current);
    EXPECT_EQ(shop.ActiveMilestone()->Level, test.Active);
    EXPECT_EQ(shop.MilestoneCount(), test.Count);
    EXPECT_EQ(shop.LevelsToNextMilestone(), test.ToNext);
    EXPECT_EQ(shop.GetNextLevelUpgradeProgress(), test.Progress);
    EXPECT_EQ(shop.GetUpgradeCost(), test.ToNext > 0 ? 100 : Money::NotForSale);
    EXPECT_EQ(shop.GetNextMilestoneUpgradePrice(), test.ToMilestone);
    EXPECT_EQ(shop.GetUpgradeCostToMaxLevel(), test.ToTop);
  }
}

TEST_F(RoomStateTest, LevelsCostWhatTheyAddUpToOnAnyCurveAndThatMuchCashBuysThem) {
  // The curves grow, shrink, overflow and change rows. In the last one, 1 to 38 adds 37 levels at
  // 1e308, which no double holds, yet 40 to 47 lies wholly in the cheap second row and must keep
  // its small price.
  for (const std::string curve :
       {R"({"curve": "Exponential", "m": 3.3, "c": 1.07})", R"({"curve": "ExpXtoMPlusC", "m": 2.5, "c": 11})",
        R"({"curve": "Exponential", "m": 1e200, "c": 0.7})", R"({"curve": "Exponential", "m": 1, "c": 10})",
        R"({"xMax": 40, "curve": "Linear", "c": 1e308}, {"curve": "Linear", "m": 0.1})"}) {
    ConfigureWith(R"("curves": {"dispensaryLevel_1": [)" + curve + "]}");
    for (const auto& [level, target] :
         {std::pair{1, 2}, {1, 38}, {40, 47}, {63, 64}, {255, 300}, {41, 1041}, {999, 1003}}) {
      SCOPED_TRACE(curve + " to " + std::to_string(target));
      double sum = 0;
      // The curve's value at a level is the price of reaching it, so the sum starts one above the
      // present level.
      for (int each = level + 1; each <= target; each++)
        sum += CurveValue::Eval("dispensaryLevel_1", each, "1");
      // An overflowing sum is infinite here; the cap makes it comparable with the room's answer.
      sum = std::min(sum, Money::NotForSale);
      shop.Level = level;

      const double price = shop.GetUpgradeCostToLevel(target);
      EXPECT_NEAR(price, sum, sum * 1e-13);
      country.SetCash(price);
      // Cash equal to NotForSale must still buy nothing, however much it is.
      EXPECT_EQ(shop.CanAffordUpgradeToLevel(target), sum < Money::NotForSale);
      country.SetCash(std::nextafter(price, 0));
      EXPECT_FALSE(shop.CanAffordUpgradeToLevel(target));
    }
  }
  // The room still has the cheap linear curve, yet a target at the end of int gets no price.
  EXPECT_EQ(shop.GetUpgradeCostToLevel(std::numeric_limits<int>::max()), Money::NotForSale);
}

TEST_F(RoomStateTest, ItsOwnManagerAndSkillLowerARoomsPrices) {
  shop.SetManagerId(Activate("Haggler"));
  Learn("shop");
  // Four levels at 100 make 400, and both factors bring it to 75; the other room has neither and
  // stays at 400.
  EXPECT_EQ(shop.GetUpgradeCostToLevel(5), 400 * 0.25 * 0.75);
  EXPECT_EQ(bottling.GetUpgradeCostToLevel(5), 400);
}

TEST_F(RoomStateTest, RatesFollowMilestonesSkillsAndRunningBoosts) {
  EXPECT_EQ(bottling.BottlesPerMinute(), 8);
  bottling.AddLevels(34);
  shop.AddLevels(49);
  Learn("fast");
  Learn("busy");
  bottling.SetManagerId(Activate("Bottler"));
  shop.SetManagerId(Activate("Seller"));

  // 34 levels on top of the first make 35. The result is 1050 / 1.75 = 600, which the next line
  // multiplies by the running boost to 12000.
  EXPECT_EQ(bottling.BaseTransportationPerSecond(), 350 * 3 / (7 * 0.5 / 2));
  EXPECT_EQ(bottling.TransportationPerSecond(), 600 * 5 / 0.25);
  EXPECT_EQ(bottling.BeltSpeed(), 200);
  EXPECT_EQ(shop.BaseProfitPerSecond(), 500 * 3 * (0.5 * 4));
  EXPECT_EQ(shop.ProfitPerSecond(), 3000 * 5 * 3 * 2);
  EXPECT_EQ(shop.TransactionTime(), 0.5);
  EXPECT_EQ(shop.WalkSpeed(), 300);

  const auto ask = [&] {
    return bottling.TransportationPerSecond() + shop.ProfitPerSecond() +
           bottling.GetNextMilestoneUpgradePrice();
  };
  // The first call may fill caches, so it runs before the allocations are counted.
  ask();
  EXPECT_EQ(AllocationsDuring(ask), 0);

  TimerManager::Instance()->AdvanceTimers(60);
  EXPECT_EQ(bottling.TransportationPerSecond(), 600);
  // The factors 5 and 2 ended with the boost; the 3 stays.
  EXPECT_EQ(shop.ProfitPerSecond(), 3000 * 3);
}

TEST_F(RoomStateTest, TheTutorialsRoomsEarnOnceTheyAreAutomated) {
  GrowLocationState& tutorial = StandAt("Tutorial");
  EXPECT_EQ(tutorial.ProcessingRoom->TransportationPerSecond() + tutorial.Dispensary->ProfitPerSecond(), 0);
  tutorial.ProcessingRoom->SetIsAutomated(true);
  tutorial.Dispensary->SetIsAutomated(true);
  EXPECT_EQ(tutorial.ProcessingRoom->TransportationPerSecond(), 1);
  EXPECT_EQ(tutorial.Dispensary->ProfitPerSecond(), 1);
}

TEST_F(RoomStateTest, APowerStationShortensARoundButNeverToNothingWhereverThePlayerIs) {
  StandAt("6");
  // A round of 7 is halved to 3.5 by -0.5. Effects of -1 and -3 would leave nothing or less, and
  // both stop at 0.07, a hundredth of the round; rates divide by the duration, so it must stay
  // above zero.
  for (const auto& [effect, duration] : {std::pair{"-0.5", 3.5f}, {"-1", 0.07f}, {"-3", 0.07f}}) {
    ConfigureWith(R"("powerStationGenerators": [{"pid": "1", "cid": "1"}],
        "powerStationMilestones": [{"pid": "1", "lid": "1", "l": 0, "e": "Duration", "v": ")" +
                  std::string(effect) + "\"}]");
    EXPECT_FLOAT_EQ(bottling.Duration(), duration);
  }
}

TEST_F(RoomStateTest, AMissingCurveEarnsNothingSellsNothingAndIsNamedOnce) {
  EXPECT_EQ(shop.ProfitPerSecond(), 5);
  ConfigureWith(R"("curves": {})");
  country.SetCash(Money::MostCash);
  // Two copies and a new room ask for the same missing curves, so a note kept in each room would
  // log them more than once.
  for (const DispensaryState& room : {shop, shop, DispensaryState("1")}) {
    EXPECT_EQ(room.ProfitPerSecond(), 0);
    EXPECT_EQ(room.GetUpgradeCost(), Money::NotForSale);
    EXPECT_FALSE(room.CanAffordUpgradeToLevel(2));
  }
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("dispensaryProfit_1"), HasSubstr("dispensaryLevel_1")));
}

TEST_F(RoomStateTest, AnEventsRoomFollowsItsBalanceFile) {
  const DispensaryState room("eventA");
  EXPECT_EQ(room.BaseTovraSoldPerSale(), 0);
  // The room was made before the balance existed and has to follow the second value too, so it may
  // not keep the first.
  for (const int value : {4, 6}) {
    const std::string curve = R"([{"curve": "Linear", "c": )" + std::to_string(value) + "}]";
    PutBalance("balanceA", R"({"curves": {"dispensaryProfit_balanceA": )" + curve +
                               R"(, "dispensaryLevel_balanceA": )" + curve + "}}");
    EXPECT_EQ(room.BaseTovraSoldPerSale(), value);
    EXPECT_EQ(room.GetUpgradeCostToLevel(3), 2 * value);
  }
}

TEST_F(RoomStateTest, ARebuildClimbsTheNewMilestonesAsSingleLevelsWouldAndKeepsTheRest) {
  shop.AddLevels(11);
  shop.Balance = 500;
  shop.ManagerId = 3;
  ConfigureWith(R"("countries": [])");
  shop.RebuildMultipliersFromMilestones();
  EXPECT_EQ(shop.ProfitMultiplier, 3);

  ConfigureWith(R"("countries": [{"id": "1", "dispensaryMilestones": [{"l": 9, "b": {"t": "Profit", "e": 2}},
      {"l": 13, "b": {"t": "Profit", "e": 3}}, {"l": 4, "b": {"t": "Profit", "e": 5}},
      {"l": 9, "b": {"t": "Profit", "e": 7}}, {"l": 1, "b": {"t": "Profit", "e": 11}}]}])");
  shop.RebuildMultipliersFromMilestones();

  // At level 12 the row for 13 is out of reach, the row for 1 is where the climb starts, and the
  // second row for 9 loses to the first. That leaves 2 and 5, whatever the order of the rows.
  EXPECT_EQ(shop.ProfitMultiplier, 2 * 5);
  EXPECT_EQ(std::tuple(shop.Level, shop.Balance, shop.ManagerId), std::tuple(12, 500, 3));
}

}  // namespace
