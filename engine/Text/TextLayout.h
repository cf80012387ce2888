#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/Text/Letters.h"

namespace Engine {

// A text broken into lines, in units at its full size. It keeps its memory from text to text.
class TextLayout {
 public:
  struct Line {
    // Without the blanks at its end.
    std::span<const Letter> Letters;
    float Width = 0;
    // How far its base line lies below the top of the text.
    float Depth = 0;
  };

  // One serves all texts of the main thread, since nobody needs a layout for longer than a call.
  static TextLayout& Shared();

  std::span<const Line> Lines() const { return _lines; }
  // Of all lines, with the blanks between them.
  std::span<const Letter> Letters() const { return _letters; }
  Vector2 Size() const { return _size; }
  float CapitalHeight() const { return _capitalHeight; }
  // The depth that the eye takes for the middle: halfway from the first capitals' top to the last base line.
  float MiddleDepth() const { return _middleDepth; }
  // Whether a word was wider than a line.
  bool HasBrokenWord() const { return _brokeWord; }

  // A width or height that is not above 0 sets no limit.
  void Arrange(std::string_view text, const TextStyle& style, float wrapWidth);
  // Arranges the same text anew for the largest scale at which it fits the room, and answers that scale.
  float ShrinkInto(Vector2 room);
  // Makes the lines about as long as each other, without taking a further one, so that no word stands alone
  // on the last.
  void Balance();

 private:
  bool Fits(Vector2 room) const;
  float ShrinkLinesInto(Vector2 room);
  void BreakLines(float width);
  std::size_t EndOfLine(std::size_t first, float width);

  std::vector<Letter> _letters;
  std::vector<Line> _lines;
  bool _wraps = false;
  float _lineSpacing = 1;
  float _fontSize = 0;
  float _capitalHeight = 0;
  Vector2 _size;
  float _middleDepth = 0;
  bool _brokeWord = false;
};

}  // namespace Engine
