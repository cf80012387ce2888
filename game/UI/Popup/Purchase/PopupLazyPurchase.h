#pragma once

#include <optional>

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Purchase/PendingPurchase.h"
#include "game/UI/Popup/Purchase/Shortage.h"

namespace Tovra {

class VideoReward;

// Offers to cover a shortage with gems, or a small one with a video. The game opens it through Shortfall.
class PopupLazyPurchase final : public BasePopup<PopupLazyPurchase> {
 public:
  // As they are shown. There is no cost where gems cannot cover it.
  std::optional<int> GemCost() const { return _gemCost; }
  double CurrencyDifference() const { return _currencyDifference; }

  // Does nothing before the first tutorial is over.
  void ShowLazyPurchase(Shortage shortage, PendingPurchase retry);
  // Without a shortage there is nothing to show.
  void Open(const ScreenRequest&) override {}

  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  void ConfirmClicked();
  void StoreClicked();
  // To the map of the country whose cash is short.
  void TravelToCountry();
  void Settle(int gems);
  void ShowOffer();

  Shortage _shortage;
  PendingPurchase _retry;
  std::optional<int> _gemCost;
  double _currencyDifference = 0;

  Engine::Ref<Engine::Label> _title, _description, _amount, _price;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::SceneObject> _buyButton, _continueButton, _storeButton, _travelButton;
  Engine::Ref<Engine::SceneObject> _declineButton, _closeButton;
  Engine::Ref<VideoReward> _adButton;
};

}  // namespace Tovra
