#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Rewards/InventoryList.h"

namespace Tovra {

// What the player has won and not used yet, here or in the event where he stands.
class PopupInventory final : public BasePopup<PopupInventory> {
 public:
  void OnBeforeShow() override;
  void OnHide() override;
  // With the ways to more of them.
  void ShowActiveBoosts();
  void ShowCratesInStore();
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();
  void ShowMultiplier();

  std::vector<Engine::Ref<InventoryList>> _lists;
  Engine::Ref<Engine::SceneObject> _activeRoot, _milestoneDrops;
  Engine::Ref<Engine::Label> _activeLabel;
};

}  // namespace Tovra
