#include "engine/Drawing/MaskCulling.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

const ComponentRegistration<MaskCulling> RegisteredMaskCulling;

// For badges and glows that stick out.
constexpr float Overhang = 64;

}  // namespace

void MaskCulling::Enabled() { _firstFrame = Clock::Current().Frame(); }

void MaskCulling::Apply(DrawState& state) const {
  // All is drawn once, so that its texts are set now and not in the middle of a scroll.
  if (!state.Clip || Clock::Current().Frame() <= _firstFrame + 1) return;
  const Rect bounds = transform().WorldBounds();
  // Without a size there is no telling where its branch lies.
  if (bounds.IsEmpty()) return;
  const Rect reach = bounds.Inset({-Overhang, -Overhang, -Overhang, -Overhang});
  if (reach.Intersection(*state.Clip).IsEmpty()) state.Opacity = 0;
}

}  // namespace Engine
