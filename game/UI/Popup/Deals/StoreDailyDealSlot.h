#pragma once

#include <optional>

#include "game/Core/BaseComponent.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class VideoReward;

// One slot of the daily deals, in the store.
class StoreDailyDealSlot final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<DailyDealSlotState>& slot);

  // Claims what is free, and asks before it spends anything.
  void OnClick();
  // The boost that it held, which lies among the player's items.
  void OnUse();

  void Fields(Engine::FieldList& f);

 private:
  void ShowPrice();

  Engine::Ptr<DailyDealSlotState> _slot;
  std::optional<DailyDeal> _deal;
  Engine::Ptr<ConsumableBoostSetting> _boost;

  Engine::Ref<Engine::SceneObject> _buyButton, _useButton, _takenRoot, _lockedRoot, _dealRoot;
  Engine::Ref<Engine::Image> _picture, _frame, _currencyIcon;
  Engine::Ref<Engine::Label> _nameLabel, _amountLabel, _priceLabel, _lockedLabel;
  Engine::Ref<VideoReward> _adButton;
};

}  // namespace Tovra
