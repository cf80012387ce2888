#include "game/Setting/Event/EventRewardSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {}  // namespace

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

std::vector<Engine::Ptr<EventRewardDrop>> EventRewardSetting::Rewards() const {
  auto drops = FreeTierRewards;
  drops.insert(drops.end(), PremiumTierRewards.begin(), PremiumTierRewards.end());
  return drops;
}

int EventRewardSetting::Value() const {
  return FirstDrop() ? Strings::ToNumber<int>(FirstDrop()->RewardValue()).value_or(0) : 0;
}

EEventRewardAutoOpenBehaviour EventRewardSetting::AutoOpenBehaviour() const {
  return Engine::ParseEnum<EEventRewardAutoOpenBehaviour>(AutoOpen).value_or(
      EEventRewardAutoOpenBehaviour::NONE);
}

bool EventRewardSetting::AwardsStrain() const {
  return FirstDrop() && FirstDrop()->RewardType() == RewardDropTypes::StrainReward1;
}

bool EventRewardSetting::AwardsStrain2() const {
  return FirstDrop() && FirstDrop()->RewardType() == RewardDropTypes::StrainReward2;
}

const EventRewardDrop* EventRewardSetting::FirstDrop() const {
  const auto& drops = FreeTierRewards.empty() ? PremiumTierRewards : FreeTierRewards;
  return drops.empty() ? nullptr : drops.front().Get();
}

}  // namespace Tovra
