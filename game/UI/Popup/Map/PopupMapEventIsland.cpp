/*
 * Shows the current event on the map and leads the player to the right screen for it. Both the tap
 * and the redraw ask EventOccasion::Now() afresh rather than keep a copy, so each acts on the
 * event as it is at that moment. The label, icon and timer fall back to general ones, or to none,
 * while no event is there.
 */
#include "game/UI/Popup/Map/PopupMapEventIsland.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupMapEventIsland> RegisteredPopupMapEventIsland;

std::string TimeTextOf(const EventOccasion& occasion) {
  // Rewards have no countdown, so this comes before the clock is worked out.
  if (occasion.What == EventOccasion::Kind::Rewards) return Lookup("collect", "COLLECT");
  const std::string clock =
      Quelmar::QuelmarTimespanExtensions::ToDigitalString(std::chrono::seconds(occasion.SecondsLeft()));
  // The first event waits for the player, however long he takes.
  if (clock.empty()) return {};
  // The clock goes in at {0}. All kinds but Announced and Rewards count down to the end.
  return Strings::Format(occasion.What == EventOccasion::Kind::Announced
                             ? Lookup("starts-in-time", "Starts In {0}")
                             : Lookup("ends-in-time", "Ends In {0}"),
                         {clock});
}

}  // namespace

void PopupMapEventIsland::OnClicked() {
  const EventOccasion occasion = EventOccasion::Now();
  if (!occasion.Event) return Say("event-none", "No event scheduled! Check back again later.");
  // An event without a record has nothing to resume or to end yet, so its opening screen comes
  // over the map, which stays.
  if (!occasion.Record) {
    Screens::Show("PopupEventBegin", {.Key = occasion.Event->Key, .Source = "map"});
    return;
  }
  // From here on there is a record, and the map makes way for either outcome: a joined event goes
  // on, and one in any other state shows its end.
  Screens::Hide("SingleCountryMapPopup");
  if (occasion.What == EventOccasion::Kind::Joined) return EventManager::ResumeEvent(*occasion.Record);
  EventManager::Instance()->ShowEventEndFor(*occasion.Record);
}

void PopupMapEventIsland::OnTrophyClicked() { Screens::Show("PopupEventTrophyRoom", {.Source = "map"}); }

void PopupMapEventIsland::Started() {
  // Time is among the sources so that the countdown moves on.
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, GameEvents::OnPopupStateChanged});
}

void PopupMapEventIsland::Refresh() {
  const EventOccasion occasion = EventOccasion::Now();
  const EventSetting* event = occasion.Event.Get();
  const std::string time = event ? TimeTextOf(occasion) : std::string();
  // An empty text hides the whole timer, both without an event and without a clock.
  _timerRoot->SetActive(!time.empty());
  _timerLabel->SetText(time);
  _eventLabel->SetText(event ? event->Name : Lookup("event-island", "Event Island"));
  _icon->SetSprite(event ? event->EventIcon() : EventSetting::DefaultIcon());
}

void PopupMapEventIsland::Fields(Engine::FieldList& f) {
  f("TimerLabel", _timerLabel);
  f("EventLabel", _eventLabel);
  f("TimerRoot", _timerRoot);
  f("Icon", _icon);
  f("OnClicked", &PopupMapEventIsland::OnClicked);
  f("OnTrophyClicked", &PopupMapEventIsland::OnTrophyClicked);
}

}  // namespace Tovra
