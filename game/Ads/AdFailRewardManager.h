#pragma once

// A video that cannot be played is paid all the same, a few times a day.
namespace Tovra::AdFailRewardManager {

bool IsPlayerUnderLimit();
// Counts one and tells the player. The reward itself is the caller's.
void GrantAdViewReward();

}  // namespace Tovra::AdFailRewardManager
