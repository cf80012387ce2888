#pragma once

#include <cmath>

namespace Engine {

// A point, a direction or a size in units. Y points up.
struct Vector2 {
  float X = 0;
  float Y = 0;

  float Length() const { return std::sqrt(X * X + Y * Y); }

  friend constexpr bool operator==(Vector2, Vector2) = default;
  friend constexpr Vector2 operator-(Vector2 a) { return {-a.X, -a.Y}; }
  friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.X + b.X, a.Y + b.Y}; }
  friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.X - b.X, a.Y - b.Y}; }
  friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.X * b.X, a.Y * b.Y}; }
  friend constexpr Vector2 operator*(Vector2 a, float factor) { return {a.X * factor, a.Y * factor}; }
};

}  // namespace Engine
