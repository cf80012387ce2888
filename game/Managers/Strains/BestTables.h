#pragma once

#include <string>

#include "game/Forward.h"

// The planted strains of the place where the player stands, moved so that the strongest grows on the best
// table.
namespace Tovra::BestTables {

// One table, also as the floor shows it.
void Replant(PlotState& table, const std::string& strain);

// It takes two tables.
bool CanSort(const GrowLocationState& location);
void Sort(GrowLocationState& location);

}  // namespace Tovra::BestTables
