#pragma once

// The reward of a video that is playing. It stands in the saved game until the video's answer, so that a game
// that ends meanwhile gives it at the next start.
namespace Tovra::PendingVideoReward {

// For a video that ran long enough to have been seen, and not too long ago. Drops the record either way.
bool TryGive();

}  // namespace Tovra::PendingVideoReward
