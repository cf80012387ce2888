/*
 * Raises the odds of a main game crate when the player has waited long enough for a legendary
 * card. Strains go by a saved count of free crates without one, managers by the days since the
 * install and the number already unlocked. FindBox applies both to the lines of the box but leaves
 * the count alone, so Count must follow each opening, or the strain promise never advances or
 * resets.
 */
#include "game/Managers/Rewards/LegendaryPromise.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include "game/Core/TrustedClock.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/LootTableIds.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/TheGame.h"

namespace Tovra::LegendaryPromise {
namespace {

constexpr std::string_view Table = LootTableIds::LegendaryStrains;

bool CanDrop() { return LootDropController::CanWinFrom(Table, FirstLocationId); }

bool IsDue() {
  // With a limit of 10, nine crates without a legendary strain make the tenth due, hence the minus
  // one. A limit of 0 switches the promise off.
  const int most = GameSettingsManager::Defaults().LegendaryWithinFreeCrates;
  return most > 0 && BaseNonComponent::gameState()->Business->FreeCratesWithoutLegendary >= most - 1 &&
         CanDrop();
}

bool IsLegendaryStrain(const Engine::Ptr<LootDropData>& drop) {
  return drop->LootEntry()->IsStrainCard() && drop->Rarity() == RarityLevels::Legendary;
}

std::ptrdiff_t NumberOfCountry(const LootTableEntrySetting& managerCard) {
  const auto& countries = GameSettingsManager::Settings().Countries;
  const std::string& home = managerCard.ManagerSettingForLocation(FirstLocationId)->CountryId;
  return std::ranges::find(countries, home, &CountrySetting::Id) - countries.begin();
}

// Whoever comes from the newest country can go to work where the player is busiest.
void KeepNewest(LootTableEntries& managers) {
  // The place in the list of countries stands for age. With managers from places 2, 5 and 5, both
  // from 5 stay and the roll decides between them.
  std::ptrdiff_t newest = 0;
  for (const auto& entry : managers) newest = std::max(newest, NumberOfCountry(*entry));
  std::erase_if(managers, [=](const auto& entry) { return NumberOfCountry(*entry) < newest; });
}

LootTableEntries FindDueManagers() {
  LootTableEntries managers =
      LootQueries::FindPlayerLootTable(LootTableIds::LegendaryManagers, FirstLocationId);
  const auto found = std::erase_if(managers, [](const auto& entry) {
    const auto& manager =
        TheGame().FindNonEventManagerState(entry->ManagerSettingForLocation(FirstLocationId)->Key);
    return manager && manager->IsUnlocked();
  });
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const std::int64_t days = defaults.DaysPerLegendaryManager;
  const std::int64_t first =
      defaults.DaysToFirstLegendaryManager > 0 ? defaults.DaysToFirstLegendaryManager : days;
  const std::int64_t played = TrustedClock::TimeSince(TheGame().Account->InstallTimestamp);
  // With 3 days to the first, 7 for each further one and 2 found, the next is due after 3 + 2 * 7
  // = 17 days. Each manager unlocked by other means counts as found too, and so moves the date
  // back.
  const bool isDue =
      days > 0 && played >= (first + static_cast<std::int64_t>(found) * days) * TrustedClock::SecondsOfDay;
  if (!isDue) return {};
  KeepNewest(managers);
  return managers;
}

// Only a crate that may hold a legendary manager anyway keeps the promise.
void PromiseManager(LootBoxSetting& box) {
  const auto& line = FirstRecord(
      box.BoxEntries, [](const auto& each) { return each.TableId == LootTableIds::LegendaryManagers; });
  LootTableEntries managers = line ? FindDueManagers() : LootTableEntries();
  if (managers.empty()) return;
  line->DropChance = 100;
  // The preset table serves a line that names none.
  line->TableId.clear();
  // The line now holds only managers the player lacks, so the certain drop cannot be one he has.
  line->SetLootTable(std::move(managers));
}

}  // namespace

Engine::Ptr<LootBoxSetting> FindBox(std::string_view lootBoxId) {
  auto box = GameSettingsManager::FindMainGameLootBox(lootBoxId);
  PromiseManager(*box);
  if (box->BoxEntries.empty() || !IsDue()) return box;
  // A line that is already there is raised rather than joined by a second, which would let the box
  // draw from this table twice.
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
  // While no legendary strain can drop, the count stays at 0, so those crates do not bring the
  // promise closer. A legendary manager does not reset it.
  without = hasOne || !CanDrop() ? 0 : without + 1;
}

}  // namespace Tovra::LegendaryPromise
