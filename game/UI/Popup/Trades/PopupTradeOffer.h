#pragma once

#include <optional>

#include "game/Managers/Cards/CardTrade.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ManagerInfoComponent;
class StrainInfoComponent;
class TransformToggle;
class VideoReward;

// What changes hands on one side of a trade.
class TradeSideWidget final : public BaseComponent {
 public:
  void Show(const CardTrade::Side& side);
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformToggle> _toggle;
  Engine::Ref<StrainInfoComponent> _strain;
  Engine::Ref<ManagerInfoComponent> _manager;
  Engine::Ref<Engine::Label> _countLabel, _tokinsLabel;
};

// Offers the trade that the TradeOfferManager has prepared, and stays shut without one. Whoever closes it has
// declined, so that the next offer is another.
class PopupTradeOffer final : public BasePopup<PopupTradeOffer> {
 public:
  void Open(const ScreenRequest& request) override;
  void TradeAccepted();

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  std::optional<CardTrade> _trade;
  Engine::Ref<Engine::Label> _tradeDescription;
  Engine::Ref<TradeSideWidget> _input, _output;
  Engine::Ref<TransformToggle> _adViewToggle;
  Engine::Ref<VideoReward> _video;
};

}  // namespace Tovra
