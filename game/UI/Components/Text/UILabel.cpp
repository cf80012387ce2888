/*
 * Keeps a copy of a label's text, colour and size, and writes each change to both the copy and the
 * label. The getters answer from the copy, so a change made directly on the Label is not seen
 * here. Every accessor in this code first makes sure that the starting values were read, since it
 * may be called before Created.
 */
#include "game/UI/Components/Text/UILabel.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<UILabel> RegisteredUILabel;

}  // namespace

const std::string& UILabel::Text() {
  EnsureInitialized();
  return _displayValue;
}

void UILabel::SetText(std::string_view text) {
  EnsureInitialized();
  _displayValue = text;
  if (_label) _label->SetText(_displayValue);
}

Engine::Color UILabel::color() {
  EnsureInitialized();
  return _colorValue;
}

void UILabel::SetColor(Engine::Color color) {
  EnsureInitialized();
  _colorValue = color;
  if (_label) _label->SetColor(color);
}

float UILabel::FontSize() {
  EnsureInitialized();
  return _fontSizeValue;
}

void UILabel::SetFontSize(float size) {
  EnsureInitialized();
  _fontSizeValue = size;
  if (_label) _label->SetFontSize(size);
}

void UILabel::SetSortOrder(int order) {
  EnsureInitialized();
  _sortOrderValue = order;
  if (_label) _label->sorting().SetOrder(order);
}

void UILabel::Initialize() {
  // Set even where no label is found: EnsureInitialized then does not search again, and the
  // defaults stand in for the label's values.
  _isInitialized = true;
  _label = Engine::FindOn<Engine::Label>(Object());
  if (!_label) return;
  _displayValue = _label->Text();
  _colorValue = _label->color();
  _fontSizeValue = _label->Style().Size;
}

void UILabel::EnsureInitialized() {
  if (!_isInitialized) Initialize();
}

}  // namespace Tovra
