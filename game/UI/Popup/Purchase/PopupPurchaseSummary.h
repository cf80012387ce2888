#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Thanks for what works from now on, whichever screen sold it. All else is shown by the reveal of rewards.
class PopupPurchaseSummary final : public BasePopup<PopupPurchaseSummary> {
 public:
  // Key is the product.
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _name, _effect;
};

}  // namespace Tovra
