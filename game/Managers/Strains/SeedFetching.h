#pragma once

#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// Seeds that grow elsewhere. One comes free when another strain takes its table.
namespace Tovra::SeedFetching {

struct Offer {
  explicit operator bool() const { return static_cast<bool>(Table); }

  // The table that gives the seed away.
  Engine::Ptr<PlotState> Table;
  // What grows there from then on.
  Engine::Ptr<StrainState> Substitute;
  // Grows the substitute now, so that both change places.
  Engine::Ptr<PlotState> Partner;
};

// None while a seed is left, at an event, from the town where the player stands, and where nothing could take
// the place of the seed.
Offer OfferFrom(const GrowLocationState& town, const StrainState& strain);
// From the first town that has one.
Offer OfferOf(const StrainState& strain);

// For a table of the current location, from the weakest of its neighbours if no other town has one.
Offer OfferFor(const Engine::Ptr<PlotState>& table, const StrainState& strain);

void Accept(const Offer& offer);

}  // namespace Tovra::SeedFetching
