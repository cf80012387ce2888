#include "game/UI/Tutorial/Lessons/EventLessonManager.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventLessonManager> RegisteredEventLessonManager;

}  // namespace

void EventLessonManager::ShowTutorial() {
  FeatureTutorialManager::ShowTutorial();
  _skipButton->SetActive(DetermineIfShowSkipTutorialBtn());
}

void EventLessonManager::SkipTutorialBtnPressed() {
  if (const auto& event = EventManager::CurrentLocationEventState()) {
    event->SkipAllEventTutorials();
    event->ConcentrateFirstRoomTutorialSeen = event->ConcentrateSecondRoomTutorialSeen = true;
    if (EventManager::CurrentKind().MakesConcentrates)
      gameState()->Guidance->HasCompletedConcentrateTutorial = true;
    gameState()->Guidance->HasCompletedEventTutorial = true;
  }
  Conclude();
}

void EventLessonManager::Fields(Engine::FieldList& f) {
  FeatureTutorialManager::Fields(f);
  f("SkipButton", _skipButton);
  f("SkipTutorialBtnPressed", &EventLessonManager::SkipTutorialBtnPressed);
}

bool EventLessonManager::DetermineIfShowSkipTutorialBtn() {
  const auto& event = EventManager::CurrentLocationEventSetting();
  const auto balance = event ? event->BalanceSettings() : nullptr;
  const int forced = balance ? balance->ForciblyShowSkipTutorialButton : 0;
  if (forced != 0) return forced == 1;
  return EventManager::CurrentKind().MakesConcentrates
             ? gameState()->Guidance->HasCompletedConcentrateTutorial
             : gameState()->Guidance->HasCompletedEventTutorial;
}

}  // namespace Tovra
