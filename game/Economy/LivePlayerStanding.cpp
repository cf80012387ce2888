/*
 * Answers questions about the player from the running game, through the object that
 * PlayerStanding::Live points to. Each answer looks up the current state again and stores nothing,
 * so it follows a change of game. Where a record is missing, the answer is an empty view, false or
 * no value. Text is returned as views, so a caller that keeps it should copy it.
 */
#include "game/Economy/LivePlayerStanding.h"

#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

const GameState* Game() { return PlayedGame::State().Get(); }

const GrowLocationState* FindLocationState(std::string_view id) {
  return Game() ? Game()->FindLocationState(id).Get() : nullptr;
}

// The flag exists for its initializer, which sets Live during static initialization. Static
// initializers in other sources cannot count on Live, as their order is not fixed. The object is a
// function static and so outlives the lambda.
const bool IsInPlace = [] {
  static LivePlayerStanding live;
  PlayerStanding::Live = &live;
  return true;
}();

}  // namespace

std::string_view LivePlayerStanding::PlayerId() const {
  return Game() ? Game()->Account->mStoredPlayerId : std::string_view();
}

bool LivePlayerStanding::IsInGroup(std::string_view testGroupId) const {
  return TestGroupQueries::IsInGroup(testGroupId);
}

std::string_view LivePlayerStanding::CurrentLocationId() const {
  return Game() ? Game()->CurrentLocationId : std::string_view();
}

std::string_view LivePlayerStanding::CurrentCountryId() const {
  const std::string_view locationId = CurrentLocationId();
  // An event has no country, so its own id stands in for one. This must come before the lookup
  // among ordinary locations.
  if (EventLookups::IsEventId(locationId)) return locationId;
  const auto& location = PlaceLookups::FindLocation(locationId);
  return location ? location->CountryId : std::string_view();
}

std::string_view LivePlayerStanding::HighestUnlockedLocation() const {
  const auto& highest = PlaceLookups::FindLocation(EconomyQueries::HighestUnlockedLocation());
  // The id is taken from the setting, so the view does not depend on the text that the query
  // returned.
  return highest ? highest->LocationId : std::string_view();
}

std::optional<LivePlayerStanding::LocationProgress> LivePlayerStanding::FindLocation(
    std::string_view id) const {
  const GrowLocationState* location = FindLocationState(id);
  if (!location) return {};
  // The values must follow the order of the fields in LocationProgress.
  return LocationProgress{location->PrestigeCount, location->ExpansionsAdded, location->GrowRoomCount()};
}

bool LivePlayerStanding::IsCountryConfigEnabled(std::string_view id) const {
  const CountryState* country = Game() ? Game()->FindCountryState(id).Get() : nullptr;
  return country && country->IsCountryConfigEnabled();
}

// Looks only in the current location, and gives nothing if that has no grow room, even for a room
// with a setting.
std::optional<LivePlayerStanding::RoomConcentrate> LivePlayerStanding::FindConcentrate(
    std::string_view roomId) const {
  const GrowLocationState* location = FindLocationState(CurrentLocationId());
  if (!location || !location->GrowRoom) return {};
  const PlotGroupState* room = location->GrowRoom->FindPlotGroup(roomId).Get();
  if (const ConcentrateState* machine = room ? room->concentrateState.Get() : nullptr;
      machine && !machine->EventId.empty()) {
    return RoomConcentrate{machine->AssignedType, machine->ConcentrateLevel};
  }
  const auto& setting = PlaceLookups::FindPlotGroup(roomId);
  if (!setting) return {};
  return RoomConcentrate{setting->AssignedConcentrateType, 1};
}

std::string_view LivePlayerStanding::ActiveEventKey() const {
  const auto& event = EventQueries::ActivePlayerEvent();
  return event ? event->Key : std::string_view();
}

std::optional<bool> LivePlayerStanding::WasAssignedAltBalanceKey(std::string_view eventKey) const {
  const auto& event = EventQueries::FindEventState(eventKey);
  // No value means that the event has no state, which differs from false, where it started without
  // the alternative key.
  return event ? std::optional(event->WasAssignedAltBalanceKeyAtStart) : std::nullopt;
}

std::optional<int> LivePlayerStanding::UncollectedLeaderboardRank() const {
  const auto& board = EventQueries::ActiveEventLeaderboardState();
  // Once the rewards are collected there is no rank to give, even if the board is still there.
  return board && board->HasUncollectedRewards() ? std::optional(board->PlayerRank()) : std::nullopt;
}

}  // namespace Tovra
