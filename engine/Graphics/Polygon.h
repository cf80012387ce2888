#pragma once

#include <array>

#include "engine/Graphics/DrawList.h"

namespace Engine {

// What straight cuts leave of a quad, with texture coordinates and paint to match.
class Polygon {
 public:
  explicit Polygon(const Quad& quad);

  int QuadCount() const { return _count < 3 ? 0 : (_count - 1) / 2; }
  Quad QuadAt(int index) const;

  // Keeps the side to which the normal points of the line through the point.
  void KeepSide(Vector2 point, Vector2 normal);
  // The bounds are its own.
  void KeepInside(const Rect& area, const Rect& bounds);

 private:
  // Each of four cuts adds at most one corner.
  static constexpr int MostCorners = 8;

  std::array<Vertex, MostCorners> _corners;
  int _count = 4;
};

}  // namespace Engine
