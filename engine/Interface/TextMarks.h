#pragma once

#include <vector>

#include "engine/Drawing/Drawable.h"

namespace Engine {

// The caret of a text that is being written, or what is selected of it.
class TextMarks final : public Drawable {
 public:
  // Of the carets that could stand there, those from the first to the last; the two are one for a caret.
  void Show(std::vector<Rect> carets, int first, int last);
  void Clear() { _areas.clear(); }

  void Draw(DrawList& list) override;

 private:
  std::vector<Rect> _areas;
};

}  // namespace Engine
