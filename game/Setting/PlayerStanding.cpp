/*
 * Answers questions about the player from the live game state, the event managers and the test
 * groups. Several answers take two steps: an id is read from the state, then a configured record
 * is looked up by it, as when the current location leads to its country. Where a step finds
 * nothing, the answer is an empty text, false or nullopt, so callers need no check of their own
 * beforehand.
 */
#include "game/Setting/PlayerStanding.h"

#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/TestGroupManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

const GameState* Live() { return GameStateManager::State().Get(); }

// Null stands both for no live game and for a location without a saved record, so callers need
// just one test.
const GrowLocationState* FindLocationState(std::string_view id) {
  return Live() ? Live()->FindLocationState(id).Get() : nullptr;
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
  // An event's id serves as location and country at once, so it is returned before the configured
  // locations are searched.
  if (EventLookups::IsEventId(locationId)) return locationId;
  const auto& location = PlaceLookups::FindLocation(locationId);
  return location ? location->CountryId : std::string_view();
}

std::string_view PlayerStanding::HighestUnlockedLocation() const {
  // An id that matches no configured location ends as the empty text.
  const auto& highest = PlaceLookups::FindLocation(EconomyQueries::HighestUnlockedLocation());
  return highest ? highest->LocationId : std::string_view();
}

// Gives nullopt rather than zeros for a missing record, so that callers can tell it from a
// location with no progress. ManagerSetting::CostAtLocation, for one, chooses to treat it as 0
// renovations.
std::optional<PlayerStanding::LocationProgress> PlayerStanding::FindLocation(std::string_view id) const {
  const GrowLocationState* location = FindLocationState(id);
  if (!location) return {};
  return LocationProgress{location->PrestigeCount, location->ExpansionsAdded, location->GrowRoomCount()};
}

bool PlayerStanding::IsCountryConfigEnabled(std::string_view id) const {
  const CountryState* country = Live() ? Live()->FindCountryState(id).Get() : nullptr;
  return country && country->IsCountryConfigEnabled();
}

std::optional<PlayerStanding::RoomConcentrate> PlayerStanding::FindConcentrate(
    std::string_view roomId) const {
  // Without a saved record of the current location and its grow room there is no answer, even if
  // the room itself is configured.
  const GrowLocationState* location = FindLocationState(CurrentLocationId());
  if (!location || !location->GrowRoom) return {};
  const PlotGroupState* room = location->GrowRoom->FindPlotGroup(roomId).Get();
  // An empty EventId marks the machine's own type and level as not to be used. A machine at level
  // 3 without an event id therefore still answers with the configured concentrate at level 1, as
  // does a room that has no machine.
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

// The result has three states. Testing the optional itself asks whether the event has a record,
// not whether the alternative balance was assigned, so callers must look at the value too.
std::optional<bool> PlayerStanding::WasAssignedAltBalanceKey(std::string_view eventKey) const {
  const auto& event = EventManager::FindEventState(eventKey);
  return event ? std::optional(event->WasAssignedAltBalanceKeyAtStart) : std::nullopt;
}

// A board whose rewards are already collected gives nullopt, just as no board does.
std::optional<int> PlayerStanding::UncollectedLeaderboardRank() const {
  const auto& board = EventLeaderboardManager::ActiveEventLeaderboardState();
  return board && board->HasUncollectedRewards() ? std::optional(board->PlayerRank()) : std::nullopt;
}

}  // namespace Tovra
