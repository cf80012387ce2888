/*
 * Fills two lists of trophy rows, one from the saved event records and one from the ended events
 * that the player never completed, and switches the banners around them. Both lists draw their
 * rows through TrophyInfoComponent::Show. OnBeforeShow refreshes the lists before it asks what
 * they hold, so the visibility below follows from the data of this opening.
 */
#include "game/UI/Popup/Events/PopupEventTrophyRoom.h"

#include <algorithm>
#include <iterator>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<TrophyInfoComponent, EarnedTrophyList, MissedTrophyList,
                                     PopupEventTrophyRoom>
    RegisteredTrophyRoom;

}  // namespace

void TrophyInfoComponent::Show(std::string_view title, std::string_view description,
                               const Engine::Sprite* trophy) {
  _trophyTitle->SetText(title);
  _trophyDescription->SetText(description);
  _trophyImage->SetSprite(trophy);
}

void TrophyInfoComponent::Fields(Engine::FieldList& f) {
  f("TrophyTitle", _trophyTitle);
  f("TrophyDescription", _trophyDescription);
  f("TrophyImage", _trophyImage);
}

std::vector<Engine::Ptr<EventCompletedState>> EarnedTrophyList::GetDataItems() {
  std::vector<Engine::Ptr<EventCompletedState>> events;
  // Drops null entries and records whose setting is gone. RefreshDisplayItem dereferences both
  // without asking again, so it relies on this filter.
  std::ranges::copy_if(gameState()->Challenges->AllEventCompletedState, std::back_inserter(events),
                       [](const auto& event) { return event && event->GetEventCompletedSetting(); });
  return events;
}

void EarnedTrophyList::RefreshDisplayItem(TrophyInfoComponent& row,
                                          const Engine::Ptr<EventCompletedState>& event) {
  // The std::string made from the name lives until Show returns, long enough for the view that
  // Show takes of it.
  row.Show(EventCompletedState::GetRewardTitle(event->RewardType),
           std::string(event->GetEventCompletedSetting()->Name),
           EventCompletedState::GetTrophySprite(event->RewardType));
}

std::vector<Engine::Ptr<EventSetting>> MissedTrophyList::GetDataItems() {
  return PopupEventTrophyRoom::GetAllMissedEvents();
}

void MissedTrophyList::RefreshDisplayItem(TrophyInfoComponent& row, const Engine::Ptr<EventSetting>& event) {
  // The event's name is the title here, whereas an earned row has the trophy's title there and the
  // event's name as the description.
  row.Show(std::string(event->Name), Language::Lookup("no-trophy-earned", "No Trophy Earned"),
           EventSetting::DefaultIcon());
}

std::vector<Engine::Ptr<EventSetting>> PopupEventTrophyRoom::GetAllMissedEvents() {
  std::vector<Engine::Ptr<EventSetting>> events = EventManager::LifetimeEvents();
  // An event goes if it still runs or if a record with its key is completed. Of a running event,
  // an ended one with a completed record and an ended one whose record is not completed, just the
  // last stays.
  std::erase_if(events, [](const auto& event) {
    return !event->HasEventEnded() ||
           std::ranges::any_of(gameState()->Challenges->AllEventCompletedState, [&](const auto& completed) {
             return completed && completed->Key == event->Key && completed->HasCompleted();
           });
  });
  return events;
}

void PopupEventTrophyRoom::OnBeforeShow() {
  _trophyListController->Refresh();
  _missedTrophies->Refresh();
  const bool hasTrophies = _trophyListController->TrophyCount() > 0;
  const bool hasMissed = !_missedTrophies->DataItems().empty();
  _noTrophiesRoot->SetActive(!hasTrophies);
  _hasTrophiesBanner->SetActive(hasTrophies);
  _trophyListController->Object().SetActive(hasTrophies);
  _missedEventBanner->SetActive(hasMissed);
  _missedEventsRoot->SetActive(hasMissed);
}

void PopupEventTrophyRoom::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TrophyListController", _trophyListController);
  f("MissedTrophies", _missedTrophies);
  f("NoTrophiesRoot", _noTrophiesRoot);
  f("HasTrophiesBanner", _hasTrophiesBanner);
  f("MissedEventBanner", _missedEventBanner);
  f("MissedEventsRoot", _missedEventsRoot);
}

}  // namespace Tovra
