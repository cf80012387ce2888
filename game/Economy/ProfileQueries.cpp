/*
 * Counts what the player owns in the main game and the totals that such figures are set against.
 * The counts walk the configuration, and Owns looks each card up in the saved game, so the two
 * owning counts by rarity and the one for event strains need a loaded game. The table and town
 * figures come from the configuration alone.
 */
#include "game/Economy/ProfileQueries.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Economy/CountryQueries.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

template <class Records, class Test>
int Count(const Records& records, Test holds) {
  return static_cast<int>(std::ranges::count_if(records, holds));
}

// A strain that has no record yet counts as not owned, just like one whose record is still locked.
bool Owns(const StrainSetting& strain) {
  const auto& card = PlayedGame::State()->FindNonEventStrainState(strain.Key);
  return card && card->IsUnlocked();
}

bool Owns(const ManagerSetting& manager) {
  const auto& card = PlayedGame::State()->FindNonEventManagerState(manager.Key);
  return card && card->IsUnlocked();
}

}  // namespace

int ProfileQueries::ProfileStrainCountByRarity(RarityLevels rarity) {
  return Count(GameSettingsManager::Settings().Strains, [=](const auto& strain) {
    return !strain->IsEventStrain() && strain->Rarity == rarity && Owns(*strain);
  });
}

int ProfileQueries::ProfileManagerCountByRarity(RarityLevels rarity) {
  return Count(GameSettingsManager::Settings().Managers, [=](const auto& manager) {
    return !manager->IsEventManager() && manager->Rarity == rarity && Owns(*manager);
  });
}

// Owns searches the main game's records, so an event strain counts once an unlocked card of it is
// held there.
int ProfileQueries::ProfileUnlockedEventStrainsCount() {
  return Count(GameSettingsManager::Settings().Strains,
               [](const auto& strain) { return strain->IsEventStrain() && Owns(*strain); });
}

int ProfileQueries::ProfileAllEventStrainsCount() {
  return Count(GameSettingsManager::Settings().Strains,
               [](const auto& strain) { return strain->IsEventStrain(); });
}

// Tutorial country included, unlike the town figures below. A listed id without settings adds no
// tables.
int ProfileQueries::AllTableCount() {
  std::size_t count = 0;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    for (const std::string& id : country->Locations) {
      if (const auto& location = GameSettingsManager::FindLocation(id)) count += location->Plots().size();
    }
  }
  return static_cast<int>(count);
}

// The number runs on across countries: if the first two after the tutorial have 3 and 4 towns, the
// first town of the second country is 4.
int ProfileQueries::PlaceOfTown(std::string_view locationId) {
  int place = 0;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    // Skipped before counting, so that the tutorial neither gets a place nor shifts those of the
    // towns.
    if (country->Id == CountryQueries::TUTORIAL_COUNTRY_ID) continue;
    for (const std::string& id : country->Locations) {
      place++;
      if (id == locationId) return place;
    }
  }
  return 0;
}

// Leaves out the same country as PlaceOfTown, so the last town's place equals this count.
int ProfileQueries::TownCount() {
  int count = 0;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    if (country->Id != CountryQueries::TUTORIAL_COUNTRY_ID)
      count += static_cast<int>(country->Locations.size());
  }
  return count;
}

}  // namespace Tovra
