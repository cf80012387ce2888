#include "game/Managers/Rewards/WebShopRewards.h"

#include <algorithm>

#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/AdminGift.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"

namespace Tovra {
namespace {

// The others are kept as they are, to be opened when the player likes.
constexpr std::size_t MostCratesAtOnce = 10;

void Open(const RewardModel& crates, RewardsSource& rewards) {
  const auto chest = GameSettingsManager::FindStoreChest(crates.Id, rewards.Location());
  if (!chest) return;
  double left = crates.Amount;
  for (; left > 0 && rewards.Crates.size() < MostCratesAtOnce; left--) rewards.OpenCrate(chest->CrateType);
  if (left > 0) rewards.Add({crates.Id, ERewardType::Crate, left});
}

// Gears are an event's alone. Without one that the player has joined they have to wait.
bool FindPlace(RewardModel& reward, const RewardsSource& rewards) {
  if (reward.RewardType != ERewardType::Gears || !rewards.KeeperOf(reward).IsHome()) return true;
  const auto& event = EventManager::ActivePlayerEvent();
  if (event) reward.LocationId = event->Key;
  return static_cast<bool>(event);
}

}  // namespace

bool WebShopRewards::Add(const LinkActionWebShopPendingItemModel& item, RewardsSource& rewards) {
  const std::size_t before = rewards.Rewards.size();
  for (const auto& reward : RewardUtils::CreateRewardsFromWebShopPendingItem(item, rewards.Location())) {
    if (!(reward->Amount > 0 && reward->Amount <= AdminGift::MostOfOne)) {
      Quelmar::Dev::LogError("Nobody is given " + std::to_string(reward->Amount) + " of " + reward->Id);
    } else if (reward->RewardType == ERewardType::Crate) {
      Open(*reward, rewards);
    } else if (FindPlace(*reward, rewards)) {
      item.IsBonus ? rewards.AddExtra({reward}) : rewards.Add(RewardModels{reward});
    }
  }
  return rewards.Rewards.size() > before;
}

}  // namespace Tovra
