/*
 * Multiplies its alpha, held to 0 to 1, into the opacity so far, so 0.5 within 0.5 gives 0.25;
 * touches once refused stay refused.
 */
#include "engine/Drawing/FadeGroup.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<FadeGroup> RegisteredFadeGroup;

void FadeGroup::Apply(DrawState& state) const {
  state.Opacity *= std::clamp(_alpha, 0.0f, 1.0f);
  state.TakesTouches = state.TakesTouches && TakesTouches;
}

void FadeGroup::Fields(FieldList& f) {
  f("alpha", _alpha);
  f("takesTouches", TakesTouches);
}

}  // namespace Engine
