#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// What VIPs have, and the way to become one. The request's Source tells where the player came from.
class PopupVIPOffer final : public BasePopup<PopupVIPOffer> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void BuyClicked();
  void Refresh();

  std::string _source;

  Engine::Ref<Engine::Label> _profitText, _gemsText, _period, _price;
  Engine::Ref<Engine::SceneObject> _buyButton, _notYet;
};

}  // namespace Tovra
