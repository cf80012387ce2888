/*
 * Sends a coupon code to the server and shows the outcome in one of three views: loading, claimed
 * or no luck. The claim from CouponClaims::Begin ties the steps together: the request carries its
 * code and id, the reply is matched against it, and the rewards are read from it. Closing the
 * screen collects the rewards, if there are any by then.
 */
#include "game/UI/Popup/Rewards/PopupCouponClaim.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Rewards/CouponClaims.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Online/ApiRequest.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Player/InboxState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupCouponClaim, CouponRewardList> RegisteredPopupCouponClaim;

constexpr std::size_t MostWithoutScrolling = 3;

}  // namespace

void CouponRewardList::Show(Rewards rewards) {
  _rewards = std::move(rewards);
  Refresh();
}

void CouponRewardList::RefreshDisplayItem(GiftCard& card, const Engine::Ptr<EventRewardDrop>& reward) {
  const RewardKind* kind = RewardKind::Find(reward->RewardType());
  // A reward whose kind is not found gets the look of a boost.
  card.Show(kind ? kind->Type : ERewardType::Boost, reward->IconLarge(),
            "x" + NumberFormat::LetterSuffix(reward->CountFromReward(1), 1));
}

void PopupCouponClaim::ShowForCoupon(std::string_view code) {
  _claim = CouponClaims::Begin(code);
  Show();
  // A claim that already holds its rewards is shown at once, without asking the server.
  if (!_claim->Rewards.empty()) return ShowRewards();
  ShowView("Loading", Language::Lookup("coupon-title", "Coupon"));
  ApiRequest request("/players/coupon/claim");
  request.AddField("code", _claim->Code);
  // A reply that was lost comes again.
  request.AddField("requestId", _claim->RequestId);
  // The callback keeps the claim it asked for, since _claim may belong to another coupon when the
  // reply arrives.
  request.SetCallback([this, claim = _claim](const ApiResponse& reply) { OnClaimApiResult(claim, reply); });
  request.Send(*this);
}

void PopupCouponClaim::OnClaimApiResult(const Claim& claim, const ApiResponse& reply) {
  // The reply is taken in before anything else is checked, so it counts even if the screen has
  // closed or moved on to another coupon.
  const bool isGiven = CouponClaims::TakeReply(claim, reply);
  AnalyticsManager::Send(isGiven ? "coupon_claim" : "coupon_claim_limit_reached", {{"code", claim->Code}});
  // Another one has taken its place, and it waits for the next start.
  if (claim != _claim) return;
  if (!isGiven) {
    // A claim that is still open has had no verdict, so the reason differs from that of a coupon
    // that was turned down.
    _reason->Show(CouponClaims::IsOpen(claim) ? "Unheard" : "Refused");
    return ShowView("LimitReached", Language::Lookup("coupon-no-luck", "No luck"));
  }
  // If the screen closed during the wait, OnHide found no rewards and left the claim in place. Now
  // that they are here, it is called again to collect them.
  if (!IsVisible()) return OnHide();
  ShowRewards();
}

void PopupCouponClaim::ShowRewards() {
  ShowView("Claimed", Language::Lookup("coupon-given", "It's yours!"));
  const auto rewards = CouponClaims::RewardsOf(_claim);
  // Three rewards still use the plain list; a fourth switches to the scrolling one.
  const bool scrolls = rewards.size() > MostWithoutScrolling;
  _nonScrollingRewardListRoot->SetActive(!scrolls);
  _scrollingRewardListRoot->SetActive(scrolls);
  const auto& root = scrolls ? _scrollingRewardListRoot : _nonScrollingRewardListRoot;
  // Each root has a list of its own below it, and just the one in the active root is filled.
  Engine::FindBelow<CouponRewardList>(*root)->Show(rewards);
}

void PopupCouponClaim::ShowView(std::string_view view, std::string_view title) {
  _content->Show(view);
  _titleLabel->SetText(title);
}

void PopupCouponClaim::OnHide() {
  // Without rewards the claim is kept, as a reply may still come. With them it is cleared as it is
  // handed over, so a second call collects nothing.
  if (_claim && !_claim->Rewards.empty()) CouponClaims::Collect(std::exchange(_claim, {}));
}

void PopupCouponClaim::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("Content", _content);
  f("Reason", _reason);
  f("NonScrollingRewardListRoot", _nonScrollingRewardListRoot);
  f("ScrollingRewardListRoot", _scrollingRewardListRoot);
}

}  // namespace Tovra
