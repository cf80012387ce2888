/*
 * Runs a tutorial whose steps are children of a switcher, named from "1" upwards. ShowTutorial
 * only brings step 1 into view, whereas ShowStep and AdvanceTutorial also tell the new step that
 * it starts. A tutorial that must not overlap others waits for the lock in the tutorial root
 * first, and gives it back with ReleaseTutorialLock.
 */
#include "game/UI/Tutorial/BaseTutorialManager.h"

#include "engine/Records/FieldList.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/SceneTypes.h"
#include "engine/Scene/Search.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/TutorialRoot.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {

using Quelmar::QuelmarTransformExtensions::SetChildrenActive;

Engine::Ref<TutorialStepController> BaseTutorialManager::ActiveTutorialStepController() const {
  return Engine::FindBelow<TutorialStepController>(Object());
}

bool BaseTutorialManager::IsShowing() const { return StepToggle && StepToggle->IsRunning(); }

int BaseTutorialManager::TotalTutorialSteps() const { return Steps().ChildCount(); }

Engine::Ref<TutorialStepController> BaseTutorialManager::StepControllerByNumber(int number) const {
  // Numbers count from 1 and children from 0, so number 1 is child 0; a number outside the range
  // gives null.
  if (number < 1 || number > Steps().ChildCount()) return nullptr;
  return Engine::FindOn<TutorialStepController>(Steps().Child(number - 1));
}

void BaseTutorialManager::HideTutorial() { SetChildrenActive(&Object(), false); }

void BaseTutorialManager::ShowTutorial() {
  SetChildrenActive(&Object(), true);
  StepToggle->Show("1");
}

void BaseTutorialManager::FinishTutorial() { Object().SetActive(false); }

void BaseTutorialManager::ShowStep(int number) {
  const auto former = ActiveTutorialStepController();
  // The exit comes before the new start, so a step that is shown again ends its old run first.
  if (former && former->StepNumber() == number) former->OnStepExit();
  StepToggle->Show(std::to_string(number));
  if (const auto step = StepControllerByNumber(number)) step->OnStepStart();
}

void BaseTutorialManager::AdvanceTutorial() {
  // Looked up before the switch, since afterwards the search would find the next step instead.
  const auto former = ActiveTutorialStepController();
  if (!former) {
    Quelmar::Dev::LogWarning("Unable to find active tutorial step?  Finishing tutorial");
    return FinishTutorial();
  }
  const int next = former->StepNumber() + 1;
  // Of three steps, leaving 2 shows 3, and leaving 3 finishes, as 4 is past the total; the lookup
  // below then finds no step to start.
  next <= TotalTutorialSteps() ? StepToggle->Show(std::to_string(next)) : FinishTutorial();
  former->OnStepExit();
  if (const auto step = StepControllerByNumber(next)) step->OnStepStart();
}

void BaseTutorialManager::ReleaseTutorialLock() {
  // This also runs from Destroyed, when the root may be gone.
  if (TutorialRoot::Instance()) TutorialRoot::Instance()->SetTutorialFinished(*this);
}

// Tries every 0.2 seconds, the first time after one such wait, until the root exists and no other
// tutorial is active. One that holds the lock already gets through. Nothing is awaited between the
// last check and the claim, so no other routine can claim it in between.
Engine::Routine<> BaseTutorialManager::WaitForGlobalTutorialLock() {
  constexpr double SecondsBetweenAttempts = 0.2;
  do {
    co_await Engine::Seconds(SecondsBetweenAttempts);
  } while (!TutorialRoot::Instance() ||
           (TutorialRoot::Instance()->IsAnyTutorialActive() && !TutorialRoot::IsTutorialActive(*this)));
  TutorialRoot::Instance()->SetTutorialActive(*this);
}

Engine::Routine<> BaseTutorialManager::WaitForAllPopupsClosed() {
  co_await Engine::Until([] { return !Screens::IsAnyVisible(); });
}

void BaseTutorialManager::Fields(Engine::FieldList& f) {
  f("overlayRoot", OverlayRoot, Engine::FieldOption::MayBeAbsent);
  f("stepToggle", StepToggle);
}

Engine::SceneObject& BaseTutorialManager::Steps() const { return StepToggle->Object(); }

}  // namespace Tovra
