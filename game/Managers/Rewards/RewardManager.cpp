/*
 * Books rewards into the player's state and then shows them, in a popup or as icons that fly to
 * where they are kept. GiveRewards books from the source but shows a copy, from which refused
 * rewards are struck. Booking and flight both ask a Keeper for the location and RewardKind for
 * what to do there. The instance also holds a list of cached rewards, whose amounts can be summed
 * by type or by content.
 */
#include "game/Managers/Rewards/RewardManager.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardFlight.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Cards/CardState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RewardManager> RegisteredRewardManager;

// The others stay where the screen of their source shows them.
bool GoesToInventory(const RewardsSource& source) {
  using enum ERewardSourceType;
  return source.SourceType == CRATE || source.SourceType == DAILY_DEAL || source.SourceType == FREE_CRATE;
}

}  // namespace

void RewardManager::GiveRewards(const RewardsSource& source) {
  // A copy, because refused rewards are removed from it while the loop still runs over the source.
  RewardsSource shown = source;
  _timeLastGiven = TimeManager::Time();
  for (const auto& reward : source.Rewards) {
    // Guarded one by one, so that a failure in one reward does not keep the next from being
    // booked.
    Engine::Guarded("Reward", [&] {
      const Keeper keeper = source.KeeperOf(*reward);
      const std::string& location = keeper.LocationId();
      // Fetched before booking, since whether the card was locked can no longer be told
      // afterwards. Null for what has no strain or manager record.
      const auto card = RewardKind::Of(reward->RewardType).Card(reward->Id, location);
      const bool wasLocked = card && !card->IsUnlocked();
      if (!Book(*reward, location, source.SourceId, source.IsPaid())) shown.Remove(reward);
      if (card) reward->HasUnlocked = wasLocked && card->IsUnlocked();
    });
  }
  // The caller has yet to save them.
  Engine::Guarded("Showing rewards", [&] {
    // Display types other than POPUP and DOOBER show nothing; the rewards are booked all the same.
    if (shown.DisplayType == ERewardDisplayType::POPUP) ShowPopupForRewards(shown);
    if (shown.DisplayType != ERewardDisplayType::DOOBER) return;
    for (const auto& reward : shown.Rewards) ShowDooberForReward(shown, *reward);
  });
}

bool RewardManager::Book(const RewardModel& reward, std::string_view locationId, std::string_view source,
                         bool isPaid) {
  int amount = 0;
  // Amounts are doubles but are booked as int. One that does not convert is refused before any
  // balance is touched.
  if (!SafeConvert::ConvertToInt(reward.Amount, amount)) return false;
  const RewardKind& kind = RewardKind::Of(reward.RewardType);
  const Keeper keeper = Keeper::Of(reward.RewardType, reward.Id, locationId);
  return kind.Book({reward.Id, amount, keeper.LocationId(), source, isPaid});
}

void RewardManager::ShowPopupForRewards(const RewardsSource& source, const std::function<void()>& onHide) {
  // When the reveal accepts, onHide is left to it. With no rewards or no reveal, the icons fly and
  // onHide runs at once, so a caller waiting for it is not left hanging.
  if (!source.Rewards.empty() && Presentation::Current().Rewards().ShowRewards(source, onHide)) return;
  for (const auto& reward : source.Rewards) ShowDooberForReward(source, *reward);
  if (onHide) onHide();
}

void RewardManager::ShowDooberForReward(const RewardsSource& source, const RewardModel& reward) {
  const RewardKind& kind = RewardKind::Of(reward.RewardType);
  const Keeper keeper = source.KeeperOf(reward);
  RewardFlight flight{.Kind = kind.Place,
                      .Icon = kind.Icon(reward.Id, keeper.LocationId()),
                      .Id = reward.Id,
                      .Icons = kind.Icons,
                      .From = reward.DooberFromPosition,
                      .Target = reward.DooberTargetTransform};
  // Also fills in flight.Amount. Without an icon or a convertible amount nothing flies.
  if (!flight.Icon || !SafeConvert::ConvertToInt(reward.Amount, flight.Amount)) return;
  // Must stay before the keeper check, which overrides this target when the reward belongs to
  // another location.
  if (reward.RewardType == ERewardType::Crate && GoesToInventory(source)) flight.Kind = DooberKind::Inventory;
  // The balances on the screen are not those that it adds to.
  if (!keeper.IsHere()) flight.Kind = keeper.IsHome() ? DooberKind::ExitEvent : DooberKind::EventGoals;
  Presentation::Current().Rewards().FlyReward(flight);
}

void RewardManager::ShowDooberForRewardsAfterPopup(const RewardsSource& source) {
  for (const auto& reward : source.Rewards) {
    if (RewardKind::Of(reward->RewardType).FliesAfterPopup) ShowDooberForReward(source, *reward);
  }
}

// Removes one entry at most: a reward added twice needs two releases. One that is not in the list
// is ignored.
void RewardManager::ReleaseCacheForReward(const Engine::Ptr<RewardModel>& reward) {
  const auto cached = std::ranges::find(_cacheRewardModels, reward);
  if (cached != _cacheRewardModels.end()) _cacheRewardModels.erase(cached);
}

// Gives 0 while there is no manager instance.
double RewardManager::GetCachedAmount(ERewardType type) {
  const auto manager = Instance();
  double total = 0;
  if (!manager) return total;
  for (const auto& reward : manager->_cacheRewardModels) {
    if (reward->RewardType == type) total += reward->Amount;
  }
  return total;
}

// The reward itself is left out by pointer, however often it was added. With two separate models
// of 5 gems in the list, asking for either gives 5.
double RewardManager::GetCacheForReward(const Engine::Ptr<RewardModel>& reward) const {
  double total = 0;
  for (const auto& other : _cacheRewardModels) {
    if (other != reward && other->RewardType == reward->RewardType && other->Id == reward->Id)
      total += other->Amount;
  }
  return total;
}

}  // namespace Tovra
