#pragma once

#include "engine/Drawing/DrawScope.h"

namespace Engine {

struct ImageMask;

// Lets its branch be seen and touched only where a sprite, stretched over a rectangle, is solid; inverted, it
// cuts a hole of that shape. Of nested ones the innermost holds.
class SpriteMask final : public DrawScope {
 public:
  ImageMask Shape() const;
  bool Shows(Vector2 worldPoint) const;

  void Apply(DrawState& state) const override;
  void Fields(FieldList& f);

  const Sprite* sprite = nullptr;
  // The object whose rectangle the sprite covers; without one, its own.
  Ref<SceneObject> Frame;
  bool Inverted = false;
};

}  // namespace Engine
