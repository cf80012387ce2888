#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/Graphics/DrawList.h"
#include "engine/Text/TextStyle.h"

namespace Engine {

// The quads of one text. It keeps its memory, so building it anew allocates nothing once it has been as long.
class TextMesh {
 public:
  // The box of the lines, without outline and shadow.
  const Rect& Bounds() const { return _bounds; }
  int LineCount() const { return _lineCount; }
  // The font size of its smallest letters, as they came to be. 0 for none.
  float SmallestSize() const;

  // Where a caret can stand in a text without tags: before its first character, and behind each. They reach
  // from the base line to the top of a capital, and have no width.
  static std::vector<Rect> Carets(std::string_view text, const TextStyle& style, const Rect& area);

  // An area without width or height is a place to align to, and limits nothing in that direction.
  void Build(std::string_view text, const TextStyle& style, const Rect& area);
  void Draw(DrawList& list, float opacity = 1) const;

 private:
  // What the paint of a quad is worked out from whenever opacity or scale change.
  struct Ink {
    float Size = 0;
    ColorBytes Tint;
    std::uint8_t Edge = 0;
    bool LiesBeneath = false;
  };

  // Neighbouring quads of one ink and page.
  struct Run {
    Texture* Page = nullptr;
    Ink ink;
    std::size_t QuadCount = 0;
  };

  struct InlineSprite {
    const Sprite* sprite = nullptr;
    Rect Area;
  };

  struct Placing;
  struct Layer;

  static Placing Place(std::string_view text, const TextStyle& style, const Rect& area);
  Paint PaintOf(const Ink& ink) const;
  void Repaint() const;
  void AddLayer(const Placing& placing, const Layer& layer);

  std::vector<Run> _runs;
  std::vector<InlineSprite> _sprites;
  float _spriteOpacity = 1;
  Rect _bounds;
  // Of the quads, which reach beyond the lines' box.
  Rect _reach;
  int _lineCount = 0;
  // Painted for the opacity and scale of the last drawing, which the next mostly shares.
  mutable std::vector<Quad> _quads;
  mutable float _opacity = 1;
  mutable float _pixelsPerUnit = 1;
};

// The room that a text needs to be built without shrinking, but for a word that is wider than a line of a
// text that shrinks. The width counts only where the style wraps.
Vector2 MeasureText(std::string_view text, const TextStyle& style, float wrapWidth);

}  // namespace Engine
