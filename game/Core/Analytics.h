#pragma once

#include <string_view>

#include "game/Core/AnalyticsParameters.h"

namespace Tovra {

// Reports what the player does, whether or not there is an AnalyticsManager.
struct Analytics {
  // Blanks in the name become underscores.
  static void Send(std::string_view name, const AnalyticsParameters& parameters = {});

  static void GemsEarned(int gems, std::string_view source);
  static void GemsSpent(int gems, std::string_view spentOn, std::string_view spendCategory);
  // Tokins and gears without a source, or from one that begins with "l_", are not reported.
  static void TokinsEarned(int tokins, std::string_view source);
  static void TokinsSpent(int tokins, std::string_view spentOn);
  static void GearsEarned(int gears, std::string_view source);
  static void GearsSpent(int gears, std::string_view spentOn);
  static void SkillPointsEarned(int points, std::string_view source);
  static void AddToInventory(std::string_view itemId, int amount, std::string_view source);
};

}  // namespace Tovra
