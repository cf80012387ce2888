/*
 * Checks how a plot prices its levels, counts those the cash covers and takes boosts from the
 * milestones it passes. Plant puts a strain in a numbered plot at a given level; skills, cash and
 * settings then change around it and the same plot is asked again. Price and count are tested as
 * inverses of each other, climbing and rebuilding by the multipliers they leave behind.
 */
#include <cmath>

#include "bench/samples/Allocations.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "tests/support/PlacesTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using PlotStateTest = PlacesTest;

TEST_F(PlotStateTest, PricesAreAGeometricSeriesWithTheManagersAndTheSkillsDiscount) {
  // From level 2 the price doubles with each level, so the eight levels up to the milestone at 10
  // cost 200 * 255 = 51000.
  const PlotState& plot = Plant(1, "Plain", 2);
  EXPECT_EQ(plot.GetUpgradePriceForNextLevels(3), 200 + 400 + 800);
  EXPECT_EQ(plot.GetNextMilestoneUpgradePrice(), 51000);
  EXPECT_EQ(plot.GetUpgradePriceForNextLevels(2000), Money::NotForSale);
  EXPECT_EQ(Plant(3, "Rich", 20).GetMaxLevelUpgradePrice(), 30 * 100);

  location.GrowRoom->FindPlotGroup("near")->SetManagerId(Activate("Gardener"));
  Learn("tables");
  // Several levels take both factors, 262.5, while the next level alone takes just the 0.25 and
  // costs 50.
  EXPECT_EQ(plot.GetUpgradePriceForNextLevels(3), 1400 * 0.25 * 0.75);
  EXPECT_EQ(plot.GetNextLevelUpgradePrice(), 200 * 0.25);
  EXPECT_EQ(AllocationsDuring([&] { plot.CountUpgradesCanAfford(); }), 0);
}

TEST_F(PlotStateTest, TheCashBuysExactlyTheLevelsWhosePriceItCovers) {
  Learn("tables");
  for (const int index : {1, 2, 3}) {
    const PlotState& plot = Plant(index, "Rich", 7);
    for (int levels = 1; levels < 900; levels += 1 + levels / 20) {
      const double price = plot.GetUpgradePriceForNextLevels(levels);
      country.SetCash(price);
      ASSERT_EQ(plot.CountUpgradesCanAfford(), levels) << index;
      // The next smaller double must already lose a level, so a count rounded up by the last bit
      // fails here.
      country.SetCash(std::nextafter(price, 0));
      ASSERT_EQ(plot.CountUpgradesCanAfford(), levels - 1) << index;
    }
  }
  country.SetCash(Money::MostCash);
  // Plot 3 has a flat price, so this cash would buy more levels than an int holds. Stopping at max
  // - 7 keeps level plus count within int.
  EXPECT_EQ(location.FindPlot(3)->CountUpgradesCanAfford(), std::numeric_limits<int>::max() - 7);
  country.SetCash(0);
  EXPECT_GT(Plant(4, "Plain").CountUpgradesCanAfford(), 50) << "its levels are free";
}

TEST_F(PlotStateTest, MilestonesGrantTheirBoostsOnceAndTheTopOneEndsTheClimb) {
  PlotState& plot = Plant(1, "Plain", 8);
  EXPECT_FALSE(plot.AddLevel());
  EXPECT_TRUE(plot.AddLevel());
  EXPECT_EQ(plot.ExtraWorkers, 2);
  // 13 lies between the milestones at 10 and 25: (13 - 10) / (25 - 10) = 0.2.
  EXPECT_EQ(plot.GetNextLevelUpgradeProgress(13), 0.2f);

  plot.AddLevels(std::numeric_limits<int>::max());
  EXPECT_FALSE(plot.AddLevel());

  EXPECT_EQ(std::tuple(plot.Level, plot.ExtraWorkers, plot.ProfitMultiplier, plot.DurationMultiplier,
                       plot.ConveyorSpeedMultiplier),
            std::tuple(50, 2 + 4, 3, 0.5, 2));
  EXPECT_EQ(plot.CountPurchasedMilestonesWithBoost(BoosterTypes::AddWorker), 2);
  EXPECT_EQ(plot.GetNextLevelUpgradePrice(), Money::NotForSale);
  country.SetCash(Money::MostCash);
  EXPECT_EQ(plot.CountUpgradesCanAfford(), 0);
}

TEST_F(PlotStateTest, ARebuildStopsAtALoweredTopButLeavesATableWithoutMilestonesAlone) {
  PlotState& plot = Plant(1, "Plain", 40);
  plot.AddProduction(12);
  ConfigureWith(R"("locationSettings": [])");
  // With no milestones to be found, a rebuild must not take the level for one above the top: 40
  // and the workers stay.
  plot.RebuildMultipliersFromMilestones();
  EXPECT_EQ(std::tuple(plot.Level, plot.ExtraWorkers), std::tuple(40, 6));
  EXPECT_EQ(plot.GetUpgradePriceForNextLevels(1), Money::NotForSale);
  EXPECT_EQ(plot.GetUpgradePriceForNextLevels(2), Money::NotForSale);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("l1p1")));

  ConfigureWith(
      R"("countries": [{"id": "1", "plotMilestones": [{"l": 30, "b": {"t": "Production", "e": 7}}]}])");
  plot.RebuildMultipliersFromMilestones();
  EXPECT_EQ(std::tuple(plot.Level, plot.ExtraWorkers, plot.ProfitMultiplier, plot.LifetimeProduction),
            std::tuple(30, 0, 7, 12));
}

TEST_F(PlotStateTest, TheMilestonesAboveTheFirstLevelOfPlantedTablesCountAsPaidOut) {
  Plant(1, "Plain", 50);
  Plant(2, "Plain", 10);
  // Without a strain even level 50 adds nothing. The four are 10, 25 and 50 of plot 1 and 10 of
  // plot 2.
  Plant(3, "Rich", 50).SetStrainKey({});

  EXPECT_EQ(location.LocationMilestoneCount(), 4);
  EXPECT_EQ(location.MilestonePrestigeTokinRewardCount(), 2 * 5);
  EXPECT_EQ(location.MilestonePrestigeCardRewardCount(), 1);
  EXPECT_THAT(ValuesOf(location.PrestigeMilestoneCards(), &PlotMilestoneSetting::mDropValueString),
              ElementsAre("cards"));
  EXPECT_EQ(location.FindPlot(1)->GetTotalRewardCount("Gem"), 4);
  EXPECT_EQ(location.GrowRoom->GetMilestoneRewardCount("Gem"), 0);
}

TEST_F(PlotStateTest, OnlyWholeTrimmersComeFromTheSkillTree) {
  Learn("hands");
  EXPECT_EQ(PlotState::SkillTreeWorkers("1"), 1);
}

}  // namespace
