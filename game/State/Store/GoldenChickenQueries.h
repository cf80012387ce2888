#pragma once

#include <optional>
#include <string_view>

#include "game/State/Store/IGoldenChickenController.h"

namespace Tovra {

// The golden chickens, each known by its country's id. A bought one raises that country's profit for good and
// lays eggs full of its cash: the first at once, and each further one some hours after the last was
// collected.
struct GoldenChickenQueries {
  // To everybody, or to a test group.
  static bool IsAvailable();
  // None where the country has no chicken, or none are available.
  static std::optional<IGoldenChickenController> GetGoldenChickenController(std::string_view countryId);
  static bool IsGoldenChickenUnlocked(std::string_view countryId);
  static bool IsGoldenChickenRewardReadyToClaim(std::string_view countryId);
  // In whole ones; 0 where she has laid, or none is at home.
  static double SecondsToEgg(std::string_view countryId);
  static float GetGoldenChickenProfitBoostMultiplier(std::string_view countryId);
};

}  // namespace Tovra
