/*
 * Tells a list's order by one arrow and one label, and leaves the sorting itself to others.
 */
#include "game/UI/Widgets/SortButton.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<SortButton> RegisteredSortButton;

}  // namespace

void SortButton::Show(bool isHighToLow) {
  // A height of -1 mirrors the arrow upside down, so one picture serves both orders.
  _arrow->transform().SetScale({1, isHighToLow ? -1.0f : 1.0f});
  _label->SetText(isHighToLow ? Language::Lookup("pick-strain-high-to-low", "Best first")
                              : Language::Lookup("pick-strain-low-to-high", "Best last"));
}

void SortButton::Fields(Engine::FieldList& f) {
  f("Arrow", _arrow);
  f("Label", _label);
}

}  // namespace Tovra
