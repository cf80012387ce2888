/*
 * Decides which referral crates the player has earned and hands out their goods. A crate is
 * unlocked by the account's referral count and collected once its id is in the account's list, so
 * no state is kept here.
 */
#include "game/Managers/Friends/ReferralCrates.h"

#include <algorithm>

#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra::ReferralCrates {
namespace {

// Needs a loaded game. Only IsAnyUncollected checks for one itself.
SavedAccount& Account() { return *BaseNonComponent::gameState()->Account; }

}  // namespace

bool IsUnlocked(const ReferralRewardSetting& crate) {
  return Account().TotalReferralCount >= crate.RequiredFriendCount;
}

bool IsCollected(const ReferralRewardSetting& crate) {
  const auto& collected = Account().ReferralCrateIdsCollected;
  return std::ranges::find(collected, crate.Id) != collected.end();
}

bool IsAnyUncollected() {
  return BaseNonComponent::gameState() &&
         std::ranges::any_of(GameSettingsManager::FindFriendReferralCrates(),
                             [](const auto& crate) { return IsUnlocked(*crate) && !IsCollected(*crate); });
}

const ReferralRewardSetting* Next() {
  const auto crates = GameSettingsManager::FindFriendReferralCrates();
  // The first locked crate in the order of the settings: if they need 1, 3 and 5 friends and the
  // player has 3, it is the one for 5.
  const auto next = std::ranges::find_if_not(crates, [](const auto& crate) { return IsUnlocked(*crate); });
  return next == crates.end() ? nullptr : &**next;
}

bool Collect(const ReferralRewardSetting& crate) {
  if (!IsUnlocked(crate) || IsCollected(crate)) return false;
  // An event's goods would end with it.
  RewardsSource goods(ERewardSourceType::CRATE, "Referral", ERewardDisplayType::POPUP, FirstLocationId);
  // Checked before the id is noted, so a crate that yielded nothing can still be collected later.
  if (goods.OpenCrate(crate.CrateReward).HoldsNothing()) return false;
  AnalyticsManager::Send("referral_reward_collect", {{"reward_id", crate.Id}});
  Account().ReferralCrateIdsCollected.push_back(crate.Id);
  RewardManager::GiveRewards(goods);
  // Comes last so that the save holds both the noted id and the goods.
  SaveRequests::SaveEverywhere();
  return true;
}

}  // namespace Tovra::ReferralCrates
