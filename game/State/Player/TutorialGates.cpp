#include "game/Core/TutorialGates.h"

#include "game/Core/BaseComponent.h"
#include "game/Core/Service.h"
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

bool HasReachedStep(LessonStep step) {
  const auto& state = BaseComponent::gameState();
  return HasCompletedTutorial() || (state && state->Guidance->TutorialStepNumber >= static_cast<int>(step));
}

bool HasCompleted(bool savedMark) { return savedMark || !FirstLesson::IsGiven(); }

}  // namespace Tovra::TutorialGates
