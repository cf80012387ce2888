/*
 * Turns a sprite and an area into quads on a draw list: stretched, sliced, tiled or partly filled.
 * Slices and tiles are clipped against a window by DrawWithin. A fill from a side is the sliced
 * drawing seen through a smaller window, while a round one is cut from a polygon. The plain
 * stretched drawing alone may switch to a larger copy, looked up in LargeCopies by the sprite's
 * address.
 */
#include "engine/Graphics/Sprite.h"

#include <cmath>
#include <numbers>

#include "engine/Graphics/LargeCopies.h"
#include "engine/Graphics/Polygon.h"
#include "engine/Graphics/Slices.h"
#include "engine/Graphics/Texture.h"
#include "engine/Platform/Platform.h"

namespace Engine {
namespace {

// Going without blending ends a batch, which only a backdrop's worth of pixels repays.
constexpr float LeastOpaqueArea = 512 * 512;
constexpr double MostTiles = 16384;

// Beyond this a sprite looks blurred.
constexpr float MostStretch = 1.3f;

// Its own pixels do while the larger copy is on its way.
const Sprite& SharpEnough(const DrawList& list, const Sprite& sprite, const Rect& area) {
  // Every sprite pays for this in every frame, so that it leaves out what a slight turn changes.
  if (area.Height() * std::abs(list.Placement().Up.Y) <= sprite.Size.Y * MostStretch) return sprite;
  const auto copy = LargeCopies.find(&sprite);
  if (copy == LargeCopies.end()) return sprite;
  Texture& page = *copy->second->Page;
  // Without a real clock the copy is taken at once, ready or not. Otherwise its loading begins
  // here and the original is drawn until a later frame finds the page ready.
  if (page.IsReady() || !Platform::Exists() || !Platform::Current().HasRealClock()) return *copy->second;
  page.Load();
  return sprite;
}

// The area must not be empty.
inline Material MaterialFor(const DrawList& list, const Sprite& sprite, const Rect& area) {
  if (!sprite.IsOpaque) return {sprite.Page};
  // Measured after the list's placement. 600 by 400 makes 240000, below the least area of 262144,
  // and stays blended.
  const Vector2 size = list.Placement().Bounds(area).Size();
  return {sprite.Page, size.X * size.Y >= LeastOpaqueArea ? Shading::Opaque : Shading::Blended};
}

// Draws what lies within the window of a piece of a page that is stretched over the cell.
void DrawWithin(DrawList& list, Material material, const Rect& cell, const Rect& coordinates,
                const Rect& window, Paint paint) {
  const Rect part = cell.Intersection(window);
  if (part.IsEmpty()) return;
  // A cell from 0 to 100 seen from 25 onwards starts at share 0.25, so the coordinates start a
  // quarter of the way in, too.
  list.Add(material, part, coordinates.PartAt({cell.ShareOf(part.Min), cell.ShareOf(part.Max)}), paint);
}

void DrawSlicesWithin(DrawList& list, const Sprite& sprite, const Rect& area, const Rect& window,
                      Paint paint) {
  if (area.IsEmpty()) return;
  const Material material = MaterialFor(list, sprite, window);
  // Only a sprite without a border is trimmed.
  if (sprite.Border == Edges{}) {
    DrawWithin(list, material, area.PartAt(sprite.Visible), sprite.Coordinates, window, paint);
    return;
  }
  const Slices target = Slices::Of(area, sprite.Border);
  // Target cuts are in the area's units, source cuts in shares of the sprite. A left margin of 20
  // on a sprite 100 wide cuts the source at 0.2 and an area 300 wide at 20, so the corner keeps
  // its size.
  const Slices source = Slices::SharesOf(sprite.Size, sprite.Border);
  const auto coordinatesOf = [&](int column, int row) {
    return sprite.Coordinates.PartAt(source.Cell(column, row));
  };
  if (window == area) {
    return list.AddSlices(material, MakeQuad(area, sprite.Coordinates, paint),
                          MakeQuad(target.Cell(1, 1), coordinatesOf(1, 1), paint));
  }
  for (int row = 0; row < 3; row++) {
    for (int column = 0; column < 3; column++) {
      DrawWithin(list, material, target.Cell(column, row), coordinatesOf(column, row), window, paint);
    }
  }
}

// Cuts each half of the sprite by itself, since more than half a turn is no convex shape. The side is 1 for
// clockwise and -1 for the other way.
void DrawSector(DrawList& list, const Sprite& sprite, const Rect& area, float turns, float side,
                Paint paint) {
  if (area.IsEmpty()) return;
  const float angle = turns * 2 * std::numbers::pi_v<float>;
  // Scaling by the area's size measures the turn in shares: an eighth of a turn points at the
  // corner of any area, square or not.
  const Vector2 hand = Vector2{side * std::sin(angle), std::cos(angle)} * area.Size();
  for (int half = 0; half < 2 && turns > 0.5f * half; half++) {
    Polygon polygon(MakeQuad(area.PartAt(sprite.Visible), sprite.Coordinates, paint));
    polygon.KeepSide(area.Center(), {half == 0 ? side : -side, 0});
    // With 0.75 turns the first half stays whole and the second is cut at the hand, which leaves
    // three quarters.
    if (turns < 0.5f * (half + 1)) polygon.KeepSide(area.Center(), Vector2{-hand.Y, hand.X} * side);
    for (int index = 0; index < polygon.QuadCount(); index++) {
      const Quad quad = polygon.QuadAt(index);
      list.Add({sprite.Page}, {&quad, 1});
    }
  }
}

// The tiles along one axis that reach into a stretch of it.
struct TileRun {
  TileRun(double areaStart, double offset, double tileSize, double from, double to) : Size(tileSize) {
    // Only the fraction of the offset counts, and floor makes that work for negative ones. With
    // area start 0, offset 0.25, size 100 and a stretch from 180 to 400, the origin is -25, Start
    // 175 and Count 3. The stretch must not begin before the area, as fmod takes the sign of its
    // first operand.
    const double origin = areaStart - (offset - std::floor(offset)) * Size;
    Start = from - std::fmod(from - origin, Size);
    Count = std::ceil((to - Start) / Size);
  }

  // Tile 0 at share 1 and tile 1 at share 0 give the same number, so neighbours meet exactly.
  float At(int tile, double share) const { return static_cast<float>(Start + (tile + share) * Size); }

  double Size = 0;
  double Start = 0;
  double Count = 0;
};

}  // namespace

bool Sprite::IsSolidAt(Vector2 share) const {
  if (Visible.IsEmpty() || !Visible.Contains(share)) return false;
  // The mask covers the visible part alone, so the share is converted from the whole sprite to
  // that part.
  return !hitMask || hitMask->IsSolidAt(Visible.ShareOf(share));
}

void DrawSprite(DrawList& list, const Sprite& original, const Rect& area, Paint paint) {
  const Sprite& sprite = SharpEnough(list, original, area);
  list.Add(MaterialFor(list, sprite, area), area.PartAt(sprite.Visible), sprite.Coordinates, paint);
}

void DrawSlicedSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint) {
  DrawSlicesWithin(list, sprite, area, area, paint);
}

void DrawTiledSprite(DrawList& list, const Sprite& sprite, const Rect& area, Vector2 offsetInTiles,
                     Paint paint) {
  // Brings what the list shows back into the area's units, so that only tiles in sight are counted
  // and drawn.
  const std::optional<Matrix> viewToArea = list.Placement().Inverse();
  if (!viewToArea || list.ShownArea().IsEmpty() || !(sprite.Size.X > 0 && sprite.Size.Y > 0)) return;
  const Rect shown = area.Intersection(viewToArea->Bounds(list.ShownArea()));
  if (shown.IsEmpty()) return;

  // Each doubling roughly quarters the count: 2 by 2 tiles over 1000 by 1000 make 250000, then
  // 62500, then 15625, which fits.
  for (double scale = 1;; scale *= 2) {
    const TileRun columns(area.Min.X, offsetInTiles.X, sprite.Size.X * scale, shown.Min.X, shown.Max.X);
    const TileRun rows(area.Min.Y, offsetInTiles.Y, sprite.Size.Y * scale, shown.Min.Y, shown.Max.Y);
    const double count = columns.Count * rows.Count;
    if (!std::isnormal(count)) return;
    if (count > MostTiles) continue;

    const Material material = MaterialFor(list, sprite, shown);
    const auto [from, to] = sprite.Visible;
    for (int row = 0; row < rows.Count; row++) {
      for (int column = 0; column < columns.Count; column++) {
        const Rect tile{{columns.At(column, from.X), rows.At(row, from.Y)},
                        {columns.At(column, to.X), rows.At(row, to.Y)}};
        DrawWithin(list, material, tile, sprite.Coordinates, area, paint);
      }
    }
    return;
  }
}

void DrawFilledSprite(DrawList& list, const Sprite& sprite, const Rect& area, Fill fill, Paint paint) {
  // Written as a negation so that NaN draws nothing, too.
  if (!(fill.Amount > 0)) return;
  const float amount = std::min(fill.Amount, 1.0f);
  const auto drawShares = [&](const Rect& shares) {
    // The slices are laid out for the whole area and only the window grows, so the border does not
    // move as the amount rises.
    DrawSlicesWithin(list, sprite, area, area.PartAt(shares), paint);
  };
  switch (fill.Method) {
    case FillMethod::FromLeft:
      return drawShares({{0, 0}, {amount, 1}});
    case FillMethod::FromRight:
      return drawShares({{1 - amount, 0}, {1, 1}});
    case FillMethod::FromBottom:
      return drawShares({{0, 0}, {1, amount}});
    case FillMethod::FromTop:
      return drawShares({{0, 1 - amount}, {1, 1}});
    case FillMethod::Clockwise:
      return DrawSector(list, sprite, area, amount, 1, paint);
    case FillMethod::CounterClockwise:
      return DrawSector(list, sprite, area, amount, -1, paint);
  }
}

}  // namespace Engine
