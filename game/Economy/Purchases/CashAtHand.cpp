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
auto TownsOf(const CountryState& country) {
  auto towns = CountryQueries::FindUnlockedLocationsInCountry(country.CountryId);
  std::ranges::stable_partition(
      towns, [](const auto& town) { return town->LocationId == PlayedGame::State()->CurrentLocationId; });
  return towns;
}

}  // namespace

double In(const CountryState& country) {
  double cash = country.Cash();
  for (const auto& town : TownsOf(country)) cash = Money::Sum(cash, std::max(0.0, town->UncollectedCash));
  return cash;
}

void Gather(CountryState& country, double price) {
  for (const auto& town : TownsOf(country)) {
    // Rounding must not leave the sum a hair below the price.
    if (const double missing = price - country.Cash(); missing > 0)
      town->CollectCash(std::nextafter(missing, Money::NotForSale));
  }
}

}  // namespace Tovra::CashAtHand
