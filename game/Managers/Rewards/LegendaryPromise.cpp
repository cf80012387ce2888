#include "game/Managers/Rewards/LegendaryPromise.h"

#include <algorithm>

#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/LootTableIds.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra::LegendaryPromise {
namespace {

constexpr std::string_view Table = LootTableIds::LegendaryStrains;

bool CanDrop() { return LootDropController::CanWinFrom(Table, FirstLocationId); }

bool IsDue() {
  const int most = GameSettingsManager::Defaults().LegendaryWithinFreeCrates;
  return most > 0 && BaseNonComponent::gameState()->Business->FreeCratesWithoutLegendary >= most - 1 &&
         CanDrop();
}

bool IsLegendaryStrain(const Engine::Ptr<LootDropData>& drop) {
  return drop->LootEntry()->IsStrainCard() && drop->Rarity() == RarityLevels::Legendary;
}

}  // namespace

Engine::Ptr<LootBoxSetting> FindBox(std::string_view lootBoxId) {
  auto box = GameSettingsManager::FindMainGameLootBox(lootBoxId);
  if (box->BoxEntries.empty() || !IsDue()) return box;
  const auto& line = FirstRecord(box->BoxEntries, [](const auto& each) { return each.TableId == Table; });
  if (line) {
    line->DropChance = 100;
  } else {
    box->BoxEntries.push_back(LootBoxEntrySetting::Create(box->Id, Table, 1, box->crateSkinType()));
  }
  return box;
}

void Count(const RewardsSource& crate) {
  int& without = BaseNonComponent::gameState()->Business->FreeCratesWithoutLegendary;
  const bool hasOne = std::ranges::any_of(crate.Crates, [](const RewardsSource::Crate& each) {
    return std::ranges::any_of(each.Roll->DropsAvailable, IsLegendaryStrain);
  });
  without = hasOne || !CanDrop() ? 0 : without + 1;
}

}  // namespace Tovra::LegendaryPromise
