/*
 * Moves an event in time by its start alone, and lets the player join it. For a starter event the
 * start is also written to the saved challenges, so that both places agree.
 */
#include "bench/samples/JoinedEvent.h"

#include <stdexcept>
#include <string>

#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Bench {

using namespace Tovra;

EventState& JoinEvent(std::string_view eventId, std::int64_t secondsAgo) {
  const auto& event = EventManager::FindEventSetting(eventId);
  if (!event || !event->BalanceSettings())
    throw std::invalid_argument("there is no event " + std::string(eventId));
  // The start comes before StartEvent, which thus meets an event already under way.
  event->SetStartTimestamp(TimeManager::Time() - secondsAgo);
  if (event->IsStarterEvent())
    GameStateManager::State()->Challenges->StarterEventStartTime = event->ConfiguredStart();
  EventManager::StartEvent(eventId, event->EventType(), false);
  return *EventManager::FindEventState(eventId);
}

void EndEvent(std::string_view eventId) {
  const auto& event = EventManager::FindEventSetting(eventId);
  // One second past the end: at time 10000, an event of 3600 seconds gets the start 6399 and was
  // over at 9999.
  const std::int64_t start = TimeManager::Time() - event->DurationSeconds() - 1;
  event->SetStartTimestamp(start);
  if (event->IsStarterEvent()) GameStateManager::State()->Challenges->StarterEventStartTime = start;
}

}  // namespace Bench
