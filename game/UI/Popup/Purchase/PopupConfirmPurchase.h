#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Purchase/PendingPurchase.h"

namespace Tovra {

// Asks before gems are spent. The game opens it through ConfirmPurchase.
class PopupConfirmPurchase final : public BasePopup<PopupConfirmPurchase> {
 public:
  void Confirm(GemPurchase purchase, PendingPurchase delivery);
  // Without a purchase there is nothing to show.
  void Open(const ScreenRequest&) override {}

  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  bool IsOnOffer() const;
  void ConfirmClicked();
  // In whole seconds.
  double TimeLeft() const;
  void ShowTimeLeft();

  GemPurchase _purchase;
  PendingPurchase _delivery;

  Engine::Ref<Engine::Label> _title, _description, _price, _timeLeft;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::SceneObject> _timer;
};

}  // namespace Tovra
