#include "game/Setting/PlayerStanding.h"

#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/TestGroupManager.h"
#include "game/Economy/EconomyQueries.h"

namespace Tovra {
namespace {

const GameState* Live() { return GameStateManager::State().Get(); }

template <class T>
const T* FindIn(const Engine::OrderedMap<std::string, Engine::Ptr<T>>& records, std::string_view key) {
  const Engine::Ptr<T>* record = records.Find(key);
  return record ? record->Get() : nullptr;
}

const GrowLocationState* FindLocationState(std::string_view id) {
  return Live() ? FindIn(Live()->AllGrowLocationsState, id) : nullptr;
}

}  // namespace

PlayerStanding& PlayerStanding::Current() {
  static PlayerStanding usual;
  return Replacement ? *Replacement : usual;
}

std::string_view PlayerStanding::PlayerId() const {
  return Live() ? Live()->mStoredPlayerId : std::string_view();
}

bool PlayerStanding::IsInGroup(std::string_view testGroupId) const {
  return TestGroupManager::IsInGroup(testGroupId);
}

std::string_view PlayerStanding::CurrentLocationId() const {
  return Live() ? Live()->CurrentLocationId : std::string_view();
}

std::string_view PlayerStanding::CurrentCountryId() const {
  const std::string_view locationId = CurrentLocationId();
  if (EventLookups::IsEventId(locationId)) return locationId;
  const auto& location = PlaceLookups::FindLocation(locationId);
  return location ? location->CountryId : std::string_view();
}

std::string_view PlayerStanding::HighestUnlockedLocation() const {
  const auto& highest = PlaceLookups::FindLocation(EconomyQueries::HighestUnlockedLocation());
  return highest ? highest->LocationId : std::string_view();
}

std::optional<PlayerStanding::LocationProgress> PlayerStanding::FindLocation(std::string_view id) const {
  const GrowLocationState* location = FindLocationState(id);
  if (!location) return {};
  const std::size_t rooms = location->GrowRoom ? location->GrowRoom->mPlotGroups.size() : 0;
  return LocationProgress{location->PrestigeCount, location->ExpansionsAdded, static_cast<int>(rooms)};
}

bool PlayerStanding::IsCountryConfigEnabled(std::string_view id) const {
  if (!Live() || !FindIn(Live()->AllCountriesState, id)) return false;
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  if (id == "2") return defaults.IsCanadaUnlockable;
  if (id == "3") return defaults.IsEuropeUnlockable;
  if (id == "4") return defaults.IsMoonUnlockable;
  if (id == "5") return defaults.IsBritainUnlockable;
  if (id == "6") return defaults.IsAustraliaUnlockable;
  return true;
}

std::optional<PlayerStanding::RoomConcentrate> PlayerStanding::FindConcentrate(
    std::string_view roomId) const {
  const GrowLocationState* location = FindLocationState(CurrentLocationId());
  if (!location || !location->GrowRoom) return {};
  const PlotGroupState* room = FindIn(location->GrowRoom->mPlotGroups, roomId);
  if (const ConcentrateState* machine = room ? room->concentrateState.Get() : nullptr;
      machine && !machine->EventId.empty()) {
    return RoomConcentrate{machine->AssignedType, machine->ConcentrateLevel};
  }
  const auto& setting = PlaceLookups::FindPlotGroup(roomId);
  if (!setting) return {};
  return RoomConcentrate{setting->AssignedConcentrateType, 1};
}

std::string_view PlayerStanding::ActiveEventKey() const {
  const auto& event = EventManager::ActivePlayerEvent();
  return event ? event->Key : std::string_view();
}

std::optional<bool> PlayerStanding::WasAssignedAltBalanceKey(std::string_view eventKey) const {
  const auto& event = EventManager::FindEventState(eventKey);
  return event ? std::optional(event->WasAssignedAltBalanceKeyAtStart) : std::nullopt;
}

}  // namespace Tovra
