#pragma once

#include <array>

#include "engine/Math/Rect.h"

namespace Engine {

// An area cut into three columns and three rows by its margins, which shrink where it is too small for them.
struct Slices {
  using Cuts = std::array<float, 4>;

  static constexpr Slices Of(const Rect& area, const Edges& margins) {
    return {Cut(area.Min.X, area.Max.X, margins.Left, margins.Right),
            Cut(area.Min.Y, area.Max.Y, margins.Bottom, margins.Top)};
  }

  // Of an area of that size, in shares of it.
  static constexpr Slices SharesOf(Vector2 size, const Edges& margins) {
    if (!(size.X > 0 && size.Y > 0)) return Of({{0, 0}, {1, 1}}, {});
    return Of({{0, 0}, {1, 1}},
              {margins.Left / size.X, margins.Bottom / size.Y, margins.Right / size.X, margins.Top / size.Y});
  }

  constexpr Rect Cell(int column, int row) const {
    return {{Columns[column], Rows[row]}, {Columns[column + 1], Rows[row + 1]}};
  }

  friend constexpr bool operator==(const Slices&, const Slices&) = default;

  Cuts Columns{};
  Cuts Rows{};

 private:
  static constexpr Cuts Cut(float from, float to, float firstMargin, float lastMargin) {
    const float margins = firstMargin + lastMargin;
    if (margins <= 0 || margins <= to - from) return {from, from + firstMargin, to - lastMargin, to};
    const float meeting = from + (to - from) * firstMargin / margins;
    return {from, meeting, meeting, to};
  }
};

}  // namespace Engine
