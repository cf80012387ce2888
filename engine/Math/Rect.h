#pragma once

#include "engine/Math/Vector2.h"

namespace Engine {

// An upright rectangle from its lower left to its upper right corner.
struct Rect {
  Vector2 Min;
  Vector2 Max;

  static constexpr Rect Around(Vector2 center, Vector2 size) {
    return {center - size * 0.5f, center + size * 0.5f};
  }

  constexpr Vector2 Size() const { return Max - Min; }
  constexpr float Width() const { return Max.X - Min.X; }
  constexpr float Height() const { return Max.Y - Min.Y; }

  // (0, 0) is the lower left corner, (1, 1) the upper right one.
  constexpr Vector2 PointAt(Vector2 share) const { return Min + Size() * share; }
  constexpr Rect PartAt(const Rect& shares) const { return {PointAt(shares.Min), PointAt(shares.Max)}; }

  friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace Engine
