#pragma once

#include "game/UI/Popup/Friends/PopupSocialFriend.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// The friends' postcards. They fill the width of the board, in two columns where there is room.
class FriendList final : public UIListController<PopupSocialFriend, Engine::Ptr<FriendState>> {
 public:
  // Those that are seen fall into their places, one after the other.
  void Drop();

  void Resized() override;

  std::function<void(const FriendRemoval&)> OnRemoveFriendClicked;

 private:
  std::vector<Engine::Ptr<FriendState>> GetDataItems() override;
  void RefreshDisplayItem(PopupSocialFriend& card, const Engine::Ptr<FriendState>& friendState) override;
};

}  // namespace Tovra
