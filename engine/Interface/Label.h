#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Text/TextMesh.h"

namespace Engine {

// A text in the rectangle of its object, in the interface or in the world. It is set anew only when it is
// drawn or measured after a change.
class Label final : public Drawable {
 public:
  const std::string& Text() const { return _text; }
  void SetText(std::string_view text);
  // Its colour is not used: the label has its own.
  const TextStyle& Style() const { return _style; }
  void SetStyle(const TextStyle& style);
  void SetFontSize(float size);
  // The room that the text asks for; a wrapping one at that width.
  Vector2 PreferredSize(float width) const;

  // Where a caret can stand, before each character and behind the last. Only for a text without tags.
  std::vector<Rect> Carets() const;
  // After shrinking, of the smallest letters.
  float DrawnFontSize() const { return Mesh().SmallestSize(); }

  // The box of the lines.
  Rect Bounds() const override { return Mesh().Bounds(); }
  void Draw(DrawList& list) override;
  void Fields(FieldList& f);

  // Raised when the preferred size may have changed.
  Event<> OnContentChanged;

 private:
  const TextMesh& Mesh() const;
  void NoteChange();

  std::string _text;
  TextStyle _style;
  mutable TextMesh _mesh;
  mutable Rect _meshArea;
  mutable Color _meshColor;
  mutable bool _meshIsStale = true;
};

}  // namespace Engine
