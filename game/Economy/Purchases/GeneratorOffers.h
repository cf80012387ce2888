#pragma once

#include <string_view>

#include "game/State/PowerStation/PowerStationQueries.h"

namespace Tovra {

enum class EPowerStationGeneratorLevelUpResult {
  // The paying country has no record.
  ERROR,
  POWER_STATION_NOT_FOUND,
  GENERATOR_NOT_FOUND,
  // Of the generator, or of the whole station.
  MAX_LEVEL,
  NOT_ENOUGH_RESOURCES,
  COOLDOWN,
  SUCCESS
};

// What the purchase of a generator's next level would answer now. Whatever leads to one asks this.
struct GeneratorOffers : PowerStationQueries {
  static EPowerStationGeneratorLevelUpResult CanLevelUpPowerStationGenerator(std::string_view stationId,
                                                                             std::string_view generatorId);
  // Those that can give a cube now.
  static int CountReadyGenerators(std::string_view stationId);
};

}  // namespace Tovra
