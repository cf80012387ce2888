#include "engine/Graphics/DrawList.h"

#include <algorithm>

namespace Engine {
namespace {

std::uint16_t Pack(float coordinate) {
  return static_cast<std::uint16_t>(std::clamp(coordinate, 0.0f, 1.0f) * 65535 + 0.5f);
}

}  // namespace

void DrawList::Begin(PixelSize screen) {
  _pixelsPerUnit = std::max(screen.Height, 1) / ReferenceHeight;
  _view = Rect::Around({}, {std::max(screen.Width, 1) / _pixelsPerUnit, ReferenceHeight});
  _quads.clear();
  _batches.clear();
}

void DrawList::Add(Material material, const Rect& area, const Rect& coordinates, Paint paint) {
  if (_batches.empty() || _batches.back().material != material) _batches.push_back({material, _quads.size()});
  _batches.back().QuadCount++;

  const std::uint16_t left = Pack(coordinates.Min.X);
  const std::uint16_t bottom = Pack(coordinates.Min.Y);
  const std::uint16_t right = Pack(coordinates.Max.X);
  const std::uint16_t top = Pack(coordinates.Max.Y);
  _quads.push_back({{{area.Min, left, bottom, paint},
                     {{area.Max.X, area.Min.Y}, right, bottom, paint},
                     {area.Max, right, top, paint},
                     {{area.Min.X, area.Max.Y}, left, top, paint}}});
}

}  // namespace Engine
