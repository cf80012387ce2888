/*
 * Plays the drop's clip at each showing and returns the object to its pool afterwards. Enabled
 * clears the flag, and both the clip's end and Disabled lead to OnAnimationFinished, where the
 * flag lets the tidying happen once for each showing.
 */
#include "game/Gameplay/GrowRoom/WaterDropAnimation.h"

#include <utility>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Util/PoolManager.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<WaterDropAnimation> RegisteredWaterDropAnimation;

void WaterDropAnimation::OnAnimationFinished() {
  // One that is hidden with all around it falls anew when that is shown again.
  if (!Object().IsActiveInTree() || std::exchange(_hasAnimationFinished, true)) return;
  SplashParticle->SetActive(false);
  DropImageTransform->transform().SetPosition({});
  // The flag is set by now, so a call that comes back through Disabled ends at the check above.
  Object().SetActive(false);
  if (_poolManager) _poolManager->Put(Object());
}

// Without a pool above it, a finished drop just stays hidden.
void WaterDropAnimation::Created() { _poolManager = FindAbove<PoolManager>(Object()); }

void WaterDropAnimation::Enabled() {
  _hasAnimationFinished = false;
  Animation->Play();
}

void WaterDropAnimation::Disabled() {
  Animation->Stop();
  OnAnimationFinished();
}

void WaterDropAnimation::Fields(FieldList& f) {
  f("DropImageTransform", DropImageTransform);
  f("SplashParticle", SplashParticle);
  f("Animation", Animation);
  f("OnAnimationFinished", &WaterDropAnimation::OnAnimationFinished);
}

}  // namespace Tovra
