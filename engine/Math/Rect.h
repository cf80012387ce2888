#pragma once

#include <algorithm>

#include "engine/Math/Edges.h"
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
  constexpr Vector2 Center() const { return PointAt({0.5f, 0.5f}); }
  constexpr bool IsEmpty() const { return !(Min.X < Max.X && Min.Y < Max.Y); }
  constexpr bool Contains(Vector2 point) const {
    return point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;
  }

  // (0, 0) is the lower left corner, (1, 1) the upper right one.
  constexpr Vector2 PointAt(Vector2 share) const { return Min + Size() * share; }
  // The other way round; 0 on an axis without extent.
  constexpr Vector2 ShareOf(Vector2 point) const {
    return {Width() == 0 ? 0 : (point.X - Min.X) / Width(), Height() == 0 ? 0 : (point.Y - Min.Y) / Height()};
  }
  constexpr Rect PartAt(const Rect& shares) const { return {PointAt(shares.Min), PointAt(shares.Max)}; }
  constexpr Rect Inset(const Edges& edges) const {
    return {Min + Vector2{edges.Left, edges.Bottom}, Max - Vector2{edges.Right, edges.Top}};
  }
  // Empty where the two do not overlap.
  constexpr Rect Intersection(const Rect& other) const {
    return {{std::max(Min.X, other.Min.X), std::max(Min.Y, other.Min.Y)},
            {std::min(Max.X, other.Max.X), std::min(Max.Y, other.Max.Y)}};
  }
  constexpr Rect Union(const Rect& other) const {
    return {{std::min(Min.X, other.Min.X), std::min(Min.Y, other.Min.Y)},
            {std::max(Max.X, other.Max.X), std::max(Max.Y, other.Max.Y)}};
  }

  friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace Engine
