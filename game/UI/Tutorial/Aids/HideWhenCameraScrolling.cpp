/*
 * Shows the target while the active tutorial step leaves the camera still, and hides it while that
 * step scrolls.
 */
#include "game/UI/Tutorial/Aids/HideWhenCameraScrolling.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"
#include "game/UI/Tutorial/TutorialManager.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<HideWhenCameraScrolling> RegisteredHideWhenCameraScrolling;

}  // namespace

void HideWhenCameraScrolling::Created() { Target->SetActive(false); }

void HideWhenCameraScrolling::Step() {
  const auto tutorial = TutorialManager::Instance();
  const auto step = tutorial ? tutorial->ActiveTutorialStepController() : nullptr;
  // Without a tutorial step the target stays as it was, which at first is hidden, as Created left
  // it.
  if (step) Target->SetActive(!step->IsScrollingCamera());
}

void HideWhenCameraScrolling::Fields(Engine::FieldList& f) { f("target", Target); }

}  // namespace Tovra
