/*
 * Checks what the boosts of managers do to the rates of a location. A test writes effects into a
 * manager's first upgrade, places the manager, activates the boost and asks the queries, which
 * read the running boosts together with the current settings. Because settings are read at the
 * time of the question, changing them shows at once, even while a boost is running.
 */
#include "bench/samples/Allocations.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace Tovra::ManagerBoostQuery;
using namespace testing;

namespace {

using Type = BoosterTypes;
using Location = const GrowLocationState&;

class ManagerBoosts : public CardsTest {
 protected:
  // Replaces both boosts of the manager's first upgrade, so nothing is left over from an earlier
  // call. An effect of 0 stands for no boost, as the expected values below show.
  static void Give(std::string_view manager, Type type, float effect, float secondEffect = 0) {
    FirstUpgradeOf(manager).Boost = Engine::MakePtr<Booster>(Booster{type, effect});
    FirstUpgradeOf(manager).Boost2 = Engine::MakePtr<Booster>(Booster{type, secondEffect});
  }
};

TEST_F(ManagerBoosts, EachFactorFollowsItsOwnManagerTypeAndRule) {
  // These two adapt queries that also need a plot or a row to the plain signature of the table.
  // The counts are cast to float so that they fit in beside the multipliers.
  const auto table = [](auto query) { return [=](Location at) { return query(at, "l1p2"); }; };
  const auto row = [](auto query) {
    return [=](Location at) { return static_cast<float>(query(at, "row1::variant")); };
  };
  // Two effects are multiplied, 2 * 3 = 6, but for added workers and sweepers they are summed and
  // a half goes to the even number: 1 + 1.5 gives 2, and 2 + 1.5 gives 4. A plot's duration is
  // reduced by the product, 1 - 0.2 * 0.3 = 0.94, and an effect of 1.5, which would turn it
  // negative, is ignored. Costs are reduced as well, 1 - 0.25 = 0.75, whereas the Bottler's
  // duration is multiplied by the effect itself.
  const struct {
    std::function<float(Location)> Query;
    std::string_view Manager;
    Type BoosterType;
    // Neutral is what a query gives without a matching boost: 1 for a multiplier, 0 for a count.
    float Effect, SecondEffect, Expected, Neutral = 1;
  } cases[] = {{table(ActivePlotProfitMultiplier), "Grower", Type::Profit, 2, 3, 6},
               {table(ActiveSuperBudsMultiplier), "Grower", Type::SuperBuds, 2, 0, 2},
               {table(ActivePlotDurationMultiplier), "Grower", Type::Duration, 0.2f, 0.3f, 0.94f},
               {table(ActivePlotDurationMultiplier), "Grower", Type::Duration, 1.5f, 0, 1},
               {table(ActivePlotCostMultiplier), "Grower", Type::UpgradeCost, 0, 0.25f, 0.75f},
               {row(ActiveSweeperWalkSpeedMultiplier), "Grower", Type::SweeperSpeed, 2, 0, 2},
               {row(ActiveExtraWorkerCount), "Grower", Type::AddWorker, 1, 1.5f, 2, 0},
               {row(ActiveExtraSweeperCount), "Grower", Type::AddSweeper, 2, 1.5f, 4, 0},
               {ActiveProcessingProductionMultiplier, "Bottler", Type::Production, 2, 0, 2},
               {ActiveProcessingTapMultiplier, "Bottler", Type::TapProduction, 2, 0, 2},
               {ActiveConveyorSpeedMultiplier, "Bottler", Type::ConveyorSpeed, 2, 0, 2},
               {ActiveProcessingDurationMultiplier, "Bottler", Type::Duration, 0.25f, 0, 0.25f},
               {ActiveSuperBottlesMultiplier, "Bottler", Type::SuperBottles, 2, 0, 2},
               {ActiveStockroomCostMultiplier, "Bottler", Type::UpgradeCost, 0.25f, 0, 0.75f},
               {ActiveCustomerRateMultiplier, "Seller", Type::CustomerRate, 2, 0, 2},
               {ActiveCustomerWalkSpeedMultiplier, "Seller", Type::CustomerSpeed, 2, 0, 2},
               {ActiveSaleVolumeMultiplier, "Seller", Type::Profit, 2, 0, 2},
               {ActiveDispensaryCostMultiplier, "Seller", Type::UpgradeCost, 0.25f, 0, 0.75f}};
  for (const auto& one : cases) {
    // The same boost is given to all three managers in turn, and it may only work for the one that
    // the case names.
    for (const std::string_view key : {"Grower", "Bottler", "Seller"}) {
      SCOPED_TRACE(Message() << "case " << &one - cases << " with " << key);
      Give(key, one.BoosterType, one.Effect, one.SecondEffect);
      Place(*first, key).ActivateBoost();
      EXPECT_FLOAT_EQ(one.Query(*first), key == one.Manager ? one.Expected : one.Neutral);
      EXPECT_EQ(one.Query(*second), one.Neutral);
      // Lets the boost run out. Otherwise it would still be active when the next manager is tried.
      Wait(60);
      EXPECT_EQ(one.Query(*first), one.Neutral);
    }
  }
}

TEST_F(ManagerBoosts, ListsAndCountsTakeInRunningBoostsOnly) {
  Give("Grower", Type::SweeperSpeed, 2);
  Give("Bottler", Type::Production, 3);
  Give("Seller", Type::VIPCustomers, 2, 1.5f);
  // Read from the settings before any boost is running: 2 + 1.5 = 3.5 becomes 4.
  EXPECT_EQ(LootDropCustomerCount(Place(*first, "Seller")), 4);
  EXPECT_EQ(CountActiveManagerBoosts(*first), 0);
  for (const char* key : {"Bottler", "Grower", "Seller"}) Place(*first, key).ActivateBoost();
  const auto effect = [](float value) { return Field(&Booster::BoosterEffect, value); };
  // The order is Seller, Grower, Bottler, the reverse of how they were activated, and second
  // effects of 0 are left out.
  EXPECT_THAT(AllActiveManagerBoosts(*first), ElementsAre(effect(2), effect(1.5f), effect(2), effect(3)));
  EXPECT_FALSE(AreAnyPlotProductionMultipliersActive(*first));
  // The Grower's boost is already running, so the new type takes effect without another
  // activation. Faster sweepers did not count as production, an added worker does.
  Give("Grower", Type::AddWorker, 1);
  EXPECT_TRUE(AreAnyPlotProductionMultipliersActive(*first));

  Manager("Grower").Level = 1;
  Place(*first, "Seller").HasUnlocked = true;
  Place(*second, "Grower").ActivateBoost();
  EXPECT_EQ(TotalManagersActiveCount(), 3);
  // A locked location drops out of the count together with its manager.
  second->IsUnlocked = false;
  EXPECT_EQ(TotalManagersActiveCount(), 2);
}

TEST_F(ManagerBoosts, OnlyAManagerOnARowHasARoomName) {
  const int grower = Place(*first, "Grower").ManagerId;
  EXPECT_EQ(GetRoomNameForGrowManager(*first, grower, ManagerRoles::GrowRoom), "Room <color=green>1</color>");
  EXPECT_EQ(GetRoomNameForGrowManager(*first, Place(*first, "Bottler").ManagerId, ManagerRoles::StockRoom),
            "");
  Place(*first, "Stranger");
  // The same id had a room a moment ago, so the answer depends on who is placed now and not on the
  // id alone.
  EXPECT_EQ(GetRoomNameForGrowManager(*first, grower, ManagerRoles::GrowRoom), "");
}

TEST_F(ManagerBoosts, WhatTheRatesAskAllocatesNothingAndFollowsANewConfiguration) {
  for (const char* key : {"Grower", "Seller"}) Place(*first, key).ActivateBoost();
  double product = 0;
  const auto ask = [&] {
    product = ActivePlotProfitMultiplier(*first, "l1p1") * ActiveSaleVolumeMultiplier(*first) *
              Strain("Rich").ProfitMultiplier() *
              ActiveSkills::At("1", SkillTreeSkills::TapPower).value_or(1);
  };
  // Asked once before measuring, so that anything prepared on first use is not counted.
  ask();
  EXPECT_EQ(AllocationsDuring(ask), 0);
  EXPECT_EQ(product, 12);
  ConfigureCards();
  Give("Seller", Type::Profit, 5);
  ask();
  // The Seller's factor goes from 2 to 5 while the others still make 6, so 12 becomes 30. A result
  // kept from the old configuration would still give 12.
  EXPECT_EQ(product, 30);
}

}  // namespace
