/*
 * Sets the sort key, visibility and screen cover that its object's branch is gathered with.
 */
#include "engine/Drawing/Canvas.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/World.h"

namespace Engine {

const ComponentRegistration<Canvas> RegisteredCanvas;

void Canvas::Arrange(Arrangement& arrangement) const {
  arrangement.Key = _sorting.Over(arrangement.Key);
  // Only ever adds hiding, so what another scope on the same object hid stays hidden.
  arrangement.IsHidden |= !IsEnabled();
  arrangement.CoversScreen = _coversScreen;
}

void Canvas::Fields(FieldList& f) {
  _sorting.Fields(f);
  f("takesTouches", TakesTouches);
  f("coversScreen", _coversScreen);
}

}  // namespace Engine
