#pragma once

#include <memory>
#include <span>

#include "engine/Forward.h"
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
  // In place of the tiles: a copy of a frame, which Replay hands over as it is, with a call for each batch.
  void Record(const Engine::DrawList& list);
  void Replay();

 private:
  struct Parts;

  std::unique_ptr<Parts> _parts;
};

}  // namespace Bench
