#include "engine/Text/GlyphPage.h"

#include <GLES2/gl2.h>

#include <algorithm>

#include "engine/Text/Typeface.h"

namespace Engine {
namespace {

constexpr int Side = 1024;

}  // namespace

GlyphPage::GlyphPage() : Texture({Side, Side}), _packer(Size()), _distances(Side * Side) {}

std::optional<Rect> GlyphPage::Add(const DistanceField& field) {
  const auto corner = _packer.Place(field.Size);
  if (!corner) return std::nullopt;
  for (int y = 0; y < field.Size.Height; y++) {
    std::copy_n(&field.Distances[y * field.Size.Width], field.Size.Width,
                &_distances[(corner->Y + y) * Side + corner->X]);
  }
  MarkChanged();
  return Coordinates(*corner, field.Size);
}

void GlyphPage::Upload() {
  glTexImage2D(GL_TEXTURE_2D, 0, GL_ALPHA, Side, Side, 0, GL_ALPHA, GL_UNSIGNED_BYTE, _distances.data());
}

}  // namespace Engine
