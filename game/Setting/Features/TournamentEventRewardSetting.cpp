/*
 * Reads a rank range's reward row and answers questions about its drops.
 */
#include "game/Setting/Features/TournamentEventRewardSetting.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/Rewards/EventRewardDrop.h"

namespace Tovra {

void TournamentEventRewardSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("g", RewardGroup);
  f("t", RewardTier);
  f("lx", LocationMax);
  f("rm", RankMin);
  f("rmx", RankMax);
  f("r", Rewards);
}

// Looks at the whole list without asking ForPlayer; false if it is empty.
bool TournamentEventRewardSetting::AwardsStrain() const {
  return std::ranges::any_of(Rewards, [](const auto& drop) { return drop->IsStrainReward(); });
}

// EventRewardDrop makes the choice, from the list as configured.
std::vector<Engine::Ptr<EventRewardDrop>> TournamentEventRewardSetting::RewardsForPlayer() const {
  return EventRewardDrop::ForPlayer(Rewards);
}

}  // namespace Tovra
