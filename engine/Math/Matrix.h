#pragma once

#include <cmath>
#include <optional>

#include "engine/Math/Rect.h"

namespace Engine {

// Where the axes and the origin of one plane lie in another.
struct Matrix {
  Vector2 Right{1, 0};
  Vector2 Up{0, 1};
  Vector2 Origin;

  // Scales first, then turns counter-clockwise, then moves.
  static Matrix Placing(Vector2 position, float degrees, Vector2 scale);

  constexpr Vector2 Direction(Vector2 direction) const { return Right * direction.X + Up * direction.Y; }
  constexpr Vector2 Point(Vector2 point) const { return Direction(point) + Origin; }
  // The smallest upright rectangle around the placed area.
  Rect Bounds(const Rect& area) const {
    const Vector2 across = Right * area.Width();
    const Vector2 upward = Up * area.Height();
    return Rect::Around(Point(area.Center()),
                        {std::abs(across.X) + std::abs(upward.X), std::abs(across.Y) + std::abs(upward.Y)});
  }
  // None when a scale of 0 has flattened the plane.
  std::optional<Matrix> Inverse() const;

  friend constexpr Matrix operator*(const Matrix& outer, const Matrix& inner) {
    return {outer.Direction(inner.Right), outer.Direction(inner.Up), outer.Point(inner.Origin)};
  }
  friend constexpr bool operator==(const Matrix&, const Matrix&) = default;
};

}  // namespace Engine
