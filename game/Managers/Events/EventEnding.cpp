/*
 * Leads the player to the right event screen and brings him home when an event ends. Step drives
 * the ending: at an event it counts the time played, notes the key of an ended one in _endedEvent
 * and keeps asking for the trip home. Once he is elsewhere and the presentation allows it, ShowEnd
 * takes that key, and either shows the rewards or cleans up.
 */
#include <utility>

#include "engine/Core/Clock.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"

// The player's ways into an event and out of it.
namespace Tovra {
namespace {

// A longer frame was spent asleep.
constexpr double LongestPlayedFrame = 5;
// Counted from the last step that still saw him travelling: if that was at 100, the next trip may
// start at 105.
constexpr double SecondsBetweenTrips = 5;

void ShowFor(std::string_view screen, std::string_view eventId) {
  Presentation::Current().ShowScreen(screen, eventId, "event_button");
}

}  // namespace

// The cases run from nearest to farthest: at an event its goals are shown, a joined one is
// travelled to, one that merely has a record shows its end, and a new one its invitation. Without
// an occasion nothing happens.
void EventManager::InitiateEventJoinFlow() {
  if (const auto& event = CurrentLocationEventState()) return ShowFor(GoalsScreenOf(*event), event->Key);
  const EventOccasion occasion = EventOccasion::Now();
  if (occasion.What == EventOccasion::Kind::Joined) return ResumeEvent(*occasion.Record);
  if (occasion.Event)
    ShowFor(occasion.Record ? "PopupEventVaultEnd" : "PopupEventBegin", occasion.Event->Key);
}

std::string_view EventManager::GoalsScreenOf(const EventState& event) {
  return event.ShouldEventShowPremiumRewards() ? "PopupPremiumEventRewards" : "PopupEventRewards";
}

void EventManager::ExitEvent() { Presentation::Current().ShowScreen("SingleCountryMapPopup"); }

// The first ended event stays noted until ShowEnd takes it, so repeated calls from Step change
// nothing.
void EventManager::ShowEventEndFor(const EventState& event) {
  if (_endedEvent.empty() && !event.HasCollectedRewards) _endedEvent = event.Key;
}

void EventManager::TellOfMissingEvent() {
  Presentation::Current().ShowMessage(Language::Lookup(
      "error-loading-event",
      "We had trouble loading this event. Please check your Internet connection and try again."));
  if (GameConfigLoadManager::Instance()) GameConfigLoadManager::Instance()->CheckForNewConfig();
}

void EventManager::Step() {
  if (!GameStateManager::State()) return;
  if (IsCurrentLocationEvent()) {
    EventState& event = *CurrentLocationEventState();
    const double seconds = Engine::Clock::Current().RealFrameSeconds();
    // A frame of 5 seconds still counts in full, while one of 6 adds nothing at all.
    if (seconds <= LongestPlayedFrame) event.GameTimeSpentInEvent += static_cast<float>(seconds);
    if (event.HasEventEnded()) ShowEventEndFor(event);
    if (!_endedEvent.empty()) ReturnToMainland();
  } else if (!_endedEvent.empty() &&
             Presentation::Current().MayGivePendingReward() != Presentation::Leave::Later) {
    // Here any answer but Later will do, whereas ReturnToMainland waits for Now.
    ShowEnd();
  }
}

void EventManager::ReturnToMainland() {
  const auto travels = TravelManager::Instance();
  const double now = Engine::Clock::Current().RealTime();
  if (!travels) return;
  if (travels->IsTraveling()) {
    _nextTrip = now + SecondsBetweenTrips;
    return;
  }
  // He is not called away from whatever he is being paid.
  if (now < _nextTrip || Presentation::Current().MayGivePendingReward() != Presentation::Leave::Now) return;
  // Only the first attempt goes to the previous place, and only if that is known and no event
  // itself. The count rises either way, so each further attempt goes to FirstLocationId until
  // ShowEnd sets it back to 0.
  const std::string& previous = GameStateManager::State()->Business->PreviousLocationId;
  // A trip that has failed is tried again, and then to a place that is always there.
  const bool goesBack = _tripCount++ == 0 && !previous.empty() && !IsEventId(previous);
  Presentation::Current().HideAllPopups();
  travels->TravelTo(goesBack ? std::string_view(previous) : FirstLocationId, false);
}

void EventManager::ShowEnd() {
  _tripCount = 0;
  // The key is taken out before anything else, or Step would come back here for the same event.
  const std::string ended = std::exchange(_endedEvent, {});
  const Engine::Ptr<EventState> event = FindEventState(ended);
  // Returning here skips the cleanup, and the event's state stays until the rewards are collected.
  if (event && event->eventSetting() && event->HasUncollectedRewards()) {
    ShowFor("PopupEventVaultEnd", ended);
    return;
  }
  if (event && !event->eventSetting()) TellOfMissingEvent();
  // Nothing could be removed while he stood there.
  CleanupEventStateData();
}

}  // namespace Tovra
