/*
 * Narrows a loot table down to what this player can get at a location, then lists it, tells
 * whether there is anything, or draws one entry by weight. The MayReceive overloads decide by the
 * kind of entry, and MayDrop adds a check on top for strain cards that still await unlocking. The
 * list and the draw go by MayReceive, while CanWinFrom goes by the stricter MayDrop. Without a
 * played game the three table queries answer with an empty list, false and null.
 */
#include "game/State/Rewards/LootQueries.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Rewards/LootPool.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/TheGame.h"

namespace Tovra {
namespace {

bool MayReceive(const LootTableEntrySetting& entry, const StrainSetting& strain,
                std::string_view locationId) {
  if (!strain.IsEventStrain()) {
    // Find gives a pointer to the stored Ptr, so both are tested: the id may be absent, or present
    // with a null record. The state of the strain's own card plays no part for an ordinary strain.
    const auto* home = TheGame().Business->AllGrowLocationsState.Find(strain.LocationId, entry.HomePosition);
    // The first location is open before the player has been there.
    return home && *home ? (*home)->IsUnlocked : strain.LocationId == FirstLocationId;
  }
  const auto& card = TheGame().FindStrainState(strain.Key, locationId);
  // An unlocked card is enough for an event strain. The rules below are left for one that has no
  // card there yet or a locked one.
  if (card && card->IsUnlocked()) return true;
  // A strain that was an event's prize comes first from the table of its own name.
  if (!EventQueries::IsLiveCardEventStrain(strain.Key)) return strain.Key == entry.TableId;

  const EventSetting& event = *EventQueries::LiveOrActiveEventSetting();
  const EventKind::LockedStrains rule = event.Kind().lockedStrains;
  // Under NeverDrop a strain without an unlocking requirement still needs a card record, and one
  // with a requirement stays out until the test above lets its unlocked card through.
  if (rule == EventKind::LockedStrains::NeverDrop) return card && !strain.RequiredUnlocked();
  if (rule == EventKind::LockedStrains::Drop || !strain.RequiredUnlocked()) return true;
  const auto& location = TheGame().FindLocationState(event.Key);
  // The plots are counted at the event's own location, not at locationId. With
  // RequiredUnlockedAtTable at 3, two assigned plots refuse the strain and three let it in. A
  // value below 1 refuses it outright, since zero plots would otherwise be enough.
  return strain.RequiredUnlockedAtTable >= 1 && EventQueries::FindEventState(event.Key) && location &&
         location->AssignedPlotCount() >= strain.RequiredUnlockedAtTable;
}

bool MayReceive(const LootTableEntrySetting& entry, std::string_view locationId) {
  if (entry.IsStrainCard()) {
    const auto& strain = entry.StrainSettingForLocation(locationId);
    return strain && MayReceive(entry, *strain, locationId);
  }
  // Nobody needs a face twice.
  if (entry.IsAvatar()) return !TheGame().Account->FindAvatarState(entry.ItemValue);
  if (!entry.IsManagerCard()) return true;
  const auto& manager = entry.ManagerSettingForLocation(locationId);
  // A manager follows its country: without a setting for the location, or without a country
  // record, the card is refused.
  return manager && manager->countryState() && manager->countryState()->IsUnlocked;
}

// Card events list their strains under the strains' own keys, and so may hold back one that is still locked.
bool IsHeldBack(const LootTableEntrySetting& entry, const StrainSetting& strain) {
  // An entry's ItemValue can differ from the key of the strain that it stands for at the location,
  // and such an entry is not held back.
  if (strain.Key != entry.ItemValue) return false;
  const auto& card = TheGame().FindStrainState(entry.ItemValue);
  return card && card->AwaitsUnlocking();
}

}  // namespace

bool LootQueries::MayDrop(const LootTableEntrySetting& entry, std::string_view locationId) {
  if (!entry.IsStrainCard()) return MayReceive(entry, locationId);
  const auto& strain = entry.StrainSettingForLocation(locationId);
  return strain && MayReceive(entry, *strain, locationId) && !IsHeldBack(entry, *strain);
}

std::vector<Engine::Ptr<LootTableEntrySetting>> LootQueries::FindPlayerLootTable(
    std::string_view tableId, std::string_view locationId) {
  std::vector<Engine::Ptr<LootTableEntrySetting>> eligible;
  if (!PlayedGame::State()) return eligible;
  for (const auto& entry : GameSettingsManager::FindLootTable(tableId, locationId)) {
    if (MayReceive(*entry, locationId)) eligible.push_back(entry);
  }
  return eligible;
}

bool LootQueries::CanWinFrom(std::string_view tableId, std::string_view locationId) {
  return PlayedGame::State() &&
         std::ranges::any_of(GameSettingsManager::FindLootTable(tableId, locationId),
                             [locationId](const auto& entry) { return MayDrop(*entry, locationId); });
}

Engine::Ptr<LootTableEntrySetting> LootQueries::RandomDropFromLootTable(std::string_view tableId,
                                                                        std::string_view locationId) {
  LootPool pool;
  if (PlayedGame::State()) {
    pool.Fill(GameSettingsManager::FindLootTable(tableId, locationId),
              [locationId](const auto& entry) { return MayReceive(entry, locationId); });
  }
  // The pool also stays empty without a played game, so Draw is reached only when there is
  // something to draw.
  return pool.IsEmpty() ? nullptr : pool.EntryAt(pool.Draw());
}

}  // namespace Tovra
