/*
 * Describes a sprite laid over a rectangle as a mask, and tests points against that same shape, so
 * that touches agree with it. Without a sprite, the mask further out stays in force.
 */
#include "engine/Drawing/SpriteMask.h"

#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SpriteMask> RegisteredSpriteMask;

ImageMask SpriteMask::Shape() const {
  const Transform& frame = Frame ? Frame->transform() : transform();
  return {sprite, frame.Area(), frame.World(), Inverted};
}

// Needs a sprite. A placement without an inverse counts as solid nowhere, so it shows nothing, or
// everything when inverted.
bool SpriteMask::Shows(Vector2 worldPoint) const {
  const ImageMask shape = Shape();
  const std::optional<Matrix> inverse = shape.Placement.Inverse();
  const bool isSolid = inverse && IsSolidAt(*sprite, shape.Area, inverse->Point(worldPoint));
  return isSolid != Inverted;
}

void SpriteMask::Apply(DrawState& state) const {
  if (sprite) state.Mask = this;
}

void SpriteMask::Fields(FieldList& f) {
  f("sprite", sprite);
  f("frame", Frame, FieldOption::MayBeAbsent);
  f("inverted", Inverted);
}

}  // namespace Engine
