#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The calendar of daily gifts. It moves on by one day for each that is claimed, and then waits for midnight,
// in UTC by the trusted clock. Nobody misses a day by staying away.
class DailyRewardManager final : public BaseGameManager<DailyRewardManager> {
 public:
  static RecordSpan<DailyRewardSetting> GetAllDailyRewards();
  static bool IsNextDailyReward(const DailyRewardSetting& day);
  static bool HasClaimedDailyReward(const DailyRewardSetting& day);
  static bool CanCollectDailyReward(const DailyRewardSetting& day);
  // A gift waits to be collected.
  static bool IsRewardActive();
  // Missing while there is none.
  static Engine::Ptr<DailyRewardSetting> FindRewardToCollect();

  // Gives what the day holds, and saves. False for a day whose time has not come, or has passed.
  static bool ClaimDailyReward(const DailyRewardSetting& day);
};

}  // namespace Tovra
