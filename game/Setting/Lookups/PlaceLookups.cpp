/*
 * Finds countries, locations, rooms and tables, and works out which rooms the player has or may
 * open. Keys are looked up in the main configuration and in the live event, with a second try for
 * variants, whose keys carry "::" and a suffix. The methods for the current location combine two
 * sources: the location's ordered list of rooms, and the player's progress there, which gives the
 * position in that list. Positions count from 0 inside these helpers, while the room numbers seen
 * by callers count from 1.
 */
#include "game/Setting/Lookups/PlaceLookups.h"

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using namespace Sources;

namespace {

// Empty for a key that names no variant.
std::string_view BaseKeyOf(std::string_view key) {
  // Cuts at the first mark: "12::a::b" gives "12". A key that begins with the mark gives an empty
  // base as well.
  const std::size_t mark = key.find("::");
  return mark == std::string_view::npos ? std::string_view() : key.substr(0, mark);
}

const LocationIndex* CurrentLocation() { return LocationAt(Player().CurrentLocationId()); }

RecordSpan<PlotGroupSetting> CurrentRooms() {
  const LocationIndex* location = CurrentLocation();
  // No location gives an empty list, so every position then fails the range check in
  // CurrentRoomAt.
  return location ? location->Rooms() : RecordSpan<PlotGroupSetting>();
}

PlayerStanding::LocationProgress CurrentProgress() {
  // A location without recorded progress is treated as one with default progress.
  return Player().FindLocation(Player().CurrentLocationId()).value_or(PlayerStanding::LocationProgress());
}

const Engine::Ptr<PlotGroupSetting>& CurrentRoomAt(std::int64_t position) {
  const RecordSpan<PlotGroupSetting> rooms = CurrentRooms();
  // The position comes from the player's progress and may lie past the last room, so it is checked
  // at both ends before the access.
  return position >= 0 && position < std::ssize(rooms) ? rooms[position] : NoRecord<PlotGroupSetting>;
}

int CountRoomsOpenAfter(int moreRenovations) {
  const auto& location = PlaceLookups::CurrentLocationSettings();
  // The saturating sum stays at the limit of the type, where a plain one could overflow on a very
  // high count.
  return location ? location->CountPlotGroupsOpenAfter(
                        SafeConvert::SaturatingAdd(CurrentProgress().PrestigeCount, moreRenovations))
                  : 0;
}

const EventLocationIndex* LiveLocation() { return LocationOf(EventLookups::LiveOrActiveEventSetting()); }

}  // namespace

const Engine::Ptr<LocationGameSettings>& PlaceLookups::CurrentLocationSettings() {
  return FindLocation(Player().CurrentLocationId());
}

const Engine::Ptr<LocationGameSettings>& PlaceLookups::FindLocation(std::string_view key) {
  const LocationIndex* location = LocationAt(key);
  return location ? location->Location() : NoRecord<LocationGameSettings>;
}

Engine::Ptr<CountrySetting> PlaceLookups::FindCountry(std::string_view key) {
  if (key.empty()) {
    Quelmar::Dev::LogError("NullOrEmpty CountryId given to GameSettingsManager::FindCountry");
    return {};
  }
  // An event's id also works as a country key, and the event then supplies its own country record.
  if (const auto& event = EventAt(key)) return event->countrySetting();
  return Main().Countries.Find(key);
}

const Engine::Ptr<PlotSetting>& PlaceLookups::FindPlot(std::string_view key, bool fallbackToNoSuffix) {
  // An event's tables are all named "l", its id, "p" and a number, which spares every other key the search.
  if (key.starts_with('l') && EventLookups::IsEventId(key.substr(1))) {
    // Only the live event is searched; a miss goes on to the main game's tables.
    if (const auto& plot = FindIn(LiveLocation(), &EventLocationIndex::Plots, key)) return plot;
  }
  const auto& plot = Main().Plots.Find(key);
  if (plot || !fallbackToNoSuffix) return plot;
  const std::string_view baseKey = BaseKeyOf(key);
  // Passing false ends the recursion after one step. If "A::x" is missing, "A" is tried with the
  // same order of sources, and if that fails too the result is empty.
  return baseKey.empty() ? plot : FindPlot(baseKey, false);
}

const Engine::Ptr<PlotGroupSetting>& PlaceLookups::FindPlotGroup(std::string_view plotGroupId,
                                                                 bool fallbackToNoSuffix) {
  // Main game rooms go first, so the live event is consulted only for an id that the main game
  // lacks.
  if (const auto& room = Main().PlotGroups.Find(plotGroupId)) return room;
  const auto& room = FindIn(LiveLocation(), &EventLocationIndex::PlotGroups, plotGroupId);
  if (room || !fallbackToNoSuffix) return room;
  const std::string_view baseId = BaseKeyOf(plotGroupId);
  return baseId.empty() ? room : FindPlotGroup(baseId, false);
}

const Engine::Ptr<PlotGroupSetting>& PlaceLookups::FindPlotGroupForPlot(std::string_view plotKey) {
  const auto& plot = FindPlot(plotKey);
  // Three things can fail on the way: the table, its location, and a room that holds the table's
  // index. All three end in the same log entry below.
  if (const LocationIndex* location = plot ? LocationAt(plot->LocationId) : nullptr) {
    if (const auto& room = location->RoomOfTable(plot->Index)) return room;
  }
  Quelmar::Dev::LogError("FindPlotGroupForPlot::Failed to find plot group settings by key: " +
                         std::string(plotKey));
  return NoRecord<PlotGroupSetting>;
}

const Engine::Ptr<PlotGroupSetting>& PlaceLookups::CurrentPlotGroupSetting() {
  // The number of expansions serves directly as the position: with none added the first room is
  // current, with two added the third.
  return CurrentRoomAt(CurrentProgress().ExpansionsAdded);
}

const Engine::Ptr<PlotGroupSetting>& PlaceLookups::NextPlotGroupSetting() {
  // Adding in 64 bits keeps a count at the top of the int range from overflowing before the range
  // check. After the last room the result is empty.
  return CurrentRoomAt(std::int64_t{1} + CurrentProgress().ExpansionsAdded);
}

int PlaceLookups::GetMaxAvailableRooms() { return CountRoomsOpenAfter(0); }

// Counts as if the player had renovated once more, without changing the progress.
int PlaceLookups::GetNextPrestigeMaxAvailableRooms() { return CountRoomsOpenAfter(1); }

int PlaceLookups::FindPlotGroupRoomNumber(std::string_view plotGroupId) {
  const LocationIndex* location = CurrentLocation();
  return location ? location->RoomNumber(plotGroupId) : 0;
}

const Engine::Ptr<PlotGroupSetting>& PlaceLookups::FindPlotGroupByRoomNumber(int index) {
  // Room 1 is position 0. A number past the last room gives an empty record without a log entry;
  // only numbers below 1 are reported.
  if (index >= 1) return CurrentRoomAt(index - 1);
  Quelmar::Dev::LogError("Invalid index " + std::to_string(index) +
                         " specified for FindPlotGroupByIndex, must be > 0");
  return NoRecord<PlotGroupSetting>;
}

}  // namespace Tovra
