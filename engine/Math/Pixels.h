#pragma once

namespace Engine {

struct PixelSize {
  int Width = 0;
  int Height = 0;

  friend constexpr bool operator==(PixelSize, PixelSize) = default;
};

// A pixel of a picture, counted from its upper left corner as picture files do.
struct PixelPoint {
  int X = 0;
  int Y = 0;

  friend constexpr bool operator==(PixelPoint, PixelPoint) = default;
};

}  // namespace Engine
