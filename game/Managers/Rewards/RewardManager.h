#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Rewards/RewardsSource.h"

namespace Tovra {

// The one way in which rewards become the player's: booked first, and celebrated afterwards. It also knows
// what is booked but not yet revealed, which the balances leave out.
class RewardManager final : public BaseGameManager<RewardManager> {
 public:
  RewardManager() { _timeLastGiven = 0; }

  // Books every reward, whatever becomes of the others, and shows those that the player has now. The caller
  // saves.
  static void GiveRewards(const RewardsSource& source);
  // Since the game started; 0 before the first.
  static std::int64_t TimeLastGiven() { return _timeLastGiven; }
  // Books one reward alone. False for an amount that no balance can hold, and for what has no place there.
  static bool Book(const RewardModel& reward, std::string_view locationId, std::string_view source,
                   bool isPaid = false);

  // The reveal or, while there is none, icons. Both leave the saved game as it is.
  static void ShowPopupForRewards(const RewardsSource& source, const std::function<void()>& onHide = {});
  // It flies to where it is kept.
  static void ShowDooberForReward(const RewardsSource& source, const RewardModel& reward);
  // The same for what the reveal has shown, but for skill points and cards.
  static void ShowDooberForRewardsAfterPopup(const RewardsSource& source);

  // A reward may be added more than once, and counts as often.
  void AddCacheForReward(const Engine::Ptr<RewardModel>& reward) { _cacheRewardModels.push_back(reward); }
  void ReleaseCacheForReward(const Engine::Ptr<RewardModel>& reward);
  static double GetCachedAmount(ERewardType type);
  // Of the same thing in other rewards.
  double GetCacheForReward(const Engine::Ptr<RewardModel>& reward) const;

 private:
  static inline std::int64_t _timeLastGiven = 0;

  RewardModels _cacheRewardModels;
};

}  // namespace Tovra
