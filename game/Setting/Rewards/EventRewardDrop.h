#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Rewards/BaseRewardDropSetting.h"

namespace Tovra {

// One reward of an event's or a leaderboard's reward tier.
struct EventRewardDrop : BaseRewardDropSetting {
  void Fields(Engine::FieldList& f);

  std::string_view RewardType() const override { return mRewardType; }
  std::string_view RewardValue() const override { return mRewardValue; }
  std::string_view RewardStrain() const override { return mRewardStrain; }

  std::string mRewardType;
  std::string mRewardStrain;
  std::string mRewardValue;
};

}  // namespace Tovra
