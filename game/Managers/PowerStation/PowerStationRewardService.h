#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Tovra {

// What a power station's level could bring.
struct PowerStationRewardSetting {
  int Level = 0;
  std::string Type;
  // The amount.
  std::string Key;
};

namespace PowerStationRewardService {

// Gems and tokins are booked, and whatever else there is brings nothing. Fails without a game, and without an
// amount.
void ClaimReward(std::string_view stationId, const PowerStationRewardSetting& reward,
                 const std::function<void()>& onSuccess, const std::function<void()>& onFailure);

}  // namespace PowerStationRewardService
}  // namespace Tovra
