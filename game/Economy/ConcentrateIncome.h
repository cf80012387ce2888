#pragma once

#include <string_view>

#include "game/Forward.h"

// What the machines of a concentrate event make of their rows' buds.
namespace Tovra::ConcentrateIncome {

bool AppliesAt(const GrowLocationState& location);

// 0 for a row that has none, and beyond the machine's top level.
double OfRow(const GrowLocationState& location, const PlotGroupState& row, double rowProduction,
             int levelsAhead = 0);
// What that strain adds on the table, of which it produces so much. A plant that the machine likes makes the
// whole row worth more.
double OfStrain(const GrowLocationState& location, const PlotGroupState& row, int index,
                std::string_view strainKey, double production);

}  // namespace Tovra::ConcentrateIncome
