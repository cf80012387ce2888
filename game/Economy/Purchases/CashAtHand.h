#pragma once

#include "game/Forward.h"

// What pays for a new place once the player taps its price: the purse of a country, and what its towns have
// earned that nobody has collected yet. Nothing else spends that, since it may still be multiplied.
namespace Tovra::CashAtHand {

double In(const CountryState& country);
// Fills the purse up to the price, as far as the towns can, and leaves the rest where it is.
void Gather(CountryState& country, double price);

}  // namespace Tovra::CashAtHand
