#include "engine/Text/Font.h"

#include "engine/Storage/Resources.h"

namespace Engine {

Font::Font(const Resources& resources, std::initializer_list<std::string> typefaceNames) : _pages(1) {
  for (const std::string& name : typefaceNames) _typefaces.emplace_back(name, resources.Read(name));
}

const Glyph& Font::GlyphOf(char32_t character) {
  const auto [entry, isNew] = _glyphs.try_emplace(character);
  if (isNew) entry->second = MakeGlyph(character);
  return entry->second;
}

float Font::Kerning(char32_t left, char32_t right) {
  const auto [entry, isNew] = _kernings.try_emplace(std::uint64_t{left} << 32 | right, 0.0f);
  if (isNew && &TypefaceOf(left) == &TypefaceOf(right)) entry->second = TypefaceOf(left).Kerning(left, right);
  return entry->second;
}

const Typeface& Font::TypefaceOf(char32_t character) const {
  for (const Typeface& typeface : _typefaces) {
    if (typeface.Has(character)) return typeface;
  }
  return _typefaces.at(0);
}

Glyph Font::MakeGlyph(char32_t character) {
  const Typeface& typeface = TypefaceOf(character);
  const DistanceField field = typeface.Render(character);
  Glyph glyph{.Area = field.Area, .Advance = typeface.Advance(character)};
  if (field.Distances.empty()) return glyph;

  const auto coordinates = _pages.back().Add(field);
  glyph.Coordinates = coordinates ? *coordinates : _pages.emplace_back().Add(field).value();
  glyph.Page = &_pages.back();
  return glyph;
}

}  // namespace Engine
