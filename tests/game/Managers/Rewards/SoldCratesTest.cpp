#include <set>

#include "engine/Core/Random.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Rewards/LootDropData.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

// The shipped world.
class SoldCratesTest : public EconomyTest {
 protected:
  // What its cards and research points cost one by one, without the legendary ones, which have no price.
  static double WorthOf(const StoreChestSetting& crate) {
    const DefaultSettings& prices = GameSettingsManager::Defaults();
    const double ofCards[] = {prices.CommonCardGemCost(), prices.RareCardGemCost(), prices.EpicCardGemCost(),
                              0};
    const auto box =
        GameSettingsManager::FindMainGameLootBox(CrateSettingsQuery::LootBoxIdByType(crate.CrateType));
    double worth = 0;
    for (const auto& drop : LootDropController::ForLootBox(box, "1", false).DropsAvailable) {
      const LootTableEntrySetting& entry = *drop->LootEntry();
      if (entry.IsSkillPointCard()) worth += drop->DroppedValue * prices.GemCostPerSkillPoint;
      if (entry.IsStrainCard() || entry.IsManagerCard())
        worth += drop->DroppedValue * ofCards[static_cast<int>(drop->Rarity())];
    }
    return worth;
  }
};

TEST_F(SoldCratesTest, EachIsWorthItsGemsFromTheFirstTownOn) {
  Engine::Random::Seed(1);
  StandAt("1");
  for (const auto& town : GameSettingsManager::Settings().LocationSettings) {
    if (town->LocationId == "Tutorial") continue;
    StandAt(town->LocationId).IsUnlocked = true;
    state->FindOrCreateCountryState(town->CountryId)->IsUnlocked = true;
    for (const auto& crate : GameSettingsManager::Settings().StoreChests)
      EXPECT_GE(WorthOf(*crate), crate->GemCost) << crate->Key << " with town " << town->LocationId;
  }
}

// The card of a manager who is still locked sends the player to these crates.
TEST_F(SoldCratesTest, WhoeverHasComeToMarsCanFindEveryEpicAndLegendaryManagerInABriefcase) {
  Engine::Random::Seed(1);
  StandAt("1");
  for (const auto& country : GameSettingsManager::Settings().Countries)
    state->FindOrCreateCountryState(country->Id)->IsUnlocked = true;
  const auto briefcase =
      GameSettingsManager::FindMainGameLootBox(CrateSettingsQuery::LootBoxIdByType(CrateSkinType::Manager2));
  std::set<std::string> found;
  for (int opened = 0; opened < 200; opened++) {
    const auto roll = LootDropController::ForLootBox(briefcase, "1", false);
    for (const auto& drop : roll.DropsAvailable) found.insert(drop->LootTableEntryId);
  }
  for (const char* table : {"Managers_E", "Managers_L"}) {
    for (const auto& entry : GameSettingsManager::FindLootTable(table, "1"))
      EXPECT_TRUE(found.contains(entry->EntryId)) << entry->EntryId;
  }
}

}  // namespace
}  // namespace Tovra
