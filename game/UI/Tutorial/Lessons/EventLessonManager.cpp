/*
 * Gives the lessons of an event a skip button and does the bookkeeping at their end. The button is
 * set anew when the tutorial shows and whenever a popup opens or closes. Pressing it hands out the
 * event's gifts, marks its tutorials as seen and concludes, while FinishTutorial notes in the
 * player's guidance that an event tutorial was completed, which later decides whether the button
 * is offered.
 */
#include "game/UI/Tutorial/Lessons/EventLessonManager.h"

#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventGifts.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventLessonManager> RegisteredEventLessonManager;

}  // namespace

void EventLessonManager::ShowTutorial() {
  FeatureTutorialManager::ShowTutorial();
  ShowSkipButton();
}

void EventLessonManager::FinishTutorial() {
  FeatureTutorialManager::FinishTutorial();
  const auto& event = EventManager::CurrentLocationEventState();
  // The current location may no longer have an event by then, and nothing is recorded in that
  // case.
  if (!event || !event->eventSetting()) return;
  // Nothing is offered to him on the heels of a lesson.
  EventManager::RestartPremiumPassInitialPurchaseCooldown(*event->eventSetting());
  if (event->HasSeenTutorial) gameState()->Guidance->HasCompletedEventTutorial = true;
}

void EventLessonManager::SkipTutorialBtnPressed() {
  if (const auto& event = EventManager::CurrentLocationEventState()) {
    // Skipping still brings the boost and the skill points; without a boost, or with zero points,
    // nothing is dropped.
    if (const auto boost = EventGifts::GiveBoost(*event))
      DooberController::Instance()->DropBoost(*boost, 1, 1, Engine::View::Center());
    if (const int points = EventGifts::GiveSkillPoints(*event))
      DooberController::Instance()->DropSkillPoints(points, 1, Engine::View::Center());
    event->SkipAllEventTutorials();
    // EventTutorialManager holds its lessons back while the first of these flags is unset in an
    // event that makes concentrates.
    event->ConcentrateFirstRoomTutorialSeen = event->ConcentrateSecondRoomTutorialSeen = true;
    if (EventManager::CurrentKind().MakesConcentrates)
      gameState()->Guidance->HasCompletedConcentrateTutorial = true;
  }
  // Stands outside the check, so a press concludes even when there is no event any more.
  Conclude();
}

void EventLessonManager::Started() {
  FeatureTutorialManager::Started();
  GameEvents::OnPopupStateChanged.Subscribe(*this, [this] {
    // The qualified call passes over overrides, so all that counts is whether the step switcher
    // runs.
    if (BaseTutorialManager::IsShowing()) ShowSkipButton();
  });
}

void EventLessonManager::Fields(Engine::FieldList& f) {
  FeatureTutorialManager::Fields(f);
  f("SkipButton", _skipButton, Engine::FieldOption::MayBeAbsent);
  f("SkipTutorialBtnPressed", &EventLessonManager::SkipTutorialBtnPressed);
}

// A screen has a way out of its own.
void EventLessonManager::ShowSkipButton() {
  if (_skipButton) _skipButton->SetActive(!Screens::IsAnyVisible() && DetermineIfShowSkipTutorialBtn());
}

bool EventLessonManager::DetermineIfShowSkipTutorialBtn() {
  const auto& event = EventManager::CurrentLocationEventSetting();
  const auto balance = event ? event->BalanceSettings() : nullptr;
  // Zero, also used when settings are absent, leaves the choice to the player's progress; 1 shows
  // the button, and another value, such as 2, hides it.
  const int forced = balance ? balance->ForciblyShowSkipTutorialButton : 0;
  if (forced != 0) return forced == 1;
  return EventManager::CurrentKind().MakesConcentrates
             ? gameState()->Guidance->HasCompletedConcentrateTutorial
             : gameState()->Guidance->HasCompletedEventTutorial;
}

}  // namespace Tovra
