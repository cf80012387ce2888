/*
 * Keeps the player's current location and finds or creates the records of countries, grow
 * locations and concentrate machines. The Find methods leave the saved state alone, the
 * FindOrCreate ones add what is missing. CurrentCountryId derives the country from the location
 * and moves the player to the first location when the current one has no settings, so asking for
 * the current country can change the state.
 */
#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "game/Core/RateMarks.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {

void GameState::SetCurrentLocationId(std::string_view locationId) {
  // Nobody goes back there, so whoever has left it is past the beginning.
  if (locationId != TutorialLocationId) Guidance->HasCompletedTutorial = true;
  // Staying in place leaves the rates unmarked, but the tutorial flag above is set even then.
  if (CurrentLocationId == locationId) return;
  CurrentLocationId = locationId;
  RateMarks::EverythingChanged();
}

const std::string& GameState::CurrentCountryId() {
  // The result is a reference, so the empty answer needs a string that outlives the call.
  static const std::string none;
  // An event's id serves as its country id too, which gives the event a country record under its
  // own id.
  if (GameSettingsManager::IsEventId(CurrentLocationId)) return CurrentLocationId;
  if (const auto& location = GameSettingsManager::FindLocation(CurrentLocationId)) return location->CountryId;

  Quelmar::Dev::LogError("FAILED to find location settings for id: " + CurrentLocationId +
                         ", switching to SF");
  // Has to follow the log message, which names the id that is overwritten here.
  SetCurrentLocationId(FirstLocationId);
  const auto& first = GameSettingsManager::FindLocation(FirstLocationId);
  return first ? first->CountryId : none;
}

const Engine::Ptr<CountryState>& GameState::CurrentCountryState() {
  return FindOrCreateCountryState(CurrentCountryId());
}

const Engine::Ptr<GrowLocationState>& GameState::CurrentLocationState() {
  return FindOrCreateLocationState(CurrentLocationId);
}

const Engine::Ptr<CountryState>& GameState::FindCountryState(std::string_view countryId) const {
  return countryId.empty() ? NoRecord<CountryState> : FindRecord(Business->AllCountriesState, countryId);
}

const Engine::Ptr<CountryState>& GameState::FindOrCreateCountryState(std::string_view countryId) {
  if (countryId.empty()) {
    Quelmar::Dev::LogError("NullOrEmpty CountryId given to GameState::FindOrCreateCountryState");
    return NoRecord<CountryState>;
  }
  const auto& country = FindOrCreateRecord(Business->AllCountriesState, countryId);
  if (country->CountryId != countryId) country->CountryId = countryId;
  return country;
}

const Engine::Ptr<GrowLocationState>& GameState::FindLocationState(std::string_view id) const {
  return id.empty() ? NoRecord<GrowLocationState> : FindRecord(Business->AllGrowLocationsState, id);
}

const Engine::Ptr<GrowLocationState>& GameState::FindOrCreateLocationState(std::string_view id) {
  // An empty id leaves here with the empty record, before anything could be created under it. A
  // known location leaves here too, without its rates being marked.
  if (const auto& location = FindLocationState(id); location || id.empty()) return location;
  const auto& location = FindOrCreateRecord(Business->AllGrowLocationsState, id);
  // Rates may be left from an earlier record of that id.
  RateMarks::LocationChanged(id);
  return location;
}

int GameState::GetHighestVisitedLocationId() const {
  // With no records at all the answer is 1.
  int highest = Business->AllGrowLocationsState.empty() ? 1 : 0;
  for (const auto& [id, location] : Business->AllGrowLocationsState) {
    // An unlocked location counts by its number, or as 0 if its id is not one; a locked or null
    // record counts as 1 whatever its id. With "1" and "4" unlocked and "7" locked the answer is
    // 4.
    highest =
        std::max(highest, location && location->IsUnlocked ? Engine::ParseNumber<int>(id).value_or(0) : 1);
  }
  return highest;
}

Engine::Ptr<ConcentrateState> GameState::FindOrCreateConcentrateState(std::string_view plotGroupId) {
  const auto& event = Challenges->FindEventState(CurrentLocationId);
  const Engine::Ptr<ConcentrateState> machine =
      event ? event->FindOrCreateConcentrateState(plotGroupId) : nullptr;
  // A filled EventId marks a machine that has been set up, so later calls return it here with its
  // level and production untouched. If the settings are not found below, EventId is still empty,
  // and a later call that gets the same machine tries again.
  if (!machine || !machine->EventId.empty()) return machine;

  const auto& location = GameSettingsManager::FindLocation(CurrentLocationId);
  if (!location) return {};
  const auto& row = FirstRecord(
      location->PlotGroups(), [=](const PlotGroupSetting& each) { return each.PlotGroupId == plotGroupId; });
  if (!row) {
    Quelmar::Dev::LogError("Couldnt find plot group index " + std::string(plotGroupId));
    return {};
  }
  machine->ConcentrateLevel = 1;
  machine->EventId = CurrentLocationId;
  machine->AssignedType = row->AssignedConcentrateType;
  machine->ProductionAmount = 0;
  RateMarks::LocationChanged(CurrentLocationId);
  return machine;
}

}  // namespace Tovra
