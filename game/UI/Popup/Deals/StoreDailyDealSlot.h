#pragma once

#include <optional>

#include "game/Core/BaseComponent.h"
#include "game/Managers/Store/DailyDeal.h"

namespace Tovra {

class VideoReward;

// One slot of the daily deals, in the store.
class StoreDailyDealSlot final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<DailyDealSlotState>& slot);

  // Claims what is free, and asks before it spends anything.
  void OnClick();

  void Fields(Engine::FieldList& f);

 private:
  void ShowPrice();

  Engine::Ptr<DailyDealSlotState> _slot;
  std::optional<DailyDeal> _deal;

  Engine::Ref<Engine::SceneObject> _buyButton, _takenRoot, _lockedRoot, _dealRoot;
  Engine::Ref<Engine::Image> _picture, _frame, _currencyIcon;
  Engine::Ref<Engine::Label> _nameLabel, _amountLabel, _priceLabel, _lockedLabel;
  Engine::Ref<VideoReward> _adButton;
};

}  // namespace Tovra
