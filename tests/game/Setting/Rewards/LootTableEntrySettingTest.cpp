/*
 * Checks that a loot table entry takes its rarity from the strain, manager or boost its value
 * names.
 */
#include <gmock/gmock.h>

#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "tests/game/Setting/ConfiguredTest.h"

namespace Tovra {
namespace {

using LootTableEntrySettingTest = ConfiguredTest;

TEST_F(LootTableEntrySettingTest, HasTheRarityOfWhatItDrops) {
  // An unknown strain falls back to Common. So does the Gems entry, although its value "double"
  // names an epic boost: the item type decides whether the value is looked up.
  const std::pair<const char*, RarityLevels> cases[] = {
      {R"({"it": "StrainCard", "iv": "scHay"})", RarityLevels::Rare},
      {R"({"it": "ManagerCard", "iv": "mc_Ida"})", RarityLevels::Legendary},
      {R"({"it": "ConsumableBoost", "iv": "double"})", RarityLevels::Epic},
      {R"({"it": "StrainCard", "iv": "unknown"})", RarityLevels::Common},
      {R"({"it": "Gems", "iv": "double"})", RarityLevels::Common},
  };
  for (const auto& [json, rarity] : cases) {
    EXPECT_EQ(Engine::Json::Parse<LootTableEntrySetting>(json).CardRarity(), rarity) << json;
  }
}

}  // namespace
}  // namespace Tovra
