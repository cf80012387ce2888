#pragma once

#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

struct EventRewardDrop;

// What a range of ranks on a leaderboard wins.
struct TournamentEventRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool AwardsStrain() const;
  // What this player would win.
  std::vector<Engine::Ptr<EventRewardDrop>> RewardsForPlayer() const;

  std::string Key;
  std::string RewardGroup;
  std::string RewardTier;
  int LocationMax = 0;
  int RankMin = 0;
  int RankMax = 0;
  std::vector<Engine::Ptr<EventRewardDrop>> Rewards;
};

}  // namespace Tovra
