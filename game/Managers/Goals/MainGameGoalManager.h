#pragma once

#include <cstdint>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Goals/GoalWatch.h"
#include "game/Managers/Time/TimeManager.h"

namespace Tovra {

// The daily goals of the main game. Each pays points for the day and for the week, and these open crates.
// Both begin anew at midnight and on Monday, in UTC by the trusted clock, once the chests that were reached
// until then have been opened.
class MainGameGoalManager final : public BaseGameManager<MainGameGoalManager> {
 public:
  using Slots = GoalWatch::Slots;
  using Chest = Engine::Ptr<GoalRewardScheduleSetting>;

  MainGameGoalManager();

  // Until then the player has no goals at all.
  static bool IsPlayerEligible();

  // Today's, one for each category. A new day has a new list.
  static const Slots& AllGoalSlots();
  // Pays the goal's points. False for one that is not ready or has been paid.
  static bool CollectDailyGoalSlot(GoalSlotState& slot);

  // Puts another in the place of the slot's goal.
  static void SkipGoalInSlot(GoalSlotState& slot);

  static int GetDailyGoalPoints();
  static int GetWeeklyGoalPoints();
  // In the order of their points.
  static std::vector<Chest> GetDailyGoalRewards();
  static std::vector<Chest> GetWeeklyGoalRewards();
  // The points for it are there, and it has not been claimed.
  static bool IsRewardReadyToClaim(const GoalRewardScheduleSetting& chest);
  static bool HasClaimedReward(const GoalRewardScheduleSetting& chest);
  // Opens the chest, and saves. False for one that is not ready.
  static bool ClaimReward(const Chest& chest);

  // How many goals and chests wait to be claimed.
  static int GetGoalPendingPoints();

  static TimeManager::DateTime::duration TimeSpanUntilDailyGoalReset();
  static TimeManager::DateTime::duration TimeSpanUntilWeeklyGoalReset();

  // For developers: today's goals are drawn anew.
  static void ResetAllGoals();

  Engine::Event<const Engine::Ptr<GoalSlotState>&>& OnGoalProgress() { return _watch.OnGoalProgress; }

  void Started() override;
  void Step() override;

 private:
  GoalWatch _watch;
  std::int64_t _lastLook = 0;
};

}  // namespace Tovra
