/*
 * Switches an object, a component or both off at every step until the tutorial gate is reached,
 * then switches back on what it had found on, and destroys itself.
 */
#include "game/UI/Tutorial/Aids/TutorialHideElement.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialHideElement> RegisteredTutorialHideElement;

}  // namespace

void TutorialHideElement::Step() {
  if (!TutorialGates::HasReachedStep(ShowOnStep)) return HideAgain();
  if (_didHide) ObjectToHide->SetActive(true);
  if (_didDisable) ComponentToDisable->SetEnabled(true);
  Destroy();
}

void TutorialHideElement::HideAgain() {
  if (ObjectToHide) {
    // Gathered over all steps, for after the first pass the object is off already, and a plain
    // assignment would forget that it was ever on.
    _didHide |= ObjectToHide->IsActive();
    ObjectToHide->SetActive(false);
  }
  if (ComponentToDisable) {
    _didDisable |= ComponentToDisable->IsEnabled();
    ComponentToDisable->SetEnabled(false);
  }
}

void TutorialHideElement::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("ObjectToHide", ObjectToHide, MayBeAbsent);
  f("ComponentToDisable", ComponentToDisable, MayBeAbsent);
  f("ShowOnStep", ShowOnStep);
}

}  // namespace Tovra
