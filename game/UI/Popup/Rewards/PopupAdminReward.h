#pragma once

#include <optional>
#include <string_view>

#include "game/Managers/Rewards/AdminGift.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Rewards/GiftCard.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class AdminGiftList final : public UIListController<GiftCard, AdminGift::RewardsHolder> {
 public:
  void Show(const AdminGift& gift);

 private:
  std::vector<AdminGift::RewardsHolder> GetDataItems() override { return _rows; }
  void RefreshDisplayItem(GiftCard& card, const AdminGift::RewardsHolder& row) override;

  std::vector<AdminGift::RewardsHolder> _rows;
};

// A gift from those who run the server, with a few words from them.
class PopupAdminReward final : public BasePopup<PopupAdminReward> {
 public:
  // Everything is the player's before he sees it. Shows nothing where nothing can be given. The caller saves.
  void ShowForReward(std::string_view rows, std::string_view message);
  // The rows are the key, and the message comes from the source.
  void Open(const ScreenRequest& request) override { ShowForReward(request.Key, request.Source); }

  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  // Until what it holds has flown to its place.
  std::optional<AdminGift> _gift;
  Engine::Ref<Engine::Label> _messageLabel;
  Engine::Ref<AdminGiftList> _rewardList;
};

}  // namespace Tovra
