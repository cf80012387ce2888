#pragma once

#include <optional>
#include <string_view>

#include "game/Setting/Features/PowerStationMilestones.h"
#include "game/State/PowerStation/PowerStationGeneratorController.h"

namespace Tovra {

// The power stations, each of which has its country's id and unlocks or boosts that country's locations. Its
// generators have the ids of the countries whose cash pays them. What it hands out is good until another
// document is the current one.
struct PowerStationQueries {
  struct MilestoneCount {
    int Achieved = 0;
    int All = 0;
  };

  // Whether the country has a station.
  static bool DoesCurrentLocationRequireBattery(std::string_view stationId);
  // The number of cube thresholds that its generators have reached.
  static int GetLevel(std::string_view stationId);
  // It has reached all of them, so that a further cube would do nothing.
  static bool IsFull(std::string_view stationId);
  static int GetGeneratorCubes(std::string_view stationId);

  // None where there is no such generator.
  static std::optional<PowerStationGeneratorController> FindGenerator(std::string_view stationId,
                                                                      std::string_view generatorId);
  // Boosts of one type do not add up: the last one reached is in force. Null while there is none.
  static const PowerStationBoost* GetActiveBoost(std::string_view stationId, std::string_view locationId,
                                                 BoosterTypes type);
  // 0 while there is none.
  static float GetActiveBoostEffect(std::string_view stationId, std::string_view locationId,
                                    BoosterTypes type);

  // Each also hands out the gate, passed or not; null where there is none.
  static bool IsLocationBlockedByPowerStation(std::string_view stationId, std::string_view locationId,
                                              const PowerStationUnlock** unlock = nullptr);
  static bool IsRoomBlockedByPowerStation(std::string_view stationId, std::string_view locationId,
                                          std::string_view roomId,
                                          const PowerStationUnlock** unlock = nullptr);
  static bool IsRenovationBlockedByPowerStation(std::string_view stationId, std::string_view locationId,
                                                std::string_view renovationNumber,
                                                const PowerStationUnlock** unlock = nullptr);

  // Unlocks and boosts together.
  static MilestoneCount CountMilestones(std::string_view stationId, std::string_view locationId);
  static MilestoneCount CountUnlocks(std::string_view stationId, std::string_view locationId,
                                     EPowerStationUnlockType type);
};

}  // namespace Tovra
