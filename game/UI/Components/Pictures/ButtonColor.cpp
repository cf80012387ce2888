/*
 * Sets the normal and the pressed sprite of a button by its look, and remembers the look so that
 * asking for the same one again costs little. The object needs a Button with a graphic.
 */
#include "game/UI/Components/Pictures/ButtonColor.h"

#include <utility>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Components/Text/PriceColor.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ButtonColor> RegisteredButtonColor;

}  // namespace

void ButtonColor::SetLook(Look look) {
  // _look starts empty, so the first look is applied whichever it is.
  if (std::exchange(_look, look) == look) return;
  Engine::Button& button = *Engine::FindOn<Engine::Button>(Object());
  button.Graphic()->SetSprite(look == Look::Inviting ? _face : look == Look::Dull ? _dullFace : _greyFace);
  button.SetPressedSprite(look == Look::Inviting ? _pressedFace
                          : look == Look::Dull   ? _pressedDullFace
                                                 : nullptr);
}

void ButtonColor::SetAffordable(bool isAffordable, Engine::Label& price) {
  SetAffordable(isAffordable);
  // Set on each call, since the early return in SetLook knows only the button's look and nothing
  // of the label passed here.
  price.SetColor(PriceColor(isAffordable));
}

void ButtonColor::Fields(Engine::FieldList& f) {
  f("face", _face);
  f("pressedFace", _pressedFace);
  f("dullFace", _dullFace);
  f("pressedDullFace", _pressedDullFace);
  f("greyFace", _greyFace);
}

}  // namespace Tovra
