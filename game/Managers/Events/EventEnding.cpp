#include <utility>

#include "engine/Core/Clock.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/TravelManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/LocationIds.h"

// The player's ways into an event and out of it.
namespace Tovra {
namespace {

// A longer frame was spent asleep.
constexpr double LongestPlayedFrame = 5;
constexpr double SecondsBetweenTrips = 5;

void ShowFor(std::string_view screen, std::string_view eventId) {
  Presentation::Current().ShowScreen(screen, eventId, "event_button");
}

}  // namespace

void EventManager::InitiateEventJoinFlow() {
  if (IsCurrentLocationEvent())
    return ShowFor("PopupEventRewards", GameStateManager::State()->CurrentLocationId);
  if (const auto& ended = EventWithUncollectedRewards()) return ShowFor("PopupEventVaultEnd", ended->Key);
  if (const auto& joined = ActivePlayerEvent()) return ResumeEvent(*joined);
  if (const auto& event = FirstOpenEvent() ? FirstOpenEvent() : NextAvailableEvent())
    ShowFor("PopupEventBegin", event->Key);
}

void EventManager::ShowEventEndFor(const EventState& event) {
  if (_endedEvent.empty() && !event.HasCollectedRewards) _endedEvent = event.Key;
}

void EventManager::Step() {
  const auto& state = GameStateManager::State();
  if (!state) return;
  if (IsCurrentLocationEvent()) {
    EventState& event = *CurrentLocationEventState();
    const double seconds = Engine::Clock::Current().RealFrameSeconds();
    if (seconds <= LongestPlayedFrame) event.GameTimeSpentInEvent += static_cast<float>(seconds);
    if (event.HasEventEnded()) ShowEventEndFor(event);
  }
  if (_endedEvent.empty()) return;
  if (IsCurrentLocationEvent()) return ReturnToMainland();
  if (Presentation::Current().MayGivePendingReward() == Presentation::Leave::Later) return;
  const std::string ended = std::exchange(_endedEvent, {});
  if (const auto& event = FindEventState(ended);
      event && event->eventSetting() && event->HasUncollectedRewards())
    Presentation::Current().ShowScreen("PopupEventVaultEnd", ended, "event_end");
}

void EventManager::ReturnToMainland() {
  const Service<TravelManager> travels;
  const double now = Engine::Clock::Current().RealTime();
  // One that fails, as without a connection, is tried again.
  if (!travels || travels->IsTraveling() || now < _nextTrip) return;
  if (Presentation::Current().MayGivePendingReward() == Presentation::Leave::Later) return;
  _nextTrip = now + SecondsBetweenTrips;
  const std::string& previous = GameStateManager::State()->PreviousLocationId;
  Presentation::Current().HideAllPopups();
  travels->TravelTo(previous.empty() || IsEventId(previous) ? FirstLocationId : std::string_view(previous),
                    false);
}

}  // namespace Tovra
