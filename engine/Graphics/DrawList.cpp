#include "engine/Graphics/DrawList.h"

#include <algorithm>

namespace Engine {

void DrawList::Begin(PixelSize screen, Vector2 viewCenter) {
  _pixelsPerUnit = std::max(screen.Height, 1) / ReferenceHeight;
  _view = Rect::Around(viewCenter, {std::max(screen.Width, 1) / _pixelsPerUnit, ReferenceHeight});
  _placement = {};
  _quads.clear();
  _batches.clear();
}

void DrawList::Add(Material material, std::span<const Quad> quads) {
  if (_batches.empty() || _batches.back().material != material) _batches.push_back({material, _quads.size()});
  _batches.back().QuadCount += quads.size();
  for (Quad quad : quads) {
    for (Vertex& vertex : quad) vertex.Position = _placement.Point(vertex.Position);
    _quads.push_back(quad);
  }
}

void DrawList::Add(Material material, const Rect& area, const Rect& coordinates, Paint paint) {
  const Quad quad = MakeQuad(area, coordinates, paint);
  Add(material, {&quad, 1});
}

}  // namespace Engine
