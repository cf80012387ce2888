#pragma once

#include <utility>

#include "engine/Drawing/Drawable.h"

namespace Engine {

// A sprite in the world, at its own size and around its own pivot; or tiled over the rectangle of its object.
class SpriteRenderer final : public Drawable {
 public:
  const Sprite* sprite() const { return _sprite; }
  void SetSprite(const Sprite* sprite) {
    if (std::exchange(_sprite, sprite) != sprite) _quadEdition = 0;
    IsBlank = !sprite;
  }

  Rect Bounds() const override;
  bool Contains(Vector2 point) const override;
  void Draw(DrawList& list) override;
  void Fields(FieldList& f);

  bool IsTiled = false;
  // In tiles. A growing one moves the pattern left and down.
  Vector2 TileOffset;

 private:
  const Sprite* _sprite = nullptr;
  // The floor has thousands of these, so the quad is kept, with the library's edition that it was made from.
  int _quadEdition = 0;
  Texture* _page = nullptr;
  Quad _quad;
};

}  // namespace Engine
