#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "game/Core/AnalyticsParameters.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

enum class ETableLevelupSource;
struct PlotMilestoneDrop;

// Reports what the player does. Every report may be made whether or not the manager exists.
class AnalyticsManager final : public BaseGameManager<AnalyticsManager> {
 public:
  using TableLevelups = std::vector<std::pair<Engine::Ptr<PlotState>, PlotMilestoneDrop>>;

  static constexpr int TableLevelupEventsPerFrame = 8;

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

  static void SendTableLevelup(const PlotState& plot, const PlotMilestoneDrop& drop,
                               ETableLevelupSource source);
  // Tells of the tables as they are now, over as many frames as it takes; without a manager, at once.
  static void SendTableLevelupBatch(const TableLevelups& levelups, ETableLevelupSource source);
};

}  // namespace Tovra
