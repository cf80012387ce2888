/*
 * Takes a coupon from its code to its rewards in steps that survive a restart. Begin records a
 * claim in the inbox and saves it, TakeReply stores the rewards text of the server's answer or
 * drops the claim, and Collect turns that text into a crate and opens it. The claim's place in
 * Inbox().Coupons is the shared state: as long as it is listed, it is open.
 */
#include "game/Managers/Rewards/CouponClaims.h"

#include <algorithm>

#include "engine/Core/Guid.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Rewards/AdminGift.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/JsonHelper.h"

namespace Tovra::CouponClaims {
namespace {

using Drops = std::vector<Engine::Ptr<EventRewardDrop>>;

InboxState& Inbox() { return *BaseNonComponent::gameState()->Account->Inbox; }

// Missing for what no crate can hold, for a number that can only be a slip, and for gears while nobody needs
// them.
Engine::Ptr<LootBoxEntrySetting> LineFor(const EventRewardDrop& reward, std::string_view crate) {
  const auto line = LootBoxEntrySetting::CreateFromEventReward(reward, crate, CrateSkinType::Crate1);
  // Both ends of the range must fit: a line of 1 to 2,000,000 is refused because of its upper end.
  const bool isSane = line && line->QuantityMin >= 1 && line->QuantityMax <= AdminGift::MostOfOne;
  const bool hasTaker =
      isSane && (!line->IsGearsEntry() || Keeper::IsThereFor(ERewardType::Gears, FirstLocationId));
  return hasTaker ? line : nullptr;
}

}  // namespace

Claim Begin(std::string_view code) {
  // A code entered again gets its earlier claim back, and with it the same RequestId and any
  // rewards already stored.
  if (Claim earlier = Inbox().FindCoupon(code)) return earlier;
  const auto claim = Engine::MakePtr<CouponClaimState>();
  claim->Code = code;
  claim->RequestId = Engine::NewGuid();
  Inbox().Coupons.push_back(claim);
  SaveRequests::SaveLocally();
  return claim;
}

bool TakeReply(const Claim& claim, const ApiResponse& reply) {
  if (reply.ContainsKey("rewards") && !reply.ContainsKey("error")) {
    claim->Rewards = reply.Get("rewards").Text;
  } else if (reply.Success() || reply.IsRefused()) {
    std::erase(Inbox().Coupons, claim);
  }
  SaveRequests::SaveLocally();
  // Looks at the claim and not at the reply, so rewards kept from an earlier reply count as well.
  return !claim->Rewards.empty();
}

bool IsOpen(const Claim& claim) { return std::ranges::count(Inbox().Coupons, claim) > 0; }

Drops RewardsOf(const Claim& claim) {
  // Text that cannot be read gives an empty list. Null drops and those that LineFor refuses are
  // then logged and removed before ForPlayer sees the list.
  Drops drops = JsonHelper::Deserialize<Drops>(claim->Rewards).value_or(Drops());
  std::erase_if(drops, [&](const auto& drop) {
    if (drop && LineFor(*drop, claim->Code)) return false;
    Quelmar::Dev::LogError("A coupon's reward was refused: " + (drop ? drop->mRewardType : "nothing"));
    return true;
  });
  return EventRewardDrop::ForPlayer(drops);
}

void Collect(const Claim& claim) {
  // Removing the claim is what guards against a second payout: whoever comes later erases nothing
  // and leaves.
  if (std::erase(Inbox().Coupons, claim) == 0) return;
  const auto crate = Engine::MakePtr<LootBoxSetting>();
  crate->Id = claim->Code + "_rewards";
  // RewardsOf tried its lines under the coupon's code; here they are made anew under the crate's
  // own id.
  for (const auto& drop : RewardsOf(claim)) crate->BoxEntries.push_back(LineFor(*drop, crate->Id));
  RewardManager::GiveRewards(
      RewardsSource(ERewardSourceType::CRATE, crate->Id, ERewardDisplayType::POPUP, FirstLocationId)
          .OpenLootBox(crate, true));
  // Saved once the rewards are booked, so the claim's removal is written together with them.
  SaveRequests::SaveLocally();
}

}  // namespace Tovra::CouponClaims
