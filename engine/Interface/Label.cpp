/*
 * Shows a text by a mesh that is built late and kept. The setters pass real changes to NoteChange,
 * which marks the mesh as stale and tells the listeners; Mesh builds it again at the next drawing
 * or question that needs it. Measuring and finding carets work from text and style and leave the
 * mesh alone.
 */
#include "engine/Interface/Label.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Label> RegisteredLabel;

void Label::SetText(std::string_view text) {
  if (text == _text) return;
  _text = text;
  NoteChange();
}

void Label::SetStyle(const TextStyle& style) {
  if (std::exchange(_style, style) != style) NoteChange();
}

void Label::SetFontSize(float size) {
  if (std::exchange(_style.Size, size) != size) NoteChange();
}

Vector2 Label::PreferredSize(float width) const { return MeasureText(_text, _style, width); }

std::vector<Rect> Label::Carets() const { return TextMesh::Carets(_text, _style, transform().Area()); }

void Label::Draw(DrawList& list) {
  if (!_text.empty() && Alpha() > 0) Mesh().Draw(list, Alpha());
}

void Label::Fields(FieldList& f) {
  Drawable::Fields(f);
  f("text", _text);
  f("font", _style.font);
  f("fontSize", _style.Size);
  f("align", _style.Horizontal);
  f("verticalAlign", _style.Vertical);
  f("wraps", _style.Wraps);
  f("shrinks", _style.ShrinksToFit);
  f("readsTags", _style.ReadsTags);
  f("onDark", _style.IsOnDark);
  f("lineSpacing", _style.LineSpacing);
  f("outline", _style.OutlineWidth);
  f("outlineColor", _style.OutlineColor);
  f("shadow", _style.ShadowOffset);
  f("shadowColor", _style.ShadowColor);
}

const TextMesh& Label::Mesh() const {
  // Opacity is left to the drawing, so that a fade sets no text.
  const Color solid{color().R, color().G, color().B};
  const Rect& area = transform().Area();
  // Area and colour are compared here because they can change without a call to NoteChange.
  if (_meshIsStale || area != _meshArea || solid != _meshColor) {
    TextStyle style = _style;
    style.color = solid;
    _mesh.Build(_text, style, area);
    _meshArea = area;
    _meshColor = solid;
    _meshIsStale = false;
  }
  return _mesh;
}

void Label::NoteChange() {
  IsBlank = _text.empty();
  // Marked before the event, so that a listener asking for the bounds gets those of the new text.
  _meshIsStale = true;
  OnContentChanged.Raise();
}

}  // namespace Engine
