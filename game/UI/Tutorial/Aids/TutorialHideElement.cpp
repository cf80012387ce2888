#include "game/UI/Tutorial/Aids/TutorialHideElement.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialHideElement> RegisteredTutorialHideElement;

}  // namespace

void TutorialHideElement::Step() {
  if (!TutorialGates::HasReachedStep(ShowOnStep)) {
    _didHide |= ObjectToHide->IsActive();
    return ObjectToHide->SetActive(false);
  }
  if (_didHide) ObjectToHide->SetActive(true);
  Destroy();
}

void TutorialHideElement::Fields(Engine::FieldList& f) {
  f("ObjectToHide", ObjectToHide);
  f("ShowOnStep", ShowOnStep);
}

}  // namespace Tovra
