/*
 * Declares a button that shows a price in one of several looks. The model supplies the texts, the
 * sprite and the identifier by which the view is chosen; the view in turn passes clicks to the
 * listener.
 */
#pragma once

#include "engine/Core/Event.h"
#include "game/UI/Widgets/WidgetWithViews.h"

namespace Tovra {

enum class EBuyButtonViewIdentifier { AFFORDABLE, CANT_AFFORD, FREE };
// The argument only picks the overload by its type. A new look must be added both here and in the
// enum.
constexpr auto EnumNames(EBuyButtonViewIdentifier) { return "AFFORDABLE, CANT_AFFORD, FREE"; }

class IBuyButtonModel {
 public:
  virtual ~IBuyButtonModel() = default;
  virtual std::string GetCostText() const = 0;
  virtual const Engine::Sprite* GetCurrencySprite() const = 0;
  virtual EBuyButtonViewIdentifier GetViewIdentifier() const = 0;
};

class IBuyButtonEventListener {
 public:
  // Comes from every look, CANT_AFFORD too, so the listener must look at the model's state before
  // it sells.
  virtual void OnBuyButtonClicked(IBuyButtonModel& model) = 0;

 protected:
  // Protected, as nobody may delete a listener through this interface: the widgets hold it only
  // weakly.
  ~IBuyButtonEventListener() = default;
};

// One look of a BuyButton. It may leave out the icon and the cost.
class BaseBuyButtonView
    : public BaseWidgetView<EBuyButtonViewIdentifier, IBuyButtonModel, IBuyButtonEventListener> {
 public:
  void Fields(Engine::FieldList& f);

 private:
  void RefreshInternal() override;
  void SubscribeToEventsInternal() override;
  void UnsubscribeToEventsInternal() override { _click = {}; }
  void OnButtonClicked();

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Image> _currencyIcon;
  Engine::Ref<Engine::Label> _costLabel;
  Engine::Subscription _click;
};

// Shows a price, and whether the player can pay it.
class BuyButton final : public WidgetWithViews<EBuyButtonViewIdentifier, BaseBuyButtonView, IBuyButtonModel,
                                               IBuyButtonEventListener> {
  // Needs a model to be set first.
  EBuyButtonViewIdentifier GetViewIdentifier() const override { return Model()->GetViewIdentifier(); }
};

}  // namespace Tovra
