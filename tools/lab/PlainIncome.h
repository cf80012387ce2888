#pragma once

#include "game/Setting/Forward.h"

// What a location of the current configuration earns in a second by its slowest room: with the first strain
// at level 1 on every table, and without managers, skills or boosts.
namespace Tools::Lab::PlainIncome {

// With one table, and everything at level 1.
double AtStart(const Tovra::LocationGameSettings& location);
// With all tables, everything at its top level, and after the last renovation.
double AtTop(const Tovra::LocationGameSettings& location);

}  // namespace Tools::Lab::PlainIncome
