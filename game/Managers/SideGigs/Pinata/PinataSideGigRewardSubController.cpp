/*
 * Compares the team's candy with the thresholds of the reward track, and remembers what the player
 * has claimed. Claims are saved as positions in the track, not as rewards, so a reward is first
 * found in the present settings and its position then looked up. ClaimAll is what adds to that
 * list.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigRewardSubController.h"

#include <algorithm>

#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {

int PinataSideGigRewardSubController::GetTeamRewardsUnlockedAmount(int teamCandy) const {
  return static_cast<int>(std::ranges::count_if(_setting.RewardTrack, [teamCandy](const Reward& reward) {
    return reward->CandyThreshold <= teamCandy;
  }));
}

int PinataSideGigRewardSubController::GetTeamRewardsClaimedAmount() const {
  return static_cast<int>(_state->ClaimedNodeIndexes.size());
}

PinataSideGigRewardSubController::Reward PinataSideGigRewardSubController::GetCurrentRewardSetting(
    int teamCandy) const {
  if (_setting.RewardTrack.empty()) return nullptr;
  const auto unlocked = static_cast<std::size_t>(GetTeamRewardsUnlockedAmount(teamCandy));
  // Relies on rising thresholds. With 10, 20 and 30, a team at 25 has two unlocked, so index 2 is
  // the 30 it is heading for; at 30 the index 3 is held back to the last.
  return _setting.RewardTrack[std::min(unlocked, _setting.RewardTrack.size() - 1)];
}

bool PinataSideGigRewardSubController::HasClaimedReward(const Reward& reward) const {
  const auto node = std::ranges::find(_setting.RewardTrack, reward);
  return node != _setting.RewardTrack.end() &&
         std::ranges::count(_state->ClaimedNodeIndexes, node - _setting.RewardTrack.begin()) > 0;
}

bool PinataSideGigRewardSubController::CanClaimReward(const Reward& reward, int teamCandy) const {
  // Being in the track is tested first, so a null reward is turned away before its threshold is
  // read.
  return std::ranges::count(_setting.RewardTrack, reward) > 0 && reward->CandyThreshold <= teamCandy &&
         !HasClaimedReward(reward);
}

bool PinataSideGigRewardSubController::HasRewardsToClaim(int teamCandy) const {
  return std::ranges::any_of(_setting.RewardTrack,
                             [&](const Reward& reward) { return CanClaimReward(reward, teamCandy); });
}

// A test apart from the candy: neither CanClaimReward nor ClaimAll asks it.
bool PinataSideGigRewardSubController::IsEligible(int bustCount) const {
  return bustCount >= _setting.General->MinPinatasBusted;
}

std::vector<PinataSideGigRewardSubController::Reward> PinataSideGigRewardSubController::ClaimAll(
    int teamCandy) {
  std::vector<Reward> claimed;
  for (std::size_t index = 0; index < _setting.RewardTrack.size(); index++) {
    const Reward& reward = _setting.RewardTrack[index];
    if (!CanClaimReward(reward, teamCandy)) continue;
    // CanClaimReward reads this list, so a second call with the same candy comes back empty.
    _state->ClaimedNodeIndexes.push_back(static_cast<int>(index));
    claimed.push_back(reward);
  }
  return claimed;
}

}  // namespace Tovra
