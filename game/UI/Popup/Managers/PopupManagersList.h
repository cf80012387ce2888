#pragma once

#include "game/UI/Popup/Managers/PopupManagerListItem.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// The cards of those who may manage the room of the screen above it: the unlocked first, each kind by rarity.
class PopupManagersList final
    : public UIListController<PopupManagerListItem, Engine::Ptr<ManagerLocationState>> {
 protected:
  // Gives every manager of the role a record at the location.
  std::vector<Engine::Ptr<ManagerLocationState>> GetDataItems() override;
  void RefreshDisplayItem(PopupManagerListItem& card,
                          const Engine::Ptr<ManagerLocationState>& manager) override;
};

}  // namespace Tovra
