/*
 * Fills one look of a buy button with the currency's sprite and the cost from its model, and
 * reports a click to the listener. Both parts are optional, so a look without a price needs only
 * its button.
 */
#include "game/UI/Widgets/BuyButton.h"

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<BuyButton> RegisteredBuyButton;
const Engine::ComponentRegistration<BaseBuyButtonView> RegisteredBaseBuyButtonView;

}  // namespace

void BaseBuyButtonView::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  BaseWidgetView::Fields(f);
  f("button", _button);
  f("currencyIcon", _currencyIcon, MayBeAbsent);
  f("costLabel", _costLabel, MayBeAbsent);
}

void BaseBuyButtonView::RefreshInternal() {
  // Reads the model unchecked: the widget refreshes only while it has one.
  if (_currencyIcon) _currencyIcon->SetSprite(Model()->GetCurrencySprite());
  if (_costLabel) _costLabel->SetText(Model()->GetCostText());
}

void BaseBuyButtonView::SubscribeToEventsInternal() {
  // The subscription lasts as long as _click holds it.
  _click = _button->OnClick.Subscribe(*this, &BaseBuyButtonView::OnButtonClicked);
}

void BaseBuyButtonView::OnButtonClicked() {
  // A share of its own, as the listener may dispose of the button.
  if (const auto model = Model(); model && listener()) listener()->OnBuyButtonClicked(*model);
}

}  // namespace Tovra
