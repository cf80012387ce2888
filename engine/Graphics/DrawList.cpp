#include "engine/Graphics/DrawList.h"

#include <algorithm>

#include "engine/Graphics/Polygon.h"
#include "engine/Graphics/Texture.h"

namespace Engine {
namespace {

inline Rect BoundsOf(Vector2 a, Vector2 b, Vector2 c, Vector2 d) {
  return Rect{a, a}.Union({b, b}).Union(Rect{c, c}.Union({d, d}));
}

std::uint8_t Faded(std::uint8_t alpha, std::uint8_t opacity) { return (alpha * opacity + 127) / 255; }

bool HidesAll(const Vertex& vertex) { return vertex.paint.Tint.A == 255 && vertex.paint.Additive == 0; }

// Plain white is also found on the page that is being drawn with, which saves two changes of texture.
bool BorrowWhite(Quad& quad, Material wanted, Material current) {
  if (!wanted.texture || !wanted.texture->IsPlainWhite() || wanted.shading != current.shading) return false;
  if (!current.texture || !current.texture->WhitePixel()) return false;
  const Vector2 spot = current.texture->Coordinates(*current.texture->WhitePixel(), {1, 1}).Center();
  const Vertex white = MakeQuad({}, {spot, spot}, {})[0];
  for (Vertex& vertex : quad) vertex = {vertex.Position, white.U, white.V, vertex.paint};
  return true;
}

}  // namespace

void DrawList::Begin(PixelSize screen, Vector2 viewCenter) {
  _pixelsPerUnit = PixelsPerUnitOf(screen);
  _view = Rect::Around(viewCenter, ViewSizeOf(screen));
  _placement = {};
  _opacity = 255;
  _clip.reset();
  SetMask(nullptr);
  _quadCount = 0;
  _batches.clear();
  _masks.clear();
}

void DrawList::SetClip(const std::optional<Rect>& clip) {
  _clip = clip;
  NarrowShownArea();
}

void DrawList::SetMask(const ImageMask* mask) {
  _mask.reset();
  _maskBounds = Everywhere;
  if (mask) {
    const std::optional<MaskShape> shape = MaskShape::Of(*mask);
    if (!mask->Inverted) _maskBounds = shape ? mask->Placement.Bounds(mask->Area) : Rect{};
    if (shape) {
      if (_masks.empty() || _masks.back() != *shape) _masks.push_back(*shape);
      _mask = _masks.size() - 1;
    }
  }
  NarrowShownArea();
}

void DrawList::Add(Material material, std::span<const Quad> quads) {
  for (const Quad& given : quads) {
    Quad& quad = NewQuad();
    quad = given;
    int anyAlpha = 0;
    for (Vertex& vertex : quad) {
      vertex.Position = _placement.Point(vertex.Position);
      if (_opacity != 255) vertex.paint.Tint.A = Faded(vertex.paint.Tint.A, _opacity);
      anyAlpha |= vertex.paint.Tint.A;
    }
    const Rect bounds = BoundsOf(quad[0].Position, quad[1].Position, quad[2].Position, quad[3].Position);
    if (anyAlpha == 0 || bounds.Intersection(_shown).IsEmpty()) {
      _quadCount--;
    } else {
      KeepLastQuad(material, bounds);
    }
  }
}

// Every sprite comes this way, so the quad is written once, in its place.
void DrawList::Add(Material material, const Rect& area, const Rect& coordinates, const Paint& paint) {
  const std::uint8_t alpha = _opacity == 255 ? paint.Tint.A : Faded(paint.Tint.A, _opacity);
  const Vector2 left = _placement.Right * area.Min.X + _placement.Origin;
  const Vector2 right = _placement.Right * area.Max.X + _placement.Origin;
  const Vector2 bottom = _placement.Up * area.Min.Y;
  const Vector2 top = _placement.Up * area.Max.Y;
  const Rect bounds = BoundsOf(left + bottom, right + bottom, right + top, left + top);
  if (alpha == 0 || bounds.Intersection(_shown).IsEmpty()) return;

  Quad& quad = NewQuad();
  quad = MakeQuad({}, coordinates, paint);
  quad[0].Position = left + bottom;
  quad[1].Position = right + bottom;
  quad[2].Position = right + top;
  quad[3].Position = left + top;
  if (_opacity != 255) {
    for (Vertex& vertex : quad) vertex.paint.Tint.A = alpha;
  }
  KeepLastQuad(material, bounds);
}

void DrawList::NarrowShownArea() {
  _shown = _view.Intersection(_maskBounds).Intersection(_clip.value_or(Everywhere));
}

inline Quad& DrawList::NewQuad() {
  if (_quadCount == _quads.size()) [[unlikely]]
    _quads.resize(2 * _quadCount + 256);
  return _quads[_quadCount++];
}

inline void DrawList::KeepLastQuad(Material material, const Rect& bounds) {
  if (_clip && !(_clip->Contains(bounds.Min) && _clip->Contains(bounds.Max))) {
    CutLastQuad(material);
  } else {
    CountLastQuad(material);
  }
}

void DrawList::CutLastQuad(Material material) {
  Polygon polygon(_quads[_quadCount - 1]);
  _quadCount--;
  polygon.KeepInside(*_clip);
  for (int index = 0; index < polygon.QuadCount(); index++) {
    NewQuad() = polygon.QuadAt(index);
    CountLastQuad(material);
  }
}

inline void DrawList::CountLastQuad(Material material) {
  if (material.shading != Shading::Opaque && !_batches.empty() && _batches.back().material == material &&
      _batches.back().Mask == _mask) {
    _batches.back().QuadCount++;
  } else {
    FindBatchForLastQuad(material);
  }
}

void DrawList::FindBatchForLastQuad(Material material) {
  Quad& quad = _quads[_quadCount - 1];
  if (material.shading == Shading::Opaque && (_mask || !std::ranges::all_of(quad, HidesAll))) {
    material.shading = Shading::Blended;
  }
  Batch* const last = _batches.empty() ? nullptr : &_batches.back();
  if (last && last->Mask == _mask &&
      (last->material == material || BorrowWhite(quad, material, last->material))) {
    last->QuadCount++;
  } else {
    _batches.push_back({material, _quadCount - 1, 1, _mask});
  }
}

}  // namespace Engine
