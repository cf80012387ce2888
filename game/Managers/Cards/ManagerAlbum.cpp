/*
 * Arranges the managers in sections by country, each sorted by how near the player is to raising
 * them, then by rarity and by weight. GroupOf reads the player's card for each manager, and
 * Sections then moves the countries with a payable manager to the front. The direction is kept in
 * the account, so a toggle shows in the next call of Sections.
 */
#include "game/Managers/Cards/ManagerAlbum.h"

#include <algorithm>
#include <tuple>

#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

ManagerState& CardOf(const ManagerSetting& manager) {
  return *GameStateManager::State()->FindOrCreateManagerState(manager.Key);
}

// The order of these names is the sort order, since the tuple compares the group first. Payable
// has to stay the lowest, because Sections looks for it at the front.
enum class AlbumGroup { Payable, Ready, Unlocked, Locked };

AlbumGroup GroupOf(const ManagerSetting& manager) {
  using enum AlbumGroup;
  if (!ManagerAlbum::IsUnlocked(manager)) return Locked;
  if (CardOf(manager).CanAffordLevelUp()) return Payable;
  return CardOf(manager).HasCardsForLevelUp() ? Ready : Unlocked;
}

ManagerAlbum::Section SectionOf(const std::string& countryId) {
  using Place = std::tuple<AlbumGroup, int, double>;
  // Reverses rarity and weight but not the group. From high to low, weights 3 and 1 become -3 and
  // -1, so 3 comes first.
  const int sign = ManagerAlbum::IsHighToLow() ? -1 : 1;
  std::vector<std::pair<Place, Engine::Ptr<ManagerSetting>>> sorted;
  for (const auto& manager : GameSettingsManager::FindManagersForCountry(countryId)) {
    const Place place{GroupOf(*manager), sign * manager->RaritySortWeight(), sign * manager->SortWeight};
    sorted.emplace_back(place, manager);
  }
  std::ranges::stable_sort(sorted, {}, [](const auto& entry) { return entry.first; });

  ManagerAlbum::Section section{countryId, {}};
  for (auto& [place, manager] : sorted) section.Managers.push_back(std::move(manager));
  return section;
}

}  // namespace

std::vector<ManagerAlbum::Section> ManagerAlbum::Sections() {
  if (EventManager::CurrentKind().IsCardBased)
    return {SectionOf(GameStateManager::State()->CurrentLocationId)};
  std::vector<Section> sections;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    if (country->Id == CountryIds::Australia && !GameSettingsManager::Defaults().IsAustraliaVisible) continue;
    Section section = SectionOf(country->Id);
    // Leaving out empty sections also allows the partition below to call front().
    if (!section.Managers.empty()) sections.push_back(std::move(section));
  }
  // Payable managers sort first, so the front one tells whether a section has any. Countries keep
  // their settings order within both halves.
  std::ranges::stable_partition(sections, [](const Section& section) {
    return GroupOf(*section.Managers.front()) == AlbumGroup::Payable;
  });
  return sections;
}

bool ManagerAlbum::IsUnlocked(const ManagerSetting& manager) {
  const ManagerState& card = CardOf(manager);
  return card.IsUnlocked() && card.IsCountryUnlocked();
}

bool ManagerAlbum::IsHighToLow() {
  return GameStateManager::State()->Account->ManagerSortOrder == ManagerSortOptions::HighToLow;
}

void ManagerAlbum::ToggleOrder() {
  ManagerSortOptions::Toggle(GameStateManager::State()->Account->ManagerSortOrder);
}

}  // namespace Tovra
