#pragma once

#include <cstdint>
#include <deque>
#include <initializer_list>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Forward.h"
#include "engine/Text/GlyphPage.h"
#include "engine/Text/Typeface.h"

namespace Engine {

// One character, ready to be drawn. Its measures are in ems.
struct Glyph {
  // None for a blank.
  Texture* Page = nullptr;
  Rect Coordinates;
  Rect Area;
  float Advance = 0;
};

// Typefaces that stand in for each other: a character comes from the first that has it. What was asked once
// is kept, so asking again allocates nothing.
class Font {
 public:
  Font(const Resources& resources, std::initializer_list<std::string> typefaceNames);

  const Glyph& GlyphOf(char32_t character);
  float Kerning(char32_t left, char32_t right);

 private:
  const Typeface& TypefaceOf(char32_t character) const;
  Glyph MakeGlyph(char32_t character);

  std::vector<Typeface> _typefaces;
  std::deque<GlyphPage> _pages;
  std::unordered_map<char32_t, Glyph> _glyphs;
  std::unordered_map<std::uint64_t, float> _kernings;
};

}  // namespace Engine
