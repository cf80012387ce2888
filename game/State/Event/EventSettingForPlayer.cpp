/*
 * Answers the questions about an event's setting that depend on the player's save: when it starts,
 * whether it may be joined and which rewards apply. The join check and the message that explains
 * it read the same location record and count planted tables the same way, so a changed rule has to
 * be changed in both. The reward getters find the player's tier and pass it to the overloads that
 * take one.
 */
#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Never creates a record: null means no loaded game or no such location. The pointer is borrowed
// from the saved state.
const GrowLocationState* FindPlace(std::string_view locationId) {
  const auto& state = PlayedGame::State();
  const auto* location = state ? state->Business->AllGrowLocationsState.Find(locationId) : nullptr;
  return location ? location->Get() : nullptr;
}

// A plot counts as planted when it has a strain key.
int PlantedTables(const GrowLocationState& location) {
  return static_cast<int>(
      std::ranges::count_if(location.Plots, [](const auto& plot) { return !plot->StrainKey.empty(); }));
}

}  // namespace

std::int64_t EventSetting::StartTimestamp() const {
  // The starter event begins at a time kept in the player's save, not at one from the
  // configuration.
  if (gameState() && IsStarterEvent()) return gameState()->Challenges->StarterEventStartTime;
  return _startTimestampFromConfig;
}

bool EventSetting::MeetsJoinRequirementsAt(std::string_view locationId) const {
  // PrestigeCount starts at 0 while levels are counted from 1, so a required level of 3 is met by
  // a count of 2. Tables matter only before the first renovation.
  const GrowLocationState* location = FindPlace(locationId);
  return location && location->IsUnlocked && location->PrestigeCount + 1 >= EventRequiredRenoUnlocked &&
         (location->PrestigeCount > 0 || PlantedTables(*location) >= RequiredTableUnlocked());
}

std::string EventSetting::EventUnlockRequirementMessage() const {
  const std::string_view locationId = RequiredLocationId();
  const auto setting = GameSettingsManager::FindLocation(locationId);
  const std::string name = setting ? std::string(setting->Name) : "";
  const GrowLocationState* location = FindPlace(locationId);

  // The renovation level is asked for first; a missing location counts as level 1.
  if ((location ? location->PrestigeCount : 0) + 1 < EventRequiredRenoUnlocked) {
    return Strings::Format(
        Language::Lookup("event-req-reno", "Renovate {0} to Renovation level {1} to join this event!"),
        {name, std::to_string(EventRequiredRenoUnlocked)});
  }
  const bool isUnlocked = location && location->IsUnlocked;
  // With 5 tables required and 2 planted it asks for 3 more; while the location is locked it asks
  // for all 5.
  const int tables = RequiredTableUnlocked() - (isUnlocked ? PlantedTables(*location) : 0);
  const std::string label =
      isUnlocked
          ? Language::Lookup("event-req-more-location", "Plant {0} more {1} in {2} to join this event!")
          : Language::Lookup("event-req-unlock-location", "Plant {0} {1} in {2} to join this event!");
  return Strings::Format(label, {std::to_string(tables),
                                 Language::LookupPlural("table", "tables", tables, "table", "tables"), name});
}

EventRewardSettings EventSetting::Rewards() const { return Rewards(EventQueries::GetPlayerRewardTier(Key)); }

EventRewardSettings EventSetting::PremiumRewards() const {
  return PremiumRewards(EventQueries::GetPlayerRewardTier(Key));
}

}  // namespace Tovra
