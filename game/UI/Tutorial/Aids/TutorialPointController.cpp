/*
 * Turns a hand to the side from which it should point, ties it to the target through a follower
 * and brings it up. The side, the hold on scrolling and the way it hides come from the caller's
 * Pointing.
 */
#include "game/UI/Tutorial/Aids/TutorialPointController.h"

#include "engine/Scene/Registration.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialPointController> RegisteredTutorialPointController;

// From a hand that points upwards.
constexpr float Degrees(TutorialPointOrientation orientation) {
  switch (orientation) {
    case TutorialPointOrientation::TopRight:
      return 136;
    case TutorialPointOrientation::TopLeft:
      return 228;
    case TutorialPointOrientation::BottomLeft:
      return 310;
    case TutorialPointOrientation::BottomRight:
      break;
  }
  // BottomRight leaves the switch for this value, so the function also returns something for a
  // number outside the enum.
  return 45;
}

}  // namespace

void TutorialPointController::Show(Engine::SceneObject& target, const Pointing& pointing) {
  _hand->transform().SetRotation(Degrees(pointing.Orientation));
  _followTarget->AimAt(&target);
  _followTarget->Offset = _followTarget->Offset + pointing.Offset;
  // Comes after target and offset are set, so that the hand is in place before it appears.
  _followTarget->RefreshPosition();
  Appear({.HideAfter = pointing.HideAfter,
          .HidesForPopups = pointing.HidesForPopups,
          .HoldsCamera = pointing.DisablesScrolling});
}

void TutorialPointController::Fields(Engine::FieldList& f) {
  TutorialAid::Fields(f);
  f("followTarget", _followTarget);
  f("Hand", _hand);
}

}  // namespace Tovra
