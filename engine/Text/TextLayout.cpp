/*
 * Breaks the letters of a text into lines and finds the scale at which they fit a room. Arrange
 * must come first: it reads the letters, and ShrinkInto and Balance only break the same ones
 * again. The letters are not resized; a smaller scale is tried by enlarging the room instead. Each
 * line is a view into the letters, which the next Arrange replaces.
 */
#include "engine/Text/TextLayout.h"

#include <algorithm>
#include <limits>

#include "engine/Text/Font.h"
#include "engine/Text/FontLibrary.h"

namespace Engine {
namespace {

// In ems. The capitals stand in the middle of it.
constexpr float LineHeight = 1.2f;
constexpr float SmallestScale = 0.5f;
// Each round halves the span from 0.5 to 1, which ends less than 0.008 wide.
constexpr int ShrinkingRounds = 6;
constexpr int BalancingRounds = 6;
// In units. A text for one line that would become smaller is rather broken.
constexpr float SmallestOnOneLine = 26;
// A text must fit the room that was measured for it, however that was rounded on the way.
constexpr float Tolerance = 1.0001f;

float LimitOf(float length) {
  return length > 0 ? length * Tolerance : std::numeric_limits<float>::infinity();
}

}  // namespace

TextLayout& TextLayout::Shared() {
  static TextLayout layout;
  return layout;
}

void TextLayout::Arrange(std::string_view text, const TextStyle& style, float wrapWidth) {
  Font& font = style.font ? *style.font : FontLibrary::Current().Default();
  _wraps = style.Wraps;
  _fontSize = style.Size;
  _lineSpacing = style.LineSpacing;
  _capitalHeight = font.CapitalHeight();
  ReadLetters(text, style, font, _letters);
  BreakLines(_wraps ? wrapWidth : 0);
}

float TextLayout::ShrinkInto(Vector2 room) {
  if (Fits(room)) return 1;
  if (_wraps) return ShrinkLinesInto(room);
  const auto share = [](float has, float needs) { return has > 0 && needs > has ? has / needs : 1; };
  // Room 300 for a width of 400 gives 0.75: size 36 becomes 27 and stays on one line, while 30
  // would become 22.5 and is broken if that allows a larger scale.
  const float onOneLine = std::max(std::min(share(room.X, _size.X), share(room.Y, _size.Y)), SmallestScale);
  if (onOneLine * _fontSize >= SmallestOnOneLine) return onOneLine;
  const float broken = ShrinkLinesInto(room);
  if (broken > onOneLine) return broken;
  // The attempt above has left the lines broken.
  BreakLines(0);
  return onOneLine;
}

// Halves its way to the narrowest width that needs no further line and breaks no word. The upper
// bound is the last width that worked, but the last one tried may have failed, so the lines are
// broken once more at the end.
void TextLayout::Balance() {
  const std::size_t count = _lines.size();
  if (count < 2 || _brokeWord) return;
  float tooNarrow = 0;
  float width = _size.X;
  for (int round = 0; round < BalancingRounds; round++) {
    const float tried = (tooNarrow + width) / 2;
    BreakLines(tried);
    (_lines.size() > count || _brokeWord ? tooNarrow : width) = tried;
  }
  BreakLines(width);
}

float TextLayout::ShrinkLinesInto(Vector2 room) {
  // Taken untried, so an answer of 0.5 does not promise a fit.
  float scale = SmallestScale;
  float tooLarge = 1;
  for (int round = 0; round < ShrinkingRounds; round++) {
    const float tried = (scale + tooLarge) / 2;
    BreakLines(room.X / tried);
    (Fits(room * (1 / tried)) ? scale : tooLarge) = tried;
  }
  BreakLines(room.X / scale);
  return scale;
}

// A smaller word reads better than a broken one.
bool TextLayout::Fits(Vector2 room) const {
  return !_brokeWord && _size.X <= LimitOf(room.X) && _size.Y <= LimitOf(room.Y);
}

void TextLayout::BreakLines(float width) {
  _lines.clear();
  _size = {};
  _middleDepth = 0;
  _brokeWord = false;
  // With capitals 0.7 high, 0.95 lies above the base line and 0.25 below, which leaves 0.25 over
  // and under the capitals.
  const float ascent = (LineHeight + _capitalHeight) / 2;
  float capitalsDepth = 0;
  float descent = 0;
  for (std::size_t first = 0, next = 0; first < _letters.size(); first = next) {
    next = EndOfLine(first, LimitOf(width));
    std::size_t end = next;
    if (_letters[end - 1].kind != Letter::Kind::SoftHyphen) {
      while (end > first && _letters[end - 1].kind != Letter::Kind::Visible) end--;
    }
    // An empty line still points at its first letter, by which Carets finds where lines begin.
    const std::span<const Letter> letters(&_letters[first], end - first);

    float size = letters.empty() ? _letters[first].Size : 0;
    for (const Letter& letter : letters) {
      if (letter.kind == Letter::Kind::Visible) size = std::max(size, letter.Size);
    }
    if (_lines.empty()) capitalsDepth = size * (ascent - _capitalHeight);
    const float depth =
        _lines.empty() ? size * ascent : _lines.back().Depth + (descent + size * ascent) * _lineSpacing;
    const float lineWidth = letters.empty() ? 0 : letters.back().Right - letters.front().Left;
    _lines.push_back({letters, lineWidth, depth});
    // Only now, since the depth above needed that of the line before.
    descent = size * (LineHeight - ascent);
    _size = {std::max(_size.X, lineWidth), depth + descent};
    _middleDepth = (capitalsDepth + depth) / 2;
  }
}

// Where the next line begins. Blanks never overflow, and a line takes at least one visible letter.
std::size_t TextLayout::EndOfLine(std::size_t first, float width) {
  const float left = _letters[first].Left;
  std::size_t wordStart = first;
  bool hasVisible = false;
  bool mayEnd = false;
  for (std::size_t index = first;; index++) {
    const Letter& letter = _letters[index];
    if (letter.kind == Letter::Kind::LineEnd) return index + 1;
    if (letter.kind == Letter::Kind::Blank) {
      mayEnd = hasVisible && (mayEnd || letter.MayEndLine);
      continue;
    }
    if (letter.kind == Letter::Kind::SoftHyphen) {
      mayEnd |= hasVisible && letter.MayEndLine && letter.Right - left <= width;
      continue;
    }
    // Before the overflow test, since the letter that overflows may itself begin the next line.
    // With letters 10 wide and a limit of 35, the c of "ab cd" ends at 40 and moves down; the
    // blank stays behind and is trimmed.
    if (mayEnd) wordStart = index;
    if (hasVisible && letter.Right - left > width) {
      if (wordStart > first) return wordStart;
      _brokeWord = true;
      return index;
    }
    hasVisible = true;
    mayEnd = letter.MayEndLine;
  }
}

}  // namespace Engine
