#pragma once

#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"

namespace Tovra {

struct PinataSideGigRewardSubControllerState;

// The team's rewards, which open with its candy and are claimed by each player for himself.
class PinataSideGigRewardSubController {
 public:
  using Reward = Engine::Ptr<PinataSideGigTeamGoalsGameSettings>;

  PinataSideGigRewardSubController(const Engine::Ptr<PinataSideGigRewardSubControllerState>& state,
                                   const PinataSideGigSetting& setting)
      : _state(state), _setting(setting) {}

  int GetTeamRewardsUnlockedAmount(int teamCandy) const;
  int GetTeamRewardsClaimedAmount() const;
  // The next to reach, or the last. Missing where there are none.
  Reward GetCurrentRewardSetting(int teamCandy) const;
  bool HasClaimedReward(const Reward& reward) const;
  bool CanClaimReward(const Reward& reward, int teamCandy) const;
  bool HasRewardsToClaim(int teamCandy) const;
  bool IsEligible(int bustCount) const;

  // Marks all that can be claimed, and answers with it.
  std::vector<Reward> ClaimAll(int teamCandy);

 private:
  const Engine::Ptr<PinataSideGigRewardSubControllerState> _state;
  const PinataSideGigSetting& _setting;
};

}  // namespace Tovra
