#pragma once

#include <string>
#include <string_view>

#include "game/Forward.h"

// The planted strains of the place where the player stands, moved so that the strongest grows on the best
// table.
namespace Tovra::BestTables {

// Runs after a sorting that cost nothing, until the next one does.
inline constexpr std::string_view CooldownTimer = "auto_replant_ad_cooldown";
double SecondsToFreeSort();
// Worth a sign: it brings more, and costs nothing now.
bool ShouldSort(const GrowLocationState& location);

// One table, also as the floor shows it.
void Replant(PlotState& table, const std::string& strain);

// It takes two tables.
bool CanSort(const GrowLocationState& location);
void Sort(GrowLocationState& location);

}  // namespace Tovra::BestTables
