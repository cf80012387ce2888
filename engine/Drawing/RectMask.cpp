/*
 * Cuts the clip down to the overlap with its own bounds, so nested masks can only narrow it.
 */
#include "engine/Drawing/RectMask.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<RectMask> RegisteredRectMask;

void RectMask::Apply(DrawState& state) const {
  const Rect bounds = transform().WorldBounds();
  state.Clip = state.Clip ? state.Clip->Intersection(bounds) : bounds;
}

}  // namespace Engine
