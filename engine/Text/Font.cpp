/*
 * Finds the first typeface that has a character, renders it into a page and remembers the finished
 * glyph. Lookups go from the ASCII arrays in the header to the hash maps here, and only then to
 * measuring or rendering. Glyphs are kept by address, so the containers that hold them and their
 * pages must not move their elements.
 */
#include "engine/Text/Font.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Storage/Resources.h"

namespace Engine {
namespace {

// In ems, between two of the widest digit.
constexpr float DigitGap = 0.04f;

bool IsDigit(char32_t character) { return character >= U'0' && character <= U'9'; }

}  // namespace

// One page exists from the start because MakeGlyph adds to the last one. NAN marks a kerning as
// not yet measured.
Font::Font(const Resources& resources, const std::vector<std::string>& typefaceNames)
    : _pages(1), _asciiKernings(AsciiCount * AsciiCount, NAN) {
  if (typefaceNames.empty()) throw std::invalid_argument("a font needs a typeface");
  for (const std::string& name : typefaceNames) _typefaces.emplace_back(name, resources.Read(name));
  _capitalHeight = _typefaces[0].Ink(U'H').Max.Y;
  // Has to run before any digit's glyph is made. If the widest ink is 0.52, every digit advances
  // by 0.56.
  for (char32_t digit = U'0'; digit <= U'9'; digit++) {
    if (const Typeface* typeface = TypefaceOf(digit)) {
      _digitAdvance = std::max(_digitAdvance, typeface->Ink(digit).Width() + DigitGap);
    }
  }
}

const Typeface* Font::TypefaceOf(char32_t character) const {
  for (const Typeface& typeface : _typefaces) {
    if (typeface.Has(character)) return &typeface;
  }
  return nullptr;
}

float Font::MeasureKerning(char32_t left, char32_t right) const {
  if (IsDigit(left) || IsDigit(right)) return 0;
  const Typeface* typeface = TypefaceOf(left);
  // Kerning is defined within one typeface, so a pair from two different ones gets none.
  return typeface && typeface == TypefaceOf(right) ? typeface->Kerning(left, right) : 0;
}

float Font::FindKerning(char32_t left, char32_t right) {
  // The left character fills the upper half, so "AV" and "VA" have separate entries.
  const std::uint64_t pair = std::uint64_t{left} << 32 | right;
  if (const auto known = _kernings.find(pair); known != _kernings.end()) return known->second;
  // Pairs with a missing character are not stored, so unknown characters cannot make the map grow.
  if (!TypefaceOf(left) || !TypefaceOf(right)) return 0;
  return _kernings[pair] = MeasureKerning(left, right);
}

const Glyph& Font::FindGlyph(char32_t character) {
  if (const auto known = _glyphs.find(character); known != _glyphs.end()) return known->second;
  const Typeface* typeface = TypefaceOf(character);
  if (!typeface) {
    if (!_missingGlyph) _missingGlyph = MakeGlyph(_typefaces[0], character);
    return *_missingGlyph;
  }
  const Glyph& glyph = _glyphs[character] = MakeGlyph(*typeface, character);
  // Rehashing an unordered_map does not move its elements, so this pointer stays good.
  if (character < AsciiCount) _asciiGlyphs[character] = &glyph;
  return glyph;
}

Glyph Font::MakeGlyph(const Typeface& typeface, char32_t character) {
  const DistanceField field = typeface.Render(character);
  const float advance = IsDigit(character) ? _digitAdvance : typeface.Advance(character);
  if (field.Distances.empty()) return {.Advance = advance};

  auto coordinates = _pages.back().Add(field);
  // A deque keeps its elements in place when it grows at the end, so the Page pointers of earlier
  // glyphs still hold.
  if (!coordinates) coordinates = _pages.emplace_back().Add(field);
  // Centres a digit's ink in the shared width: with an advance of 0.56 and the ink's centre at
  // 0.25, it moves right by 0.03.
  const Vector2 shift{IsDigit(character) ? advance / 2 - typeface.Ink(character).Center().X : 0, 0};
  return {&_pages.back(), MakeQuad({field.Area.Min + shift, field.Area.Max + shift}, coordinates.value(), {}),
          advance};
}

}  // namespace Engine
