#pragma once

#include <vector>

#include "game/UI/Components/EagerFinger.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class ConsumableBoostInfoComponent;
class TransformToggle;
struct ConsumableBoostSetting;

// Starts a boost again, or extends it: one that the player holds, or else for gems.
class BoostRefillListItem final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<ConsumableBoostSetting>& boost);
  void ConfirmBoostOfferClicked();

  void Fields(Engine::FieldList& f);

 private:
  void AskForGems();

  Engine::Ref<ConsumableBoostInfoComponent> _card;
  Engine::Ref<TransformToggle> _inventoryButtonToggle;
  Engine::Ref<Engine::SceneObject> _discountedRoot, _runningRoot;
  Engine::Ref<Engine::Label> _discountCostLabel, _discountBadgeLabel, _inventoryCountLabel;
  EagerFinger _finger;
};

class BoostRefillList final
    : public UIListController<BoostRefillListItem, Engine::Ptr<ConsumableBoostSetting>> {
 public:
  void Show(std::vector<Engine::Ptr<ConsumableBoostSetting>> boosts);

 private:
  std::vector<Engine::Ptr<ConsumableBoostSetting>> GetDataItems() override { return _boosts; }
  void RefreshDisplayItem(BoostRefillListItem& item,
                          const Engine::Ptr<ConsumableBoostSetting>& boost) override {
    item.Show(boost);
  }

  std::vector<Engine::Ptr<ConsumableBoostSetting>> _boosts;
};

// Tells which boosts have run out since it was last shown, and offers them anew. It stays shut without any.
class PopupBoostExpired final : public BasePopup<PopupBoostExpired> {
 public:
  void Open(const ScreenRequest& request) override;
  void OnBeforeShow() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<BoostRefillList> _list;
};

}  // namespace Tovra
