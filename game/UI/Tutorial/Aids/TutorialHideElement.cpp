#include "game/UI/Tutorial/Aids/TutorialHideElement.h"

#include "engine/Scene/Registration.h"
#include "game/Core/TutorialGates.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialHideElement> RegisteredTutorialHideElement;

}  // namespace

void TutorialHideElement::Step() {
  const bool hasCome = ShowOnStepNumber > 0 ? TutorialGates::HasReachedStep(ShowOnStepNumber)
                                            : TutorialGates::HasCompletedTutorial();
  if (!hasCome) {
    _didHide |= ObjectToHide->IsActive();
    return ObjectToHide->SetActive(false);
  }
  if (_didHide) ObjectToHide->SetActive(true);
  Destroy();
}

void TutorialHideElement::Fields(Engine::FieldList& f) {
  f("ObjectToHide", ObjectToHide);
  f("ShowOnStepNumber", ShowOnStepNumber);
}

}  // namespace Tovra
