#pragma once

#include <memory>
#include <span>

#include "engine/Math/Pixels.h"
#include "engine/Math/Rect.h"

namespace Bench {

// Draws moving quads from a flat array with one call of SDL_RenderGeometry, in a window of its own. It needs
// a running video system and leaves its own graphics context current.
class GeometryRival {
 public:
  struct Tile {
    // In pixels.
    Engine::Rect Area;
    Engine::Rect Coordinates;
  };

  GeometryRival(Engine::PixelSize screen, Engine::PixelSize page, std::span<const Tile> tiles);
  ~GeometryRival();

  void DrawFrame(float shift);

 private:
  struct Parts;

  std::unique_ptr<Parts> _parts;
};

}  // namespace Bench
