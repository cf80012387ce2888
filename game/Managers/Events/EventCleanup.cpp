/*
 * Clears the saved game of events that are over, along with the places, lessons, items and
 * leaderboards that belong to them. CleanupEventStateData decides what has to go and hands each
 * event or orphaned place to RemoveEventState, which erases all that is kept under that id. The
 * event in which the player stands is passed over, so a cleanup has to follow once he has left.
 * ResetAllEvents removes events whether they are over or not, and if he is at one it first sends
 * him home and lets ResetOnceHome start it again.
 */
#include <algorithm>
#include <chrono>

#include "engine/Routines/Waits.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Tournament/TournamentEventState.h"

// What events leave behind in the saved game.
namespace Tovra {
namespace {

// Judges by age alone, for an event whose setting is gone and can no longer tell its end. A key
// containing "3day" counts as over 17 days after the start, any other after 18.
bool IsLongGone(const EventState& event) {
  const int days = event.Key.find("3day") == std::string::npos ? 18 : 17;
  return TimeManager::SpanSince(event.StartedTimestamp) >= std::chrono::days(days);
}

// With a setting, uncollected rewards keep an ended event alive, so that cleaning up does not take
// the prizes away.
bool IsOver(const EventState& event) {
  return event.eventSetting() ? event.HasEventEnded() && !event.HasUncollectedRewards() : IsLongGone(event);
}

// Of an event with several trophies the best remains.
void KeepBestTrophies(std::vector<Engine::Ptr<EventCompletedState>>& events) {
  const auto order = [](const auto& event) { return EventTrophyType::GetOrder(event->RewardType); };
  // Empty entries go first, since the loop below reads the key of each one.
  std::erase(events, nullptr);
  std::vector<Engine::Ptr<EventCompletedState>> best;
  for (const auto& event : events) {
    const auto known = std::ranges::find(best, event->Key, [](const auto& other) { return other->Key; });
    // The first trophy of a key fixes its place in the list, and a later one replaces it there if
    // its order is higher. Orders 1, 3, 2 for one key leave the 3, and of two equal ones the
    // earlier stays.
    if (known == best.end())
      best.push_back(event);
    else if (order(event) > order(*known))
      *known = event;
  }
  events = std::move(best);
}

}  // namespace

void EventManager::RemoveEventState(std::string_view eventId) {
  // It may be a text of what is removed.
  const std::string id(eventId);
  // A saved game must be loaded, because the state is not checked here.
  GameState& state = *GameStateManager::State();
  state.Challenges->AllEventState.Erase(id);
  state.Business->AllCountriesState.Erase(id);
  state.Business->AllGrowLocationsState.Erase(id);
  auto& lessons = state.Guidance->LessonAttempts;
  for (const auto& [lesson, attempts] : lessons) {
    // The slash is part of the match: for the id "fair" the lesson "fair/1" matches, and "fair2/1"
    // does not.
    if (lesson.starts_with(id + '/')) lessons.Erase(lesson);
  }

  // What is left of it lies in the main game, wherever the player stands.
  const auto remove = [&](const std::string& key) { state.Business->InventoryState.Erase(key); };
  for (const auto& boost : GameSettingsManager::Settings().ConsumableBoosts) {
    if (boost->LocationLimited == id) remove(boost->Key);
  }
  const auto& event = FindEventSetting(id);
  // The balance file names the event's cards and chests. Without it, or without the setting, those
  // items stay in the inventory.
  if (const auto balance = event ? event->BalanceSettings() : nullptr) {
    remove(balance->TutorialBoostDropId);
    for (const auto& strain : balance->CardEventStrains) remove(strain->StrainCardItemKey());
    for (const auto& manager : balance->EventAssignedManagers) remove(manager->ManagerCardInventoryKey());
    for (const auto& chest : balance->StoreEventChests) remove(chest->Key);
  }
  RateMarks::EverythingChanged();
}

// The order matters: events go first, then places whose event has no state, then leaderboards, so
// that the later steps also find what the earlier ones have orphaned.
void EventManager::CleanupEventStateData() {
  const auto& state = GameStateManager::State();
  // Without any event the document is not the whole one.
  if (!state || GameSettingsManager::Settings().Events.empty()) return;
  KeepBestTrophies(state->Challenges->AllEventCompletedState);
  const auto removeUnlessHere = [&](const std::string& id) {
    // He is taken home first.
    if (id != state->CurrentLocationId) RemoveEventState(id);
  };
  for (const auto& event : AllEventsWithState()) {
    const bool isOver = IsOver(*event);
    // A missing setting is logged even for a young event, whose state is then kept until its age
    // passes the limit.
    if (!event->eventSetting()) {
      Quelmar::Dev::LogError("EventManager::Failed to find setting for event: " + event->Key);
      if (isOver)
        Quelmar::Dev::LogError("EventManager::Event appears to be over: " + event->Key + ", removing state");
    }
    if (isOver) removeUnlessHere(event->Key);
  }
  // The ids are gathered before anything is erased, since RemoveEventState changes the same map
  // that this loop walks.
  std::vector<std::string> orphans;
  for (const auto& [id, location] : state->Business->AllGrowLocationsState) {
    if (IsEventId(id) && !FindEventState(id)) orphans.push_back(id);
  }
  std::ranges::for_each(orphans, removeUnlessHere);
  std::vector<std::string> boards;
  for (const auto& [id, board] : state->Challenges->AllTournamentState) {
    if (board && !board->IsLeaderboardEvent()) continue;
    // The event's id is what stands before the first "__", so "fair__b" belongs to "fair". An id
    // without it is taken whole.
    if (!FindEventState(id.substr(0, id.find("__")))) boards.push_back(id);
  }
  for (const std::string& id : boards) state->Challenges->AllTournamentState.Erase(id);
}

// At an event this only asks for the trip home, and nothing has been erased yet when it returns.
void EventManager::ResetAllEvents() {
  if (!GameStateManager::State()) return;
  if (IsCurrentLocationEvent()) {
    if (const auto travels = TravelManager::Instance()) travels->TravelTo(FirstLocationId, false);
    return void(StartRoutine(ResetOnceHome()));
  }
  for (const auto& event : AllEventsWithState()) RemoveEventState(event->Key);
  GameStateManager::State()->Challenges->AllEventCompletedState.clear();
  // Places and leaderboards without an event.
  CleanupEventStateData();
}

Engine::Routine<> EventManager::ResetOnceHome() {
  // A trip may fail. What the player does at the event then is not erased hours later.
  co_await Engine::Until([] {
    const auto travels = TravelManager::Instance();
    return !IsCurrentLocationEvent() || !travels || !travels->IsTraveling();
  });
  // If the trip ended with the player still at an event, the reset is dropped. Otherwise
  // ResetAllEvents now takes its direct way, as he no longer stands in one.
  if (!IsCurrentLocationEvent()) ResetAllEvents();
}

}  // namespace Tovra
