#include "game/Economy/Purchases/CashAtHand.h"

#include <algorithm>
#include <cmath>

#include "game/Core/Money.h"
#include "game/Core/PlayedGame.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra::CashAtHand {
namespace {

// The town where the player is comes first: its cash goes to the purse anyway. It is asked often, so it makes
// no list.
template <class Visit>
void VisitTowns(const CountryState& country, Visit visit) {
  const auto& setting = GameSettingsManager::FindCountry(country.CountryId);
  if (!setting) return;
  const std::string& here = PlayedGame::State()->CurrentLocationId;
  for (const bool isHere : {true, false}) {
    for (const std::string& id : setting->Locations) {
      if ((id == here) != isHere) continue;
      if (const auto& town = PlayedGame::State()->FindLocationState(id); town && town->IsUnlocked)
        visit(*town);
    }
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
