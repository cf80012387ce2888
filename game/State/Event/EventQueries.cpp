/*
 * Finds the events that matter to the player by running conditions over the saved event records or
 * the configured events. Records tell what the player did, such as joining or collecting; settings
 * tell when an event runs and what it offers, and several answers need both. The starter event
 * comes before the rest: until the player is through with it, no coming event is announced.
 */
#include "game/State/Event/EventQueries.h"

#include <algorithm>
#include <iterator>

#include "game/Core/PlayedGame.h"
#include "game/Core/TrustedClock.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlayerStanding.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

// One that the configuration has dropped comes last, so that it does not stand in another's way.
template <class Condition>
const Engine::Ptr<EventState>& FirstSavedEvent(Condition condition) {
  // Holds the first match without a setting while the search goes on for a configured one, and is
  // used only if none turns up.
  const Engine::Ptr<EventState>* dropped = nullptr;
  if (const auto& state = PlayedGame::State()) {
    for (const auto& [key, event] : state->Challenges->AllEventState) {
      if (!event || !condition(*event)) continue;
      if (event->eventSetting()) return event;
      if (!dropped) dropped = &event;
    }
  }
  return dropped ? *dropped : NoRecord<EventState>;
}

template <class Condition>
std::vector<Engine::Ptr<EventSetting>> ConfiguredEvents(Condition condition) {
  std::vector<Engine::Ptr<EventSetting>> events;
  std::ranges::copy_if(EventLookups::Events(), std::back_inserter(events), condition);
  return events;
}

// The date was ahead when the player joined it, or is behind now. It waits until it is right, unless he
// stands there, and bars no other.
bool IsOfAnotherDate(const EventState& event) {
  const std::int64_t now = TrustedClock::Time();
  const auto& setting = event.eventSetting();
  // It takes a recorded start that still lies ahead and a configured event that has not begun. The
  // game can be read unchecked, as this runs only on records of a loaded one.
  return event.StartedTimestamp > now && setting && !setting->HasEventStarted(now) &&
         event.Key != PlayedGame::State()->CurrentLocationId;
}

// Also who is not offered it, or has let its days pass: nobody may wait for it for ever.
bool IsThroughWithStarterEvent() {
  const auto& state = PlayedGame::State();
  // One return for two cases: without a game the answer is false, with a completed starter event
  // true.
  if (!state || state->Challenges->HasCompletedStarterEvent) return state != nullptr;
  if (!EventQueries::IsPlayerEligibleForStarterEvent()) return true;
  const std::string& key = GameSettingsManager::Defaults().StarterEventId;
  const auto& record = EventQueries::FindEventState(key);
  // Eligibility, checked above, already requires the event's setting, so it can be used here
  // without a check. For a player who has joined, the end of the event is not enough.
  return state->Challenges->StarterEventStartTime > 0 && !(record && record->HasJoinedEvent()) &&
         EventQueries::FindEventSetting(key)->HasEventEnded();
}

}  // namespace

bool EventQueries::IsCurrentLocationEvent() {
  return PlayedGame::State() && IsEventId(PlayedGame::State()->CurrentLocationId);
}

const Engine::Ptr<EventSetting>& EventQueries::CurrentLocationEventSetting() {
  return EventLookups::CurrentLocationEventSetting();
}

const Engine::Ptr<EventState>& EventQueries::CurrentLocationEventState() {
  if (!IsCurrentLocationEvent()) return NoRecord<EventState>;
  // Asking from inside an event can add a record to the saved game, so a loop over AllEventState
  // should not call this.
  return PlayedGame::State()->Challenges->FindOrCreateEventState(PlayedGame::State()->CurrentLocationId);
}

const Engine::Ptr<EventSetting>& EventQueries::FindEventSetting(std::string_view key) {
  return EventLookups::FindEvent(key);
}

const Engine::Ptr<EventState>& EventQueries::FindEventState(std::string_view key) {
  return PlayedGame::State() ? PlayedGame::State()->Challenges->FindEventState(key) : NoRecord<EventState>;
}

const Engine::Ptr<EventState>& EventQueries::ActivePlayerEvent() {
  return FirstSavedEvent([](const EventState& event) {
    return event.HasJoinedEvent() && !event.HasCollectedRewards && !IsOfAnotherDate(event);
  });
}

const Engine::Ptr<EventState>& EventQueries::LivePlayerEvent() {
  return FirstSavedEvent([now = TrustedClock::Time()](const EventState& event) {
    // Goes by the record's own times, with both ends excluded, and does not ask whether the player
    // joined.
    return event.StartedTimestamp < now && now < event.EndTimestamp() && !event.HasCollectedRewards;
  });
}

const Engine::Ptr<EventState>& EventQueries::EventForGears() {
  const auto& event = ActivePlayerEvent();
  const bool takesThem =
      event && KindAt(event->Key).MakesConcentrates && !event->eventSetting()->HasEventEnded();
  return takesThem ? event : NoRecord<EventState>;
}

const Engine::Ptr<EventState>& EventQueries::EventWithUncollectedRewards() {
  return FirstSavedEvent([](const EventState& event) { return event.HasUncollectedRewards(); });
}

const Engine::Ptr<EventSetting>& EventQueries::LiveOrActiveEventSetting() {
  return EventLookups::LiveOrActiveEventSetting();
}

const Engine::Ptr<EventSetting>& EventQueries::FirstOpenEvent() {
  const bool awaitsStarter = !IsThroughWithStarterEvent();
  return FirstRecord(EventLookups::Events(), [&, now = TrustedClock::Time()](const EventSetting& event) {
    // Awaiting the starter event is enough for it to be open, whatever its dates. The player's
    // record is looked up only for events that neither of these two tests has let through.
    if ((awaitsStarter && event.IsStarterEvent()) || event.TimeRemaining(now) > 0) return true;
    const auto& record = FindEventState(event.Key);
    return event.IsEventLive(now) && !(record && record->HasJoinedEvent());
  });
}

const Engine::Ptr<EventSetting>& EventQueries::NextAvailableEvent() {
  if (!IsThroughWithStarterEvent()) return NoRecord<EventSetting>;
  return FirstRecord(EventLookups::Events(), [now = TrustedClock::Time()](const EventSetting& event) {
    // With a limit of 3600 seconds, an event 3000 seconds away is announced and one 4000 away is
    // not. The first in configuration order wins, not the soonest.
    return !event.HasEventStarted(now) && event.DurationSeconds() >= 1 &&
           event.StartTimestamp() - now <= GameSettingsManager::Defaults().EventComingSoonLimit;
  });
}

std::vector<Engine::Ptr<EventState>> EventQueries::AllEventsWithState() {
  std::vector<Engine::Ptr<EventState>> events;
  if (!PlayedGame::State()) return events;
  for (const auto& [key, event] : PlayedGame::State()->Challenges->AllEventState) {
    if (event) events.push_back(event);
  }
  return events;
}

std::vector<Engine::Ptr<EventSetting>> EventQueries::LifetimeEvents() {
  if (!PlayedGame::State()) return {};
  return ConfiguredEvents([now = TrustedClock::Time()](const auto& event) {
    // An event that began at the very second of installing counts, one that begins this second
    // does not yet.
    return PlayedGame::State()->Account->InstallTimestamp <= event->StartTimestamp() &&
           event->StartTimestamp() < now;
  });
}

std::vector<Engine::Ptr<EventSetting>> EventQueries::CurrentAndFutureEvents() {
  return ConfiguredEvents(
      [now = TrustedClock::Time()](const auto& event) { return event->EndTimestamp() >= now; });
}

std::string EventQueries::LeaderboardIdOf(const EventSetting& event) {
  // Key e1 with balance key b gives e1__b, which keeps the two groups apart.
  return event.UsesAltBalanceKey() ? event.Key + "__" + event.BalanceKey() : event.Key;
}

Engine::Ptr<TournamentEventState> EventQueries::ActiveEventLeaderboardState() {
  const auto& event = ActivePlayerEvent();
  // A record whose event has left the configuration has no setting to name its board.
  if (!event || !event->eventSetting()) return {};
  const auto& board = FindRecord(PlayedGame::State()->Challenges->AllTournamentState,
                                 LeaderboardIdOf(*event->eventSetting()));
  return board && board->HasJoinedTournament() && !board->HasCollectedRewards ? board : nullptr;
}

bool EventQueries::IsPlayerEligibleForStarterEvent() {
  // Where no such test is held, everybody is.
  constexpr std::string_view Test = "starter_event";
  return FindEventSetting(GameSettingsManager::Defaults().StarterEventId) &&
         (!FeatureLookups::FindTestGroup(Test) || TestGroupQueries::IsInGroup(Test));
}

std::string EventQueries::GetPlayerRewardTier(std::string_view eventId) {
  const auto& record = FindEventState(eventId);
  // An assigned tier wins over the calculation below, so later progress does not move the player.
  if (record && !record->AssignedRewardTier.empty()) return record->AssignedRewardTier;

  const auto& event = FindEventSetting(eventId);
  if (!event || !event->BalanceSettings() || event->BalanceSettings()->EventRewardSettings.empty()) {
    Quelmar::Dev::LogError("Failed to find any event rewards, assigning reward tier 1");
    return "1";
  }
  const auto& highest =
      GameSettingsManager::FindLocation(PlayerStanding::Current().HighestUnlockedLocation());
  const int order = highest ? highest->Order : 0;
  // Takes the first row that reaches far enough: with LocationMax 3, 6 and 10, order 5 gets the
  // row of 6, and order 12 finds none and falls back to tier 1. The rows must therefore ascend.
  const auto& row =
      FirstRecord(event->BalanceSettings()->EventRewardSettings,
                  [order](const EventRewardSetting& reward) { return reward.LocationMax >= order; });
  return row ? row->RewardTier : "1";
}

// Only the one live or active event is asked, so a strain found just in another card event gives
// false. StrainState picks its loot key by this.
bool EventQueries::IsLiveCardEventStrain(std::string_view strainKey) {
  const auto& event = LiveOrActiveEventSetting();
  return event && event->Kind().IsCardBased &&
         GameSettingsManager::FindCardEventStrain(strainKey, event->Key);
}

bool EventQueries::IsLiveCardEventManager(std::string_view managerKey) {
  const auto& event = LiveOrActiveEventSetting();
  return event && event->Kind().IsCardBased &&
         GameSettingsManager::FindCardEventManager(managerKey, event->Key);
}

}  // namespace Tovra
