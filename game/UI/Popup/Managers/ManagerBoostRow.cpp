/*
 * Fills one row of labels from ready-made texts, and colours the next value by whether it differs
 * from the current one.
 */
#include "game/UI/Popup/Managers/ManagerBoostRow.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerBoostRow> RegisteredManagerBoostRow;

constexpr Engine::Color Improved{0.18f, 0.58f, 0.29f, 1};

}  // namespace

void ManagerBoostRow::Show(const Texts& texts, const Engine::Sprite* icon) {
  _name->SetText(texts.Name);
  _currentValue->SetText(texts.Current);
  _nextValue->SetText(texts.Next);
  // Compares the wording and not the numbers behind it, so a change that rounds to the same text
  // keeps the current value's colour.
  _nextValue->SetColor(texts.Next == texts.Current ? _currentValue->color() : Improved);
  _toolTip->SetText(texts.Tooltip);
  if (icon) _icon->SetSprite(icon);
}

void ManagerBoostRow::Fields(Engine::FieldList& f) {
  f("NameLabel", _name);
  f("CurrentValue", _currentValue);
  f("NextValue", _nextValue);
  f("ToolTip", _toolTip);
  f("Icon", _icon);
}

}  // namespace Tovra
