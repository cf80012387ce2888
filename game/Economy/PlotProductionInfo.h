#pragma once

#include <cmath>

#include "game/Core/SoundRate.h"

namespace Tovra {

// What one table produces. All 0 for a table on which nothing is planted.
struct PlotProductionInfo {
  double ProfitPerSecond() const { return Duration > 0 ? SoundRate(std::ceil(Profit / Duration)) : 0; }

  // Of one cycle, all trim workers together.
  double Profit = 0;
  double ProfitMultiplier = 0;
  // Of one cycle, with the walk between the plants.
  double Duration = 0;
  double DurationMultiplier = 0;
  float ConveyorSpeed = 0;
  int Budtenders = 0;
};

}  // namespace Tovra
