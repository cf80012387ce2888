#pragma once

#include "engine/Drawing/Drawable.h"

namespace Engine {

// A sprite in the world, at its own size and around its own pivot; or tiled over the rectangle of its object.
class SpriteRenderer final : public Drawable {
 public:
  const Sprite* sprite() const { return _sprite; }
  void SetSprite(const Sprite* sprite) { _sprite = sprite; }

  Rect Bounds() const override;
  bool Contains(Vector2 point) const override;
  void Draw(DrawList& list) override;
  void Fields(FieldList& f);

  bool IsTiled = false;

 private:
  const Sprite* _sprite = nullptr;
};

}  // namespace Engine
