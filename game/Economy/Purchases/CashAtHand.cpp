#include "game/Economy/Purchases/CashAtHand.h"

#include <algorithm>
#include <cmath>

#include "game/Core/Money.h"
#include "game/Core/PlayedGame.h"
#include "game/Economy/CountryQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra::CashAtHand {
namespace {

// The town where the player is comes first: its cash goes to the purse anyway.
template <class Visit>
void VisitTowns(const CountryState& country, const Visit& visit) {
  const std::string& here = PlayedGame::State()->CurrentLocationId;
  for (const bool isHere : {true, false}) {
    const auto visitThese = [&](const Engine::Ptr<GrowLocationState>& town) {
      if ((town->LocationId == here) == isHere) visit(*town);
    };
    // By reference, or it would be copied to the heap.
    CountryQueries::ForEachOpenTown(country.CountryId, std::ref(visitThese));
  }
}

}  // namespace

double In(const CountryState& country) {
  double cash = country.Cash();
  VisitTowns(country, [&](const GrowLocationState& town) {
    cash = Money::Sum(cash, std::max(0.0, town.UncollectedCash));
  });
  return cash;
}

void Gather(CountryState& country, double price) {
  VisitTowns(country, [&](GrowLocationState& town) {
    // Rounding must not leave the sum a hair below the price.
    if (const double missing = price - country.Cash(); missing > 0)
      town.CollectCash(std::nextafter(missing, Money::NotForSale));
  });
}

}  // namespace Tovra::CashAtHand
