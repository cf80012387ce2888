/*
 * Scales its object between Minimum and Maximum by a share that Step moves from 0 to 1 and reads
 * backwards while the object shrinks.
 */
#include "game/UI/Components/Motion/ConstantPulse.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Transform.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<ConstantPulse> RegisteredConstantPulse;

void ConstantPulse::Step() {
  if (!IsPulsing) return;
  const float scale = std::lerp(Minimum, Maximum, std::clamp(_isShrinking ? 1 - _share : _share, 0.0f, 1.0f));
  transform().SetScale({scale, scale});
  _share += Speed * Clock::Current().SmoothFrameSeconds();
  // Restarting at 0 with the direction turned goes on from the size just reached.
  if (_share <= 1) return;
  _share = 0;
  ToggleDirection();
}

void ConstantPulse::Fields(FieldList& f) {
  f("minimum", Minimum);
  f("maximum", Maximum);
  f("speed", Speed);
  f("isPulsing", IsPulsing);
}

}  // namespace Tovra
