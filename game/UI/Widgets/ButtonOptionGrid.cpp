/*
 * Fills a grid with a button for each text and reports the text of the one clicked. SetOptions
 * stores the texts and refreshes the list, which hands each button its own through
 * RefreshDisplayItem. A click goes the other way: the button looks for the grid above it and
 * raises that grid's event.
 */
#include "game/UI/Widgets/ButtonOptionGrid.h"

#include "engine/Arranging/Grid.h"
#include "engine/Interface/Label.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ButtonOptionGrid> RegisteredButtonOptionGrid;
const Engine::ComponentRegistration<GenericGridButton> RegisteredGenericGridButton;

}  // namespace

void GenericGridButton::Refresh() {
  // A button without a label still keeps its Value and reports it.
  if (_label) _label->SetText(Value);
}

void GenericGridButton::Clicked() {
  // A copy, as a listener may give the grid other options.
  if (const auto grid = Engine::FindAbove<ButtonOptionGrid>(Object()))
    grid->OnItemClicked.Raise(std::string(Value));
}

void GenericGridButton::Fields(Engine::FieldList& f) {
  f("Label", _label, Engine::FieldOption::MayBeAbsent);
  f("Value", Value);
  f("Clicked", &GenericGridButton::Clicked);
}

void ButtonOptionGrid::SetOptions(std::vector<std::string> options) {
  _options = std::move(options);
  Refresh();
}

void ButtonOptionGrid::SetCellSize(int x, int y) {
  Engine::FindOn<Engine::Grid>(ListRootObject())->SetCell({static_cast<float>(x), static_cast<float>(y)});
}

void ButtonOptionGrid::RefreshDisplayItem(GenericGridButton& button, const std::string& option) {
  button.Value = option;
  // Value must be set before this, as the label is written from it.
  button.Refresh();
}

}  // namespace Tovra
