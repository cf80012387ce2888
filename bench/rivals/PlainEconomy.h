#pragma once

#include <string>

#include "game/Economy/LocationRates.h"
#include "game/Forward.h"

// The formulas of the main game's economy written out plainly: nothing is kept, and each factor is looked up
// by its key, from the saved fields, whenever it is needed. The tests hold the rate engine against it, and
// the figures race the two.
namespace Bench::PlainEconomy {

double TableRate(const Tovra::GrowLocationState& location, const Tovra::PlotState& plot);
Tovra::LocationRates RatesOf(const Tovra::GrowLocationState& location);

// Pays every unlocked location into its uncollected cash, and counts the timers down.
void AddSeconds(double seconds);

}  // namespace Bench::PlainEconomy
