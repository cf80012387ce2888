#include "game/Setting/Event/EventRewardSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/Rewards/EventRewardDrop.h"

namespace Tovra {

void EventRewardSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("o", Order);
  f("tph", TrophyName);
  f("gt", GoalTarget);
  f("mc", LocationMax);
  f("ao", AutoOpen);
  f("tr", RewardTier);
  f("r", FreeTierRewards);
  f("pr", PremiumTierRewards);
}

}  // namespace Tovra
