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

void ButtonColor::SetAffordable(bool isAffordable) {
  if (std::exchange(_isAffordable, isAffordable) == isAffordable) return;
  Engine::Button& button = *Engine::FindOn<Engine::Button>(Object());
  button.Graphic()->SetSprite(isAffordable ? _face : _greyFace);
  button.SetPressedSprite(isAffordable ? _pressedFace : nullptr);
}

void ButtonColor::SetAffordable(bool isAffordable, Engine::Label& price) {
  SetAffordable(isAffordable);
  price.SetColor(PriceColor(isAffordable));
}

void ButtonColor::Fields(Engine::FieldList& f) {
  f("face", _face);
  f("pressedFace", _pressedFace);
  f("greyFace", _greyFace);
}

}  // namespace Tovra
