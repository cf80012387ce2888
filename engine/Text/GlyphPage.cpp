/*
 * Packs distance fields into one square texture, kept in memory and copied to the graphics card on
 * demand. Add writes the pixels and widens the range of new rows; Upload sends that range and
 * empties it again.
 */
#include "engine/Text/GlyphPage.h"

#include <GLES2/gl2.h>

#include <algorithm>

#include "engine/Text/DistanceField.h"

namespace Engine {
namespace {

constexpr int Side = 1024;

}  // namespace

GlyphPage::GlyphPage() : Texture({Side, Side}, 1), _packer(Size()), _distances(Side * Side) {}

std::optional<Rect> GlyphPage::Add(const DistanceField& field) {
  const auto corner = _packer.Place(field.Size);
  if (!corner) return std::nullopt;
  for (int y = 0; y < field.Size.Height; y++) {
    std::copy_n(&field.Distances[y * field.Size.Width], field.Size.Width,
                &_distances[(corner->Y + y) * Side + corner->X]);
  }
  // A field 40 high placed at row 100 makes the range 100 to 140, the end excluded.
  _firstNewRow = std::min(_firstNewRow, corner->Y);
  _newRowsEnd = std::max(_newRowsEnd, corner->Y + field.Size.Height);
  MarkChanged();
  return Coordinates(*corner, field.Size);
}

void GlyphPage::Upload() {
  // glTexSubImage2D needs storage that an earlier glTexImage2D made, so the first upload sends the
  // whole page.
  if (_isOnCard && _firstNewRow < _newRowsEnd) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, _firstNewRow, Side, _newRowsEnd - _firstNewRow, GL_ALPHA,
                    GL_UNSIGNED_BYTE, &_distances[_firstNewRow * Side]);
  } else {
    glTexImage2D(GL_TEXTURE_2D, 0, GL_ALPHA, Side, Side, 0, GL_ALPHA, GL_UNSIGNED_BYTE, _distances.data());
  }
  _isOnCard = true;
  // Side and 0 form an empty range that the next min and max replace.
  _firstNewRow = Side;
  _newRowsEnd = 0;
}

}  // namespace Engine
