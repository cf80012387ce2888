#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Rewards/BaseRewardDropSetting.h"

namespace Tovra {

// One reward of an event's or a leaderboard's reward tier.
struct EventRewardDrop : BaseRewardDropSetting {
  // The drops of one occasion as this player gets them: tokins that stand in for research points join the
  // others.
  static std::vector<Engine::Ptr<EventRewardDrop>> ForPlayer(
      const std::vector<Engine::Ptr<EventRewardDrop>>& drops);

  void Fields(Engine::FieldList& f);

  std::string_view RewardStrain() const override { return mRewardStrain; }

  std::string mRewardStrain;
};

}  // namespace Tovra
