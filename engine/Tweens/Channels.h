#pragma once

#include <array>

#include "engine/Math/Color.h"
#include "engine/Math/Vector2.h"

namespace Engine {

// A number, a vector or a colour in the one form that tweens compute with.
struct Channels {
  // One number stands for all channels, so that it serves as a scale too.
  Channels(double number = 0) : Values{number, number, number, number} {}
  Channels(Vector2 vector) : Values{vector.X, vector.Y} {}
  Channels(Color color) : Values{color.R, color.G, color.B, color.A} {}

  explicit operator double() const { return Values[0]; }
  explicit operator float() const { return At(0); }
  explicit operator Vector2() const { return {At(0), At(1)}; }
  explicit operator Color() const { return {At(0), At(1), At(2), At(3)}; }

  float At(std::size_t index) const { return static_cast<float>(Values[index]); }
  Channels operator+(const Channels& other) const;
  // Exactly this at a share of 0, and exactly the other at 1.
  Channels Towards(const Channels& other, double share) const;

  std::array<double, 4> Values;
};

}  // namespace Engine
