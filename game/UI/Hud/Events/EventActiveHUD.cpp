/*
 * Drives the HUD button that leads to live events. A refresh hides the button behind popups and
 * replanting, and otherwise asks which event matters most. The answer runs down from ShowEvent,
 * sometimes through ShowJoined, to Show, which fills the labels and lights and reports true. That
 * result comes back up to Refresh, the one place that switches the button on or off. The flag for
 * a missing event setting is worked out on the way and kept for the next click.
 */
#include "game/UI/Hud/Events/EventActiveHUD.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/StarterEvent.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using Language::Lookup;
using Kind = EventOccasion::Kind;

const Engine::ComponentRegistration<EventActiveHUD> RegisteredEventActiveHUD;

// Used twice: as a condition in Refresh, and as a watched value in Started so that a change in it
// brings a refresh.
bool HidesEventButton() { return Screens::IsAnyVisible() || ReplantingModeManager::IsReplanting(); }

std::string EventClock(std::int64_t seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToDigitalString(std::chrono::seconds(seconds));
}

}  // namespace

bool EventActiveHUD::IsVisible() const { return _root->IsActive(); }

// The flag is from the last refresh. The join flow is started in either case, after the message if
// there is one.
void EventActiveHUD::OnClicked() {
  if (_isEventSettingMissing) EventManager::TellOfMissingEvent();
  EventManager::InitiateEventJoinFlow();
}

// Watching the time is what keeps the countdown moving, as the clock text is written only by a
// refresh.
void EventActiveHUD::Started() {
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, HidesEventButton, GameEvents::OnLocationChanged});
}

// The flag is cleared first, because ShowEvent may return early or not be called at all, and an
// old value would then reach the next click. When the button is to be hidden, ShowEvent is skipped
// and the labels keep their old text.
void EventActiveHUD::Refresh() {
  _isEventSettingMissing = false;
  // Once at the end: a button that went and came back would have the whole HUD put in order anew.
  _root->SetActive(gameState() && !HidesEventButton() && ShowEvent());
}

// The order sets the priority. An event the player stands in wins over everything, even over the
// feature being closed. Rewards not yet collected then hide the button if ShowWithPendingRewards
// is off.
bool EventActiveHUD::ShowEvent() {
  if (EventManager::IsCurrentLocationEvent()) return ShowJoined(*EventManager::CurrentLocationEventState());
  if (!FeatureManager::IsOpen(Feature::Events)) return false;
  if (!ShowWithPendingRewards && EventManager::EventWithUncollectedRewards()) return false;

  const EventOccasion occasion = EventOccasion::Now();
  const auto& joined = EventManager::ActivePlayerEvent();
  // The player has joined an event that the configuration no longer holds. It is still shown,
  // unless another event is open to join, which then takes the button. In that case the flag stays
  // true, so a click tells of the missing event first.
  _isEventSettingMissing = joined && !joined->eventSetting();
  if (_isEventSettingMissing && occasion.What != Kind::Open) return ShowJoined(*joined);

  // Borrowed from the occasion, which lives until the end of this method.
  const EventSetting* event = occasion.Event.Get();
  switch (occasion.What) {
    case Kind::Rewards:
      // The word takes the place of the clock, since the event is over, and the badge shows how
      // many rewards were earned.
      return Show(event, Lookup("collect", "COLLECT"), Light::Count, occasion.Record->TotalRewardsEarned());
    case Kind::Joined:
      return ShowJoined(*occasion.Record);
    case Kind::Open:
      // An event that the player may not join yet is not advertised at all.
      if (!event->MeetsJoinRequirementsAt(event->RequiredLocationId())) return false;
      // Reached on each refresh while the event is open, so not just once.
      StarterEvent::Begin(*event);
      return Show(event, EventClock(occasion.SecondsLeft()), Light::Blinking);
    case Kind::Announced:
      // The zero is there only to reach the title, which says that the clock runs towards the
      // start and not the end.
      return Show(event, EventClock(occasion.SecondsLeft()), Light::None, 0, Lookup("event-in", "Event-In"));
    case Kind::None:
      break;
  }
  return false;
}

// The light calls the player to the event, so it stays dark when he is already there. The flag is
// set again here, for the event that is really being shown.
bool EventActiveHUD::ShowJoined(const EventState& event) {
  const bool isHere = EventManager::IsCurrentLocationEvent();
  _isEventSettingMissing = !event.eventSetting();
  return Show(event.eventSetting().Get(), EventClock(event.TimeRemaining()),
              isHere ? Light::None : Light::Blinking);
}

// Returns true in each case so that callers can pass it on as their answer. A null event gets the
// default icon. The badge needs both Light::Count and a count above 0: with 3 it shows "3", with 0
// it stays hidden though the label is still written.
bool EventActiveHUD::Show(const EventSetting* event, const std::string& time, Light light, int count,
                          const std::string& title) {
  _titleLabel->SetText(title);
  _timerLabel->SetText(time);
  _icon->SetSprite(AssetManager::SmallCopyOf(event ? event->EventIcon() : EventSetting::DefaultIcon()));
  _light->SetActive(light == Light::Blinking);
  _countRoot->SetActive(light == Light::Count && count > 0);
  _countLabel->SetText(std::to_string(count));
  return true;
}

void EventActiveHUD::Fields(Engine::FieldList& f) {
  f("ShowWithPendingRewards", ShowWithPendingRewards);
  f("Root", _root);
  f("TitleLabel", _titleLabel);
  f("TimerLabel", _timerLabel);
  f("Icon", _icon);
  f("IndicatorLight", _light);
  f("CountRoot", _countRoot);
  f("CountLabel", _countLabel);
  f("OnClicked", &EventActiveHUD::OnClicked);
}

}  // namespace Tovra
