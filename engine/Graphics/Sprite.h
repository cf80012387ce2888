#pragma once

#include "engine/Forward.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Math/Edges.h"
#include "engine/Math/Rect.h"

namespace Engine {

// One drawing on an atlas page. Its measures are in units and alike at every quality level.
struct Sprite {
  Texture* Page = nullptr;
  Rect Coordinates;
  Vector2 Size;
  // The part that is not transparent, in shares of the size: only that is stored and drawn.
  Rect Visible{{0, 0}, {1, 1}};
  // The margins that keep their size when the sprite is drawn sliced.
  Edges Border;
  bool IsOpaque = false;
};

// Stretches the whole sprite over the area.
void DrawSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint = {});

// Stretches only what lies within the border. Margins shrink where the area is too small for them.
void DrawSlicedSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint = {});

}  // namespace Engine
