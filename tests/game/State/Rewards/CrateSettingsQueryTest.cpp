/*
 * Checks which free crate comes next, which loot box a crate type opens and what it is called. The
 * answers depend on the player's counters, group, location and event, so each test moves one of
 * these and asks again. The last test leaves the fixture's small tables aside and weighs the store
 * crates of the loaded settings against their price in gems.
 */
#include <map>

#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

class CrateSettingsQueryTest : public EconomyTest {
 protected:
  CrateSettingsQueryTest() {
    Configure(R"(
        "locationSettings": [{"id": "Tutorial", "c2": "tiny", "pgs": [], "ps": []}, {"id": "1", "o": 1, "c2": "small", "pgs": [], "ps": []}, {"id": "2", "o": 2, "c2": "large", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "cards"}],
        "freeChestSchedule": [{"i": 1, "ot": true, "t": 1}, {"i": 3, "ot": true, "t": 2}, {"i": 3, "ot": true, "rab": "quick", "t": 3},
                              {"t": 10}, {"t": 20}])");
    PutBalance("cards",
               R"({"etp": "Card", "ec2": "festive", "eventStoreChests": [{"c": "Crate2", "nm": "Hamper"}],
        "freeEventChestSchedule": [{"ot": true, "t": 5}, {"ot": true, "t": 6}, {"t": 50}]})");
  }

  static double Wait() { return CrateSettingsQuery::CurrentFreeCrateSchedule()->CooldownTime; }
};

TEST_F(CrateSettingsQueryTest, TheWelcomeRowsComeFirstAndTheLastRegularRowRepeats) {
  // The number collected picks the welcome row, and the stored index is ignored until those are
  // used up: one collected gives 2. After both, the index picks among the regular rows, and 7 is
  // past the end, so the last row's 20 repeats.
  for (const auto& [collected, index, wait] : {std::array{0, 0, 1}, {1, 1, 2}, {2, 0, 10}, {9, 7, 20}}) {
    state->Totals->TotalFreeChestsCollected = collected;
    state->Business->SetFreeChestIndex(index);
    EXPECT_EQ(Wait(), wait);
  }
  state->Totals->TotalFreeChestsCollected = 0;
  state->Business->SetFreeChestIndex(0);
  JoinGroup("quick");
  // The row marked for the group takes the place of the plain welcome rows, so its 3 comes first
  // instead of 1.
  EXPECT_EQ(Wait(), 3);
}

TEST_F(CrateSettingsQueryTest, AFreeCrateLooksLikeTheBoxThatItsRowGives) {
  Configure(R"("freeChestSchedule": [{"ct": "Crate2", "lb": "bag", "t": 1}],
      "lootBoxes": [{"i": "bag", "t": "cards", "qm": 1, "qx": 1, "s": "Manager1"}])");
  StandAt("1").IsUnlocked = true;
  // The row names Crate2, but the look of its loot box wins.
  EXPECT_EQ(CrateSettingsQuery::NextFreeCrateType(), CrateSkinType::Manager1);
}

TEST_F(CrateSettingsQueryTest, ABeginnersCratesHoldSomethingToo) {
  StandAt("Tutorial");
  EXPECT_EQ(CrateSettingsQuery::LootBoxIdByType(CrateSkinType::Crate2), "tiny");
  StandAt("1").IsUnlocked = true;
  EXPECT_EQ(CrateSettingsQuery::LootBoxIdByType(CrateSkinType::Crate2), "small");
}

TEST_F(CrateSettingsQueryTest, ACardEventHasItsOwnScheduleBoxesAndNames) {
  EventState& event = JoinEvent("event1");
  StandAt("2").IsUnlocked = true;
  StandAt("event1");
  // The event counts its own crates, so the main game's counters don't matter here. The fourth
  // wait repeats the last row.
  for (const int wait : {5, 6, 50, 50}) {
    EXPECT_EQ(Wait(), wait);
    event.TotalFreeEventChestsCollected++;
  }
  EXPECT_EQ(CrateSettingsQuery::LootBoxIdByType(CrateSkinType::Crate2), "festive");
  // Asked for the main game, the box comes from location 2, the highest unlocked, and not from the
  // location passed in.
  EXPECT_EQ(CrateSettingsQuery::LootBoxIdByType(CrateSkinType::Crate2, "1"), "large");
  EXPECT_EQ(CrateSettingsQuery::GetName(CrateSkinType::Crate2), "Hamper");
  EXPECT_EQ(CrateSettingsQuery::GetName(CrateSkinType::Crate2, "1"), "Studded Crate");
}

using ShippedCratesTest = EconomyTest;

TEST_F(ShippedCratesTest, ADearerOneGivesMoreForEachGem) {
  const DefaultSettings& prices = GameSettingsManager::Defaults();
  const std::map<std::string, double, std::less<>> gemsFor{
      {"buds", GameSettingsManager::FindGemCostFromTokins(1)},
      {"skillpoints", prices.GemCostPerSkillPoint},
      {"Strains_C", prices.CommonCardGemCost()},
      {"Strains_R", prices.RareCardGemCost()},
      {"Strains_E", prices.EpicCardGemCost()}};
  // Starting at 1 means that even the first crate must give more than a gem's worth for each gem.
  double before = 1;
  for (int size = 1; size <= 6; size++) {
    const std::string number = std::to_string(size);
    const auto box = GameSettingsManager::FindMainGameLootBox("crate" + number);
    double worth = 0;
    for (const auto& line : box->BoxEntries) {
      const auto gems = gemsFor.find(line->TableId);
      // Lines that stand in for another are left out, lest one drop be counted twice. Tables
      // without a gem price add nothing, and the smallest quantity is used, so the worth is a
      // lower bound.
      if (line->StandsInFor.empty() && gems != gemsFor.end()) worth += line->QuantityMin * gems->second;
    }
    worth /= GameSettingsManager::FindStoreChest("chest-Crate" + number)->GemCost;
    EXPECT_GT(worth, before) << number;
    before = worth;
  }
}

}  // namespace
}  // namespace Tovra
