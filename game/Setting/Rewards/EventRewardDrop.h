#pragma once

#include <string>

#include "game/Setting/Rewards/BaseRewardDropSetting.h"

namespace Tovra {

// One reward of an event's or a leaderboard's reward tier.
struct EventRewardDrop : BaseRewardDropSetting {
  void Fields(Engine::FieldList& f);

  std::string mRewardType;
  std::string mRewardStrain;
  std::string mRewardValue;
};

}  // namespace Tovra
