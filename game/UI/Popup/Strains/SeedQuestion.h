#pragma once

#include <functional>
#include <string>

#include "game/Managers/Strains/SeedFetching.h"

// Asks whether a seed may leave its table, and tells what would grow there instead.
namespace Tovra::SeedQuestion {

// The town, or the table of this town.
std::string PlaceOf(const SeedFetching::Offer& offer);
// Fetches it on a yes, and then calls back. Does nothing without an offer, which is asked for again by then,
// as what grows where may be another matter.
void Ask(const std::function<SeedFetching::Offer()>& findOffer, std::function<void()> onFetched);

}  // namespace Tovra::SeedQuestion
