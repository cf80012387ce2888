#pragma once

#include <optional>
#include <string>

#include "engine/Forward.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/HitMask.h"
#include "engine/Math/Edges.h"
#include "engine/Math/Rect.h"

namespace Engine {

// One drawing on an atlas page. Its measures are in units and alike at every quality level. Shares of its
// size count from the lower left corner.
struct Sprite {
  std::string Name;
  Texture* Page = nullptr;
  Rect Coordinates;
  Vector2 Size;
  // The share that an object which shows the sprite stands on and turns around.
  Vector2 Pivot{0.5f, 0.5f};
  // The part that is not transparent, in shares: only that is stored and drawn.
  Rect Visible{{0, 0}, {1, 1}};
  // The margins that keep their size when the sprite is drawn sliced.
  Edges Border;
  bool IsOpaque = false;
  // Of the visible part. Without one all of that part is solid.
  std::optional<HitMask> hitMask;

  // At its own size.
  Rect AreaAroundPivot() const { return {-(Size * Pivot), Size - Size * Pivot}; }
  bool IsSolidAt(Vector2 share) const;
};

enum class FillMethod { FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };
constexpr auto EnumNames(FillMethod) {
  return "FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise";
}

// How much of a sprite is shown, from 0 to 1. The two that go round begin at the top.
struct Fill {
  FillMethod Method = FillMethod::FromLeft;
  float Amount = 1;
};

// Of the sprite stretched over the area.
inline bool IsSolidAt(const Sprite& sprite, const Rect& area, Vector2 point) {
  return !area.IsEmpty() && sprite.IsSolidAt(area.ShareOf(point));
}

// Stretches the whole sprite over the area.
void DrawSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint = {});

// Stretches only what lies within the border. Margins shrink where the area is too small for them.
void DrawSlicedSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint = {});

// Repeats the sprite at its own size. The offset is the point of the pattern that lies at the area's lower
// left corner, so a growing one moves the pattern left and down. Tiles too many to draw are enlarged.
void DrawTiledSprite(DrawList& list, const Sprite& sprite, const Rect& area, Vector2 offsetInTiles = {},
                     Paint paint = {});

// Shows a part of the sprite: of its sliced drawing when filled from a side, else of its stretched one.
void DrawFilledSprite(DrawList& list, const Sprite& sprite, const Rect& area, Fill fill, Paint paint = {});

}  // namespace Engine
