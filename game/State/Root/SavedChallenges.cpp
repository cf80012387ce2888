/*
 * Finds and creates the records of live events, tournaments and completed events, and keeps the
 * daily reward index within its range. The plain Find methods leave the save as it is, while the
 * FindOrCreate ones add a record where the id has none. Failure comes back as an empty Ptr, so
 * callers have to test the result before they use it.
 */
#include "game/State/Root/SavedChallenges.h"

#include <algorithm>

#include "game/Core/RateMarks.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {

const Engine::Ptr<EventState>& SavedChallenges::FindEventState(std::string_view eventId) const {
  return FindRecord(AllEventState, eventId);
}

const Engine::Ptr<EventState>& SavedChallenges::FindOrCreateEventState(std::string_view eventId) {
  // Without this check an empty id would become a key in the save. The method returns a reference,
  // so even a failure needs an object that outlives the call, which NoRecord is.
  if (eventId.empty()) {
    Quelmar::Dev::LogError("NullOrEmpty EventId given to GameState::FindOrCreateEventState");
    return NoRecord<EventState>;
  }
  // A known event leaves here, so that the rates are marked as changed only when a new one joins
  // the map.
  if (const auto& event = FindEventState(eventId)) return event;
  const auto& event = FindOrCreateRecord(AllEventState, eventId);
  RateMarks::EverythingChanged();
  return event;
}

const Engine::Ptr<TournamentEventState>& SavedChallenges::RunningTournament() const {
  for (const auto& [key, tournament] : AllTournamentState) {
    // The test for null comes first, as the map may hold empty entries. The first tournament in
    // the map's order that passes every test wins.
    if (tournament && !tournament->IsLeaderboardEvent() && tournament->HasJoinedTournament() &&
        !tournament->HasCollectedRewards && tournament->IsLive())
      return tournament;
  }
  return NoRecord<TournamentEventState>;
}

const Engine::Ptr<TournamentEventState>& SavedChallenges::FindOrCreateTournamentState(
    std::string_view tournamentId) {
  if (!tournamentId.empty()) return FindOrCreateRecord(AllTournamentState, tournamentId);
  Quelmar::Dev::LogError("NullOrEmpty TournamentId given to GameState::FindOrCreateTournamentState");
  return NoRecord<TournamentEventState>;
}

// The completed events are a list and not a map, so the id is compared with the Key inside the
// records.
Engine::Ptr<EventCompletedState> SavedChallenges::FindEventCompletedState(std::string_view eventId) const {
  return FirstRecord(AllEventCompletedState,
                     [eventId](const EventCompletedState& event) { return event.Key == eventId; });
}

Engine::Ptr<EventCompletedState> SavedChallenges::FindOrCreateEventCompletedState(
    std::string_view eventId, std::string_view rewardKey) {
  if (auto event = FindEventCompletedState(eventId)) return event;
  // Only a record that was really created is appended, so no null enters the list here. The caller
  // gets its own Ptr and not a reference into the vector, which would dangle once the vector
  // grows.
  if (auto event = EventCompletedState::CreateForEventId(eventId, rewardKey))
    return AllEventCompletedState.emplace_back(event);
  Quelmar::Dev::LogError("Failed to create event completed state for " + std::string(eventId));
  return {};
}

int SavedChallenges::GetDailyRewardIndex() {
  constexpr int UsualLastDay = 28;
  const auto& rewards = GameSettingsManager::Settings().DailyRewards;
  // Starting at 0 lets the highest configured Day win; without settings the range is 1 to 28. With
  // days 1, 2 and 7 a stored 8 becomes 1, while 5 stays, since only the range is checked.
  int lastDay = rewards.empty() ? UsualLastDay : 0;
  for (const auto& reward : rewards) lastDay = std::max(lastDay, reward->Day);
  if (DailyRewardCollectIndex < 1 || DailyRewardCollectIndex > lastDay) DailyRewardCollectIndex = 1;
  return DailyRewardCollectIndex;
}

}  // namespace Tovra
