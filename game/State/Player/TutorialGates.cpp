/*
 * Tells the rest of the game how far the player has come in the tutorials. The answers combine
 * marks in the saved guidance with whether the tutorials are given or built at all, so that
 * nothing waits for a lesson that cannot come.
 */
#include "game/Core/TutorialGates.h"

#include "game/Core/BaseComponent.h"
#include "game/Core/PendingServices.h"
#include "game/Core/Service.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra::TutorialGates {

bool IsAnyTutorialActive() {
  const Service<Lessons> lessons;
  return lessons && lessons->IsAnyTutorialActive();
}

bool HasCompletedTutorial() {
  const auto& state = BaseComponent::gameState();
  return !FirstLesson::IsGiven() || (state && state->Guidance->HasCompletedTutorial);
}

bool HasCompletedManagerTutorial() {
  const auto& state = BaseComponent::gameState();
  return HasCompleted(state && state->Guidance->HasCompletedManagerTutorial);
}

bool HasReachedStep(LessonStep step) {
  const auto& state = BaseComponent::gameState();
  // Completion counts as having reached every step, whatever step number is saved.
  return HasCompletedTutorial() || (state && state->Guidance->TutorialStepNumber >= static_cast<int>(step));
}

// The mark is the caller's own and is set here for good: once true, the conditions are not asked
// again. A trigger without settings counts as reached.
bool HasComeTo(bool& savedMark, std::string_view trigger) {
  if (!savedMark && !PendingServices::Current().AreTutorialsBuilt()) {
    const auto beginning = TutorialTriggerSettings::ById(trigger);
    savedMark = !beginning || beginning->AreConditionsMet();
  }
  return savedMark;
}

bool HasCompleted(bool savedMark) { return savedMark || !PendingServices::Current().AreTutorialsBuilt(); }

}  // namespace Tovra::TutorialGates
