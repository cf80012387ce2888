/*
 * Checks how an event reward becomes a line of a loot box and which loot table that line opens
 * into. A reward is parsed from JSON and handed to CreateFromEventReward with one fixed crate
 * skin. The first test compares the fields of the line that comes back, and the second follows
 * such a line on to its table and rarity.
 */
#include <gmock/gmock.h>

#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "tests/game/Setting/ConfiguredTest.h"

namespace Tovra {
namespace {

using LootBoxEntrySettingTest = ConfiguredTest;

Engine::Ptr<LootBoxEntrySetting> LineFor(std::string_view reward) {
  return LootBoxEntrySetting::CreateFromEventReward(Engine::Json::Parse<EventRewardDrop>(reward), "prize",
                                                    CrateSkinType::Trophy2);
}

TEST_F(LootBoxEntrySettingTest, TurnsEachEventRewardIntoALineOfTheRightTable) {
  // A value may hold two things: "3:bosses" is split at the colon into quantity 3 and table
  // "bosses". StrainReward1 takes its table from "s", while StrainReward2 has no "s" here, so its
  // value "20" serves as both table and quantity.
  const struct {
    const char* Reward;
    const char* Table;
    int Quantity;
    bool IsCard;
  } cases[] = {
      {R"({"t": "Gems", "v": "25"})", "gems", 25, false},
      {R"({"t": "Buds", "v": "300"})", "buds", 300, false},
      {R"({"t": "Gear", "v": "2"})", "gears", 2, false},
      {R"({"t": "SkillPoints", "v": "1"})", "skillpoints", 1, false},
      {R"({"t": "ManagerCard", "v": "3:bosses", "s": "Hay"})", "bosses", 3, true},
      {R"({"t": "StrainReward1", "v": "20", "s": "Hay"})", "Hay", 20, true},
      {R"({"t": "StrainReward2", "v": "20"})", "20", 20, true},
      {R"({"t": "Boost", "v": "double"})", "double", 1, false},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Reward);
    const auto line = LineFor(expected.Reward);
    EXPECT_EQ(line->TableId, expected.Table);
    EXPECT_EQ(line->QuantityMin, expected.Quantity);
    EXPECT_EQ(line->QuantityMax, expected.Quantity);
    EXPECT_EQ(line->UniqueLimit, expected.IsCard ? 1 : 0);
    EXPECT_EQ(line->DropChance, expected.IsCard ? 100 : 0);
    EXPECT_EQ(line->crateSkinType, CrateSkinType::Trophy2);
    EXPECT_EQ(line->TargetLocationId, "1");
  }
  // An unknown boost name or a Crate reward gives a null line, so a caller has to test the pointer
  // first.
  EXPECT_FALSE(LineFor(R"({"t": "Boost", "v": "unknown"})"));
  EXPECT_FALSE(LineFor(R"({"t": "Crate", "v": "Crate1"})"));
}

TEST_F(LootBoxEntrySettingTest, ABoostSurvivesWhereNoLootTableHasItsName) {
  const auto line = LineFor(R"({"t": "Boost", "v": "double"})");

  const LootTableEntries preset = line->LootTable();
  ASSERT_EQ(preset.size(), 1u);
  EXPECT_TRUE(preset[0]->IsBoostCard());
  EXPECT_EQ(preset[0]->ItemValue, "double");
  EXPECT_EQ(line->Rarity(), RarityLevels::Epic);

  // The table follows the current TableId, so changing the id afterwards leads to another table.
  line->TableId = "gems";
  EXPECT_TRUE(line->LootTable().at(0)->IsGemsCard());
}

}  // namespace
}  // namespace Tovra
