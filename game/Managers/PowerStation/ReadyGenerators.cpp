/*
 * Counts the station's generators for which PowerStationManager's own purchase check answers
 * SUCCESS, so the number follows the same rule as TryLevelUpPowerStationGenerator; an unknown
 * station gives 0.
 */
#include "game/Managers/PowerStation/ReadyGenerators.h"

#include <algorithm>

#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"

namespace Tovra {

int CountReadyGenerators(std::string_view stationId) {
  const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(stationId);
  if (!station) return 0;
  return static_cast<int>(std::ranges::count_if(station->Generators, [&](const auto& generator) {
    return PowerStationManager::CanLevelUpPowerStationGenerator(stationId, generator.first) ==
           EPowerStationGeneratorLevelUpResult::SUCCESS;
  }));
}

}  // namespace Tovra
