#pragma once

#include <vector>

#include "game/Economy/Purchases/PlotMilestoneDrop.h"

namespace Tovra {

enum class EUpgradePlotResult { ERROR, MAX_LEVEL, NOT_ENOUGH_CASH, SUCCESS };

// What came of buying levels for a table.
struct PlotUpgradeResult {
  bool IsSuccess() const { return Result == EUpgradePlotResult::SUCCESS; }

  EUpgradePlotResult Result = EUpgradePlotResult::ERROR;
  int LevelsBought = 0;
  double Cost = 0;
  // In the order in which they were reached.
  std::vector<PlotMilestoneDrop> Milestones;
};

}  // namespace Tovra
