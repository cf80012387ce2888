#include "game/UI/Popup/Map/PopupMapEventIsland.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupMapEventIsland> RegisteredPopupMapEventIsland;

std::string IslandClock(std::int64_t seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToDigitalString(std::chrono::seconds(seconds));
}

}  // namespace

void PopupMapEventIsland::OnClicked() {
  const Engine::Ptr<EventState> ended = EventManager::EventWithUncollectedRewards();
  const Engine::Ptr<EventState> joined = EventManager::ActivePlayerEvent();
  const auto& open = EventManager::FirstOpenEvent();
  const auto& event = open ? open : EventManager::NextAvailableEvent();
  if (ended && ended->eventSetting()) {
    Screens::Hide("SingleCountryMapPopup");
    EventManager::Instance()->ShowEventEndFor(*ended);
  } else if (joined && joined->eventSetting()) {
    Screens::Hide("SingleCountryMapPopup");
    EventManager::ResumeEvent(*joined);
  } else if (event) {
    Screens::Show("PopupEventBegin", {.Key = event->Key, .Source = "map"});
  } else {
    Say("event-none", "No event scheduled! Check back again later.");
  }
}

void PopupMapEventIsland::OnTrophyClicked() { Screens::Show("PopupEventTrophyRoom", {.Source = "map"}); }

void PopupMapEventIsland::Started() {
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, GameEvents::OnPopupStateChanged});
}

void PopupMapEventIsland::Refresh() {
  const auto& ended = EventManager::EventWithUncollectedRewards();
  const auto& joined = EventManager::ActivePlayerEvent();
  const auto& open = EventManager::FirstOpenEvent();
  if (ended && ended->eventSetting()) {
    ShowTime(ended->eventSetting().Get(), Lookup("collect", "COLLECT"));
  } else if (joined && joined->eventSetting()) {
    ShowTime(joined->eventSetting().Get(), IslandClock(joined->TimeRemaining()));
  } else if (open) {
    ShowTime(open.Get(), IslandClock(open->TimeRemaining()));
  } else if (const auto& next = EventManager::NextAvailableEvent()) {
    ShowTime(next.Get(), Lookup("starts-in", "Starts In") + " " +
                             IslandClock(next->StartTimestamp() - TimeManager::Time()));
  } else {
    ShowTime(nullptr, {});
  }
}

void PopupMapEventIsland::ShowTime(const EventSetting* event, std::string_view text) {
  // The first event waits for the player, however long he takes.
  _timerRoot->SetActive(!text.empty());
  _timerLabel->SetText(text);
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
