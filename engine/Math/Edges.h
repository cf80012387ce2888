#pragma once

namespace Engine {

// A distance inward from each side of a rectangle.
struct Edges {
  float Left = 0;
  float Bottom = 0;
  float Right = 0;
  float Top = 0;

  friend constexpr bool operator==(const Edges&, const Edges&) = default;
};

}  // namespace Engine
