#pragma once

#include "game/Forward.h"

// What the machines of a concentrate event make of their rows' buds.
namespace Tovra::ConcentrateIncome {

bool AppliesAt(const GrowLocationState& location);

// 0 for a row that has none, and beyond the machine's top level.
double OfRow(const GrowLocationState& location, const PlotGroupState& row, double rowProduction,
             int levelsAhead = 0);

}  // namespace Tovra::ConcentrateIncome
