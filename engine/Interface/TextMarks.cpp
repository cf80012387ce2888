/*
 * Turns a range of caret rectangles into one caret or into a strip for each line, and draws these
 * as tinted white sprites.
 */
#include "engine/Interface/TextMarks.h"

#include "engine/Graphics/Sprite.h"
#include "engine/Graphics/SpriteLibrary.h"

namespace Engine {
namespace {

// In shares of a capital's height.
constexpr float CaretWidth = 0.1f;
constexpr float Overhang = 0.3f;
constexpr float SelectionOpacity = 0.3f;

}  // namespace

// If carets 0 to 2 stand on one line and 3 to 4 on the next, a range from 1 to 4 gives two strips,
// 1 to 2 and 3 to 4. Places beyond the last caret are left out.
void TextMarks::Show(std::vector<Rect> carets, int first, int last) {
  _areas.clear();
  SetAlpha(first == last ? 1 : SelectionOpacity);
  for (int index = first; index <= last && index < std::ssize(carets); index++) {
    const Rect& caret = carets[index];
    const float height = caret.Height();
    const Rect area{caret.Min - Vector2{CaretWidth / 2, Overhang} * height,
                    caret.Max + Vector2{CaretWidth / 2, Overhang} * height};
    // Each line has a strip of its own.
    if (_areas.empty() || _areas.back().Min.Y != area.Min.Y) {
      _areas.push_back(area);
    } else {
      _areas.back().Max = area.Max;
    }
  }
}

void TextMarks::Draw(DrawList& list) {
  for (const Rect& area : _areas) DrawSprite(list, SpriteLibrary::Current().Get("White"), area, paint());
}

}  // namespace Engine
