#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/Math/Pixels.h"
#include "engine/Math/Rect.h"

namespace Engine {

// A letter as the distance of each pixel from its outline, which draws sharply at any size.
struct DistanceField {
  static constexpr int PixelsPerEm = 64;
  // How many pixels to either side of the outline the distances reach.
  static constexpr int Spread = 10;
  static constexpr std::uint8_t OnOutline = 128;
  static constexpr float StepsPerEm = static_cast<float>(OnOutline) / Spread * PixelsPerEm;

  PixelSize Size;
  // Top row first; higher is further inside.
  std::vector<std::uint8_t> Distances;
  // In ems from the pen.
  Rect Area;
};

// A straight piece of an outline, a pixel or two long. Pixel centres lie on whole numbers, the top row at 0.
struct OutlinePiece {
  Vector2 From;
  Vector2 To;
};

// The distances of a letter, given its outline and how much of each pixel it covers.
std::vector<std::uint8_t> MeasureDistances(PixelSize size, std::span<const OutlinePiece> outline,
                                           std::span<const std::uint8_t> coverage);

}  // namespace Engine
