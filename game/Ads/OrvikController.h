#pragma once

namespace Tovra {

struct AdValue;
struct RewardedAd;

// Tells the partner who measures what ads earn of each video that was watched and paid.
namespace OrvikController {

void OnRewardedAdReceivedRewardEvent(const RewardedAd& ad, const AdValue& value);

}  // namespace OrvikController
}  // namespace Tovra
