/*
 * Runs the showing and hiding that tutorial aids have in common. Appear applies the Terms, sets
 * the timer and fades _root in; Hide ends the showing, whether it is called by the timer, a change
 * of location, a popup or from outside. _isShowing keeps either from running its fade twice.
 */
#include "game/UI/Tutorial/Aids/TutorialAid.h"

#include <utility>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Records/FieldList.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/SceneTypes.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/UI/Tutorial/TutorialRoot.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {

void TutorialAid::Hide(bool instant) {
  // A second Hide does nothing, so even an instant one does not cut short a fade that has begun.
  if (!std::exchange(_isShowing, false)) return;
  _hiding.Stop();
  if (const auto camera = TutorialStepController::SceneCamera()) camera->Release(*this);
  if (TutorialRoot::Instance()) TutorialRoot::Instance()->SetTutorialFinished(*this);
  OnHide();
  Engine::Tweens::Kill(_root->Object());
  if (instant) return _root->Object().SetActive(false);
  Engine::TweenAlpha(_root, 0, fadeDuration).OnComplete([this] { _root->Object().SetActive(false); });
}

void TutorialAid::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, [this] { Hide(); });
  GameEvents::OnPopupStateChanged.Subscribe(*this, [this] {
    if (_hidesForPopups) Hide(true);
  });
}

void TutorialAid::Fields(Engine::FieldList& f) {
  f("fadeDuration", fadeDuration);
  f("Root", _root);
}

void TutorialAid::Appear(const Terms& terms) {
  _hidesForPopups = terms.HidesForPopups;
  _hiding.Stop();
  if (terms.HideAfter > 0) _hiding = Engine::Routines::After(*this, terms.HideAfter, [this] { Hide(); });
  if (const auto camera = terms.HoldsCamera ? TutorialStepController::SceneCamera() : nullptr)
    camera->Hold(*this);
  if (terms.TakesLock && TutorialRoot::Instance()) TutorialRoot::Instance()->SetTutorialActive(*this);
  // A repeated Appear renews the terms and the timer, but does not fade in again.
  if (std::exchange(_isShowing, true)) return;
  // A fade-out may still run, and its end would switch the root off again.
  Engine::Tweens::Kill(_root->Object());
  _root->Object().SetActive(true);
  Engine::TweenAlpha(_root, 1, fadeDuration).From(0);
}

}  // namespace Tovra
