#include "engine/Math/Matrix.h"

#include <cmath>
#include <numbers>

namespace Engine {

Matrix Matrix::Placing(Vector2 position, float degrees, Vector2 scale) {
  if (degrees == 0) return {{scale.X, 0}, {0, scale.Y}, position};
  const float radians = degrees * (std::numbers::pi_v<float> / 180);
  const float cosine = std::cos(radians);
  const float sine = std::sin(radians);
  return {Vector2{cosine, sine} * scale.X, Vector2{-sine, cosine} * scale.Y, position};
}

std::optional<Matrix> Matrix::Inverse() const {
  const float determinant = Right.X * Up.Y - Right.Y * Up.X;
  if (!std::isnormal(determinant)) return std::nullopt;
  const float factor = 1 / determinant;
  Matrix inverse{Vector2{Up.Y, -Right.Y} * factor, Vector2{-Up.X, Right.X} * factor, {}};
  inverse.Origin = -inverse.Direction(Origin);
  return inverse;
}

}  // namespace Engine
