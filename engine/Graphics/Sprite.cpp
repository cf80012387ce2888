#include "engine/Graphics/Sprite.h"

#include <array>
#include <cmath>

namespace Engine {
namespace {

// Going without blending ends a batch, which only a backdrop's worth of pixels repays.
constexpr float LeastOpaqueArea = 512 * 512;

using Cuts = std::array<float, 4>;

Cuts Cut(float from, float to, float firstMargin, float lastMargin) {
  const float margins = firstMargin + lastMargin;
  const float shrink = margins > to - from ? (to - from) / margins : 1;
  return {from, from + firstMargin * shrink, to - lastMargin * shrink, to};
}

Rect Cell(const Cuts& columns, const Cuts& rows, int column, int row) {
  return {{columns[column], rows[row]}, {columns[column + 1], rows[row + 1]}};
}

}  // namespace

void DrawSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint) {
  const bool hidesAll = sprite.IsOpaque && paint.Tint.A == 255 && paint.Additive == 0;
  const bool isBackdrop = hidesAll && std::abs(area.Width() * area.Height()) >= LeastOpaqueArea;
  list.Add({sprite.Page, isBackdrop ? Shading::Opaque : Shading::Blended}, area.PartAt(sprite.Visible),
           sprite.Coordinates, paint);
}

void DrawSlicedSprite(DrawList& list, const Sprite& sprite, const Rect& area, Paint paint) {
  if (area.Width() <= 0 || area.Height() <= 0) return;
  const Edges& border = sprite.Border;
  const Cuts columns = Cut(area.Min.X, area.Max.X, border.Left, border.Right);
  const Cuts rows = Cut(area.Min.Y, area.Max.Y, border.Bottom, border.Top);
  const Cuts sourceColumns = Cut(0, 1, border.Left / sprite.Size.X, border.Right / sprite.Size.X);
  const Cuts sourceRows = Cut(0, 1, border.Bottom / sprite.Size.Y, border.Top / sprite.Size.Y);
  for (int row = 0; row < 3; row++) {
    for (int column = 0; column < 3; column++) {
      const Rect cell = Cell(columns, rows, column, row);
      if (cell.Width() <= 0 || cell.Height() <= 0) continue;
      list.Add({sprite.Page}, cell, sprite.Coordinates.PartAt(Cell(sourceColumns, sourceRows, column, row)),
               paint);
    }
  }
}

}  // namespace Engine
