/*
 * Turns one pending web shop item into rewards of a RewardsSource. Add first makes the item's
 * contents and checks that each has a taker, and only then changes the source, passing crates to
 * Open and the rest to Add or AddExtra.
 */
#include "game/Managers/Rewards/WebShopRewards.h"

#include <algorithm>

#include "game/Managers/Rewards/AdminGift.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"

namespace Tovra {
namespace {

// The others are kept as they are, to be opened when the player likes.
constexpr std::size_t MostCratesAtOnce = 10;

void Open(const RewardModel& crates, RewardsSource& rewards) {
  const auto chest = GameSettingsManager::FindStoreChest(crates.Id, rewards.Location());
  if (!chest) return;
  double left = crates.Amount;
  // The limit counts all crates of the source, also those of earlier items. With none open yet, 14
  // crates give ten opened and one Crate reward of 4.
  for (; left > 0 && rewards.Crates.size() < MostCratesAtOnce; left--) rewards.OpenCrate(chest->CrateType);
  if (left > 0) rewards.Add({crates.Id, ERewardType::Crate, left});
}

}  // namespace

WebShopRewards::Outcome WebShopRewards::Add(const LinkActionWebShopPendingItemModel& item,
                                            RewardsSource& rewards) {
  const std::size_t before = rewards.Rewards.size();
  const RewardModels contents = RewardUtils::CreateRewardsFromWebShopPendingItem(item, rewards.Location());
  const auto hasTaker = [&](const auto& reward) {
    return rewards.KeeperOf(*reward).Takes(reward->RewardType);
  };
  // Must come before the loop, since a rolled crate cannot be taken back. Empty contents pass and
  // end as HoldsNothing.
  if (!std::ranges::all_of(contents, hasTaker)) return Outcome::Waits;
  for (const auto& reward : contents) {
    // Written as a negated range so that a NaN is refused too. The item's other rewards still go
    // in.
    if (!(reward->Amount > 0 && reward->Amount <= AdminGift::MostOfOne)) {
      Quelmar::Dev::LogError("Nobody is given " + std::to_string(reward->Amount) + " of " + reward->Id);
    } else if (reward->RewardType == ERewardType::Crate) {
      Open(*reward, rewards);
    } else {
      item.IsBonus ? rewards.AddExtra({reward}) : rewards.Add(RewardModels{reward});
    }
  }
  return rewards.Rewards.size() > before ? Outcome::Added : Outcome::HoldsNothing;
}

}  // namespace Tovra
