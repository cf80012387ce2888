#pragma once

#include "game/UI/Popup/Rewards/InventoryItemWidget.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// The slots of one type of item. A list that shows what does not fit into the first hides while it is empty.
class InventoryList final : public LimitedUIListController<InventoryItemWidget, InventoryItem> {
 public:
  void Refresh() override;
  void Fields(Engine::FieldList& f);

  InventoryItemType Type = InventoryItemType::Boost;

 private:
  std::vector<InventoryItem> GetDataItems() override;
  void RefreshDisplayItem(InventoryItemWidget& slot, const InventoryItem& item) override { slot.Show(item); }

  // Shows while every slot is empty.
  Engine::Ref<Engine::SceneObject> _hint;
};

}  // namespace Tovra
