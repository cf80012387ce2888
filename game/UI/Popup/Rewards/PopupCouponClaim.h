#pragma once

#include <string_view>

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Rewards/GiftCard.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

struct CouponClaimState;
struct EventRewardDrop;
class ApiResponse;
class TransformToggle;

class CouponRewardList final : public UIListController<GiftCard, Engine::Ptr<EventRewardDrop>> {
 public:
  using Rewards = std::vector<Engine::Ptr<EventRewardDrop>>;

  void Show(Rewards rewards);

 private:
  Rewards GetDataItems() override { return _rewards; }
  void RefreshDisplayItem(GiftCard& card, const Engine::Ptr<EventRewardDrop>& reward) override;

  Rewards _rewards;
};

// Has the server check a coupon, and opens what it brings.
class PopupCouponClaim final : public BasePopup<PopupCouponClaim> {
 public:
  void ShowForCoupon(std::string_view code);
  // Reads Key.
  void Open(const ScreenRequest& request) override { ShowForCoupon(request.Key); }

  // Whichever way it closes, the player gets what he was shown.
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  using Claim = Engine::Ptr<CouponClaimState>;

  void OnClaimApiResult(const Claim& claim, const ApiResponse& reply);
  void ShowRewards();
  void ShowView(std::string_view view, std::string_view title);

  // Of the coupon that was asked for last.
  Claim _claim;
  Engine::Ref<Engine::Label> _titleLabel;
  Engine::Ref<TransformToggle> _content;
  // Why he gets nothing.
  Engine::Ref<TransformToggle> _reason;
  Engine::Ref<Engine::SceneObject> _nonScrollingRewardListRoot, _scrollingRewardListRoot;
};

}  // namespace Tovra
