#include "engine/Text/TextLine.h"

#include <algorithm>

#include "engine/Graphics/DrawList.h"
#include "engine/Text/Font.h"
#include "engine/Text/Utf8.h"

namespace Engine {
namespace {

// Hands each glyph and its pen position to the visitor and answers the line's width, all in ems.
template <class Visitor>
float WalkLine(Font& font, std::string_view text, Visitor visit) {
  float pen = 0;
  for (char32_t previous = 0; !text.empty();) {
    const char32_t character = TakeCharacter(text);
    if (previous) pen += font.Kerning(previous, character);
    const Glyph& glyph = font.GlyphOf(character);
    visit(glyph, pen);
    pen += glyph.Advance;
    previous = character;
  }
  return pen;
}

// The edge of a letter is blurred over one pixel of the screen, whatever its size.
std::uint8_t EdgeBlur(float screenPixelsPerEm) {
  const float fieldPixelsPerScreenPixel = DistanceField::PixelsPerEm / std::max(screenPixelsPerEm, 1.0f);
  const float distancePerFieldPixel = 0.5f / DistanceField::Spread;
  return std::max<std::uint8_t>(ShareToByte(fieldPixelsPerScreenPixel * distancePerFieldPixel / 2), 1);
}

}  // namespace

float TextLineWidth(Font& font, std::string_view text, float size) {
  return size * WalkLine(font, text, [](const Glyph&, float) {});
}

void DrawTextLine(DrawList& list, Font& font, std::string_view text, float size, Vector2 start, Color color) {
  const Paint paint{.Tint = color.Bytes(),
                    .Edge = DistanceField::OnOutline,
                    .EdgeBlur = EdgeBlur(size * list.PixelsPerUnit())};
  WalkLine(font, text, [&](const Glyph& glyph, float pen) {
    if (!glyph.Page) return;
    const Vector2 origin = start + Vector2{pen * size, 0};
    const Rect area{origin + glyph.Area.Min * size, origin + glyph.Area.Max * size};
    list.Add({glyph.Page, Shading::Glyphs}, area, glyph.Coordinates, paint);
  });
}

}  // namespace Engine
