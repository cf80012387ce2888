/*
 * Chooses who shows the game at the moment of the call: the replacement first, then the registered
 * scene, then BeforeScene, and at last a silent default. Its parts are silent defaults too, unless
 * a subclass overrides them.
 */
#include "game/Core/Presentation.h"

#include "game/Core/FloorPresentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Core/Service.h"
#include "game/Core/TravelPresentation.h"
#include "game/Core/TutorialGates.h"

namespace Tovra {

Presentation& Presentation::Current() {
  static Presentation unwatched;
  if (Replacement) return *Replacement;
  const Service<Presentation> scene;
  // Asked anew on each call, so a destroyed scene is passed over and not used.
  if (scene) return *scene;
  return BeforeScene ? *BeforeScene : unwatched;
}

FloorPresentation& Presentation::Floor() {
  static FloorPresentation unwatched;
  return unwatched;
}

RewardPresentation& Presentation::Rewards() {
  static RewardPresentation unwatched;
  return unwatched;
}

TravelPresentation& Presentation::Travel() {
  static TravelPresentation unwatched;
  return unwatched;
}

bool Presentation::MayOpenUnasked() const {
  return OpensUnasked && !IsScreenInTheWay() && !TutorialGates::IsAnyTutorialActive();
}

}  // namespace Tovra
