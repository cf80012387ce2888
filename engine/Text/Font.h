#pragma once

#include <array>
#include <cmath>
#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Forward.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Text/GlyphPage.h"
#include "engine/Text/Typeface.h"

namespace Engine {

// One character, ready to be drawn. Its measures are in ems.
struct Glyph {
  // None for a blank.
  Texture* Page = nullptr;
  // Around the pen, still to be painted.
  Quad Shape;
  float Advance = 0;
};

// Typefaces that stand in for each other: a character comes from the first that has it. What was asked once
// is kept, so asking again allocates nothing. All digits are equally wide, so that counters stand still.
class Font {
 public:
  // Throws when there is no typeface, or one is missing or no font file.
  Font(const Resources& resources, const std::vector<std::string>& typefaceNames);

  float CapitalHeight() const { return _capitalHeight; }

  const Glyph& GlyphOf(char32_t character) {
    return character < AsciiCount && _asciiGlyphs[character] ? *_asciiGlyphs[character]
                                                             : FindGlyph(character);
  }

  float Kerning(char32_t left, char32_t right) {
    if ((left | right) >= AsciiCount) return FindKerning(left, right);
    float& kerning = _asciiKernings[left * AsciiCount + right];
    if (std::isnan(kerning)) kerning = MeasureKerning(left, right);
    return kerning;
  }

 private:
  static constexpr char32_t AsciiCount = 128;

  const Typeface* TypefaceOf(char32_t character) const;
  float MeasureKerning(char32_t left, char32_t right) const;
  float FindKerning(char32_t left, char32_t right);
  const Glyph& FindGlyph(char32_t character);
  Glyph MakeGlyph(const Typeface& typeface, char32_t character);

  std::vector<Typeface> _typefaces;
  float _capitalHeight = 0;
  float _digitAdvance = 0;
  std::deque<GlyphPage> _pages;
  std::unordered_map<char32_t, Glyph> _glyphs;
  // Shared by all characters that no typeface has, or a text of them could fill any number of pages.
  std::optional<Glyph> _missingGlyph;
  std::unordered_map<std::uint64_t, float> _kernings;
  std::array<const Glyph*, AsciiCount> _asciiGlyphs{};
  // No number where it has not been measured yet.
  std::vector<float> _asciiKernings;
};

}  // namespace Engine
