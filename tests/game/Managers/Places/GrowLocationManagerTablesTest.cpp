/*
 * Checks the buying of table levels: the price, the refusals, the order of the announcements and
 * the drops of the milestones passed on the way. A purchase goes through Buy, whose result carries
 * the cost, the levels bought and one drop per milestone; BuyAll runs a table to the top and turns
 * the drops into text. The step from level n costs 2^(n-1), which the cash amounts in these tests
 * rely on. Where a drop ends up depends on the location, the test group and the kind of event, and
 * each of these has its own test. The last test checks how the replanting mode is announced.
 */
#include "game/Core/GameEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct TableUpgradesTest : SmallWorldTest {
  using enum EUpgradePlotResult;

  PlotUpgradeResult Buy(const Engine::Ptr<PlotState>& plot, int levels) {
    return locations.UpgradePlot(plot, levels, ETableLevelupSource::MaxUpgrade);
  }
  // "Tokin 5", or nothing, for each milestone of the whole table.
  std::vector<std::string> BuyAll(std::string_view locationId) {
    // The cash belongs to the location's country. From level 1 to 10 a table costs 1 + 2 + ... +
    // 256 = 511, so 1000 always reaches the top.
    Location(locationId).countryState()->SetCash(1000);
    std::vector<std::string> drops;
    // Binding the loop to the member keeps the whole returned result alive until the loop ends.
    for (const auto& drop : Buy(Plant(locationId, 1), 9).Milestones) {
      drops.push_back(drop.HasDrop() ? drop.DropType + " " + std::to_string(drop.Amount) : "");
    }
    return drops;
  }
};

TEST_F(TableUpgradesTest, LevelsArePaidAddedAndAnnouncedInOrder) {
  const auto plot = Plant("1", 1, 2);
  SetCash("1", 10);
  const double profitBefore = GameStateQuery::Instance()->LocationProfitPerSecond("1");
  std::vector<std::string> heard;
  // Writes down the level at the moment of the event, which shows that the levels are already
  // added when the cash is announced.
  GameEvents::OnCashChanged.Subscribe(listener,
                                      [&] { heard.push_back("cash at " + std::to_string(plot->Level)); });
  GameEvents::OnPlotMilestoneReached.Subscribe(listener,
                                               [&](const std::string& key) { heard.push_back(key); });
  GameEvents::OnPlotUpgraded.Subscribe(listener, [&](const auto&) { heard.emplace_back("upgraded"); });

  const PlotUpgradeResult result = Buy(plot, 2);

  EXPECT_TRUE(result.IsSuccess());
  EXPECT_EQ(result.LevelsBought, 2);
  // From level 2 to 3 costs 2 and from 3 to 4 costs 4.
  EXPECT_EQ(result.Cost, 6);
  EXPECT_EQ(Cash("1"), 4);
  EXPECT_EQ(Location("1").CashSpentUpgradingGrowRoom, 6);
  EXPECT_EQ(state->Totals->TotalTablesUpgraded, 2);
  EXPECT_EQ(state->Totals->TotalTableMilestonesPurchased, 1);
  EXPECT_EQ(state->Totals->GlobalTableMilestonesPurchased, 1);
  // Twice the levels account for half of this growth; the milestone that was passed doubles it
  // again.
  EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond("1"), 4 * profitBefore);
  EXPECT_THAT(heard, ElementsAre("cash at 4", "l1p1", "upgraded"));
  // The report is made per milestone and not per level: two levels were bought, one milestone was
  // passed, and table_level names its level 3 although the table ends at 4.
  EXPECT_EQ(CountCalls("table_levelup"), 1);
  EXPECT_EQ(std::get<std::int64_t>(services.LastParameters.at("table_start_level")), 2);
  EXPECT_EQ(std::get<std::int64_t>(services.LastParameters.at("table_level")), 3);
}

TEST_F(TableUpgradesTest, ARefusalChangesNothing) {
  // The pointer outlives the renovation, as it would in a screen that still shows the table.
  const auto cleared = Plant("2", 1);
  Location("2").Prestige();
  // The table is built once, before the cash is set, so each case finds its plot already planted.
  // The last one needs 1 + 2 + 4 = 7 for three levels and has 6.
  const struct {
    const char* Name;
    Engine::Ptr<PlotState> Plot;
    int Levels;
    EUpgradePlotResult Result;
  } cases[] = {{"no table", nullptr, 1, ERROR},
               {"no levels", Plant("1", 1), 0, ERROR},
               {"not planted", Location("3").FindOrCreatePlot(1), 1, ERROR},
               {"cleared away", cleared, 1, ERROR},
               {"at the top", Plant("1", 2, 10), 1, MAX_LEVEL},
               {"too dear", Plant("1", 1), 3, NOT_ENOUGH_CASH}};
  SetCash("1", 6);
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Name);
    const int level = test.Plot ? test.Plot->Level : 0;
    const PlotUpgradeResult result = Buy(test.Plot, test.Levels);
    EXPECT_EQ(result.Result, test.Result);
    // Neither number can be negative, so a sum of zero means that both are zero.
    EXPECT_EQ(result.Cost + result.LevelsBought, 0);
    EXPECT_EQ(test.Plot ? test.Plot->Level : 0, level);
    EXPECT_EQ(Cash("1"), 6);
  }
}

TEST_F(TableUpgradesTest, OnlyTheLevelsThatAreLeftArePaidFor) {
  const auto plot = Plant("1", 1, 9);
  SetCash("1", 256);
  // 256 is the exact price of the tenth level. A request this large must be cut down to what is
  // left before anything is added to the level or priced.
  EXPECT_EQ(Buy(plot, INT32_MAX).LevelsBought, 1);
  EXPECT_EQ(plot->Level, 10);
  EXPECT_EQ(Cash("1"), 0);
}

TEST_F(TableUpgradesTest, TheMainGamePaysTheLocationsTokins) {
  const int before = state->Tokins();
  EXPECT_THAT(BuyAll("1"), testing::AllOf(testing::SizeIs(6), testing::Each("Tokin 5")));
  // Location 2 passes the same six milestones, and they are listed, but without a drop.
  EXPECT_THAT(BuyAll("2"), testing::AllOf(testing::SizeIs(6), testing::Each("")));
  EXPECT_EQ(state->Tokins() - before, 30);
  EXPECT_EQ(Location("1").TotalMilestoneTokinsCollected, 30);
}

TEST_F(TableUpgradesTest, TheTestGroupGetsTheConfiguredDropsButNoneOfAnEvent) {
  JoinGroup("milestone_drop_main");
  const int gems = state->Business->mFreeGems;
  // Gears and skill points exist only in events, so the third and fourth milestones come up empty
  // here. The two loot tables are not rolled yet but wait in the business state.
  EXPECT_THAT(BuyAll("1"), ElementsAre("Tokin 7", "Gem 4", "", "", "LootTable 1", "LootTable 1"));
  EXPECT_EQ(state->Business->mFreeGems - gems, 4);
  EXPECT_THAT(state->Business->PendingMilestoneLootTables, ElementsAre("cards", "nothing"));
}

TEST_F(TableUpgradesTest, AnEventKeepsItsDropsAndCountsItsMilestones) {
  EventState& event = EnterEvent("Card");
  EXPECT_THAT(BuyAll("eventA"),
              ElementsAre("Tokin 7", "Gem 4", "Gear 3", "EventSkillPoint 2", "LootTable 1", "LootTable 1"));
  EXPECT_EQ(event.EventTokins, 7);
  EXPECT_EQ(event.Gears(), 3);
  EXPECT_EQ(event.SkillPoints, 2);
  EXPECT_EQ(event.TotalTableMilestonesPurchased, 6);
  // The six milestones are counted by the event alone; the main game's total must not move.
  EXPECT_EQ(state->Totals->TotalTableMilestonesPurchased, 0);
  EXPECT_THAT(event.PendingMilestoneLootTables, ElementsAre("cards", "nothing"));
  EXPECT_THAT(state->Business->PendingMilestoneLootTables, IsEmpty());
}

TEST_F(TableUpgradesTest, AStrainLockEventRollsItsLootAtOnceAndDropsNothingFromAnEmptyTable) {
  EventState& event = EnterEvent("StrainLock");
  const auto mint = event.FindOrCreateStrainState("Mint");
  SetCash("eventA", 1000);
  // From level 7 only the last two milestones are in reach, the loot tables "cards" and "nothing".
  const auto drops = Buy(Plant("eventA", 1, 7), 3).Milestones;
  ASSERT_EQ(drops.size(), 2u);
  EXPECT_EQ(drops[0].LootReward->ItemValue, "scMint");
  EXPECT_EQ(drops[0].LootQuantity, 3);
  EXPECT_EQ(mint->StrainCardCount(), 3);
  // A milestone whose table yields nothing stays in the list as an empty drop, so the number of
  // drops still matches the milestones passed.
  EXPECT_FALSE(drops[1].HasDrop());
  EXPECT_THAT(event.PendingMilestoneLootTables, IsEmpty());
}

TEST_F(TableUpgradesTest, AListenerThatFailsAtOneRewardCostsNoOther) {
  JoinGroup("milestone_drop_main");
  // Gems are the second of the rewards, so the loot tables checked below come after the failure.
  // The exception ends up in the log and does not stop the purchase.
  GameEvents::OnGemsAdded.Subscribe(listener, [](int) { throw std::runtime_error("broken label"); });
  BuyAll("1");
  EXPECT_THAT(state->Business->PendingMilestoneLootTables, ElementsAre("cards", "nothing"));
  EXPECT_THAT(TakeLog(), ElementsAre(testing::HasSubstr("broken label")));
}

TEST_F(TableUpgradesTest, ARowManagersDiscountIsCountedAsSaved) {
  ConfigureWith(R"("managers": [{"id": "Thrift", "cty": "1", "p": "GrowRoom", "sl": 1}],
      "managerUpgrades": [{"id": "Thrift", "lvl": 1, "bd": 60, "b": {"t": "UpgradeCost", "e": 0.5}}])");
  const auto plot = Plant("1", 1, 9);
  const auto manager = Location("1").FindOrCreateManager(*Lookups::FindManager("Thrift", "1"));
  Location("1").GrowRoom->FindPlotGroup("l1r1")->SetManagerId(manager->ManagerId);
  // The manager has to be assigned to the table's row and have his boost running before the
  // discount counts.
  manager->ActivateBoost();
  double announced = 0;
  GameEvents::OnCashSaved.Subscribe(listener, [&](const std::string&, double saved) { announced += saved; });
  // Less than the full 256, so the purchase succeeds only if the discounted 128 is what the cash
  // is compared with.
  SetCash("1", 200);

  EXPECT_EQ(Buy(plot, 1).Cost, 128);
  EXPECT_EQ(announced, 128);
  EXPECT_EQ(Location("1").TotalCashSavedFromDiscountManagers, 128);
}

TEST_F(TableUpgradesTest, TheReplantingModeIsAnnouncedEvenWhenItStaysTheSame) {
  ReplantingModeManager& mode = *ReplantingModeManager::Instance();
  std::vector<bool> heard;
  // Asks the manager instead of taking the event's argument, to show that the mode is already set
  // when it is announced.
  GameEvents::OnReplantingModeChanged.Subscribe(listener,
                                                [&](bool) { heard.push_back(mode.IsReplanting()); });
  for (const bool isReplanting : {false, true, true}) mode.SetIsReplanting(isReplanting);
  EXPECT_THAT(heard, ElementsAre(false, true, true));
}

}  // namespace
}  // namespace Tovra
