#pragma once

#include "game/Managers/Store/PurchaseProvider.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Sells for play money: a sheet as phones show it, which tells what is bought, for how much, and what the
// purse then still holds.
class PopupPayment final : public BasePopup<PopupPayment>, public PurchaseProvider {
 public:
  // The ways in which a real provider goes wrong.
  enum class Mishap { None, Declines, Fails, AnswersLate, AnswersTwice, AnswersAfterRestart };

  std::string PriceText(std::string_view productId, double dollars) const override;
  void Buy(std::string_view productId, double dollars, std::function<void(Answer)> answer) override;
  void Renew(std::string_view productId, double dollars) override;
  std::vector<PurchaseOrder> OpenOrders() const override;
  void Confirm(std::string_view orderId) override;
  void PayBack(std::string_view orderId) override;

  // Without a purchase there is nothing to show.
  void Open(const ScreenRequest&) override {}

  void Created() override;
  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

  Mishap mishap = Mishap::None;
  float LateSeconds = 10;

 private:
  void PayClicked();
  void Report(Answer answer);
  void Refresh();
  std::string NameOfProduct() const;

  std::string _productId;
  double _dollars = 0;
  std::function<void(Answer)> _answer;
  bool _isPaying = false;

  Engine::Ref<Engine::Label> _name, _price, _before, _after, _shortage;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::SceneObject> _payButton, _cancelButton, _afterRow, _waiting;
};

}  // namespace Tovra
