/*
 * Turns cash into the seconds of base income that it equals, and those into the gems that skip
 * such a countdown.
 */
#include "game/Economy/Purchases/CashForGems.h"

#include "game/Core/CommonServices.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Lookups/PriceLookups.h"
#include "game/State/Countdowns.h"
#include "game/State/Locations/CountryState.h"

namespace Tovra {

std::optional<int> CashForGems::Price(double cash, const CountryState& country) {
  const double rate = country.BaseProfitPerSecond();
  // Written as a negation so that a NaN rate is refused, too.
  if (!(rate > 0)) return std::nullopt;
  const double seconds = PriceLookups::FindTimeFromCash(cash, rate);
  if (seconds > CommonServices::defaultSettings().LazyPurchaseMaxSeconds()) return std::nullopt;
  return Countdowns::GemCostToSkip(seconds);
}

}  // namespace Tovra
