/*
 * Works out the area that a picture surely fills.
 */
#include "engine/Drawing/Cover.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Cover> RegisteredCover;

Rect Cover::Area() const {
  const Matrix& world = transform().World();
  // Once turned or skewed, its bounds could take in corners that the picture leaves open.
  if (world.Right.Y != 0 || world.Up.X != 0) return {};
  const Rect solid = transform().Area().Inset(_rim);
  return solid.IsEmpty() ? Rect{} : world.Bounds(solid);
}

void Cover::Fields(FieldList& f) { f("rim", _rim); }

}  // namespace Engine
