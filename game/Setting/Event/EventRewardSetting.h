#pragma once

#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

struct EventRewardDrop;

// One step of an event's reward track.
struct EventRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int Order = 0;
  std::string TrophyName;
  double GoalTarget = 0;
  int LocationMax = 0;
  std::string AutoOpen;
  std::string RewardTier;
  std::vector<Engine::Ptr<EventRewardDrop>> FreeTierRewards;
  std::vector<Engine::Ptr<EventRewardDrop>> PremiumTierRewards;
};

}  // namespace Tovra
