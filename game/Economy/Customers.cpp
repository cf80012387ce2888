/*
 * Turns a number of customers into a sale that the shop's balance limits, prices it with the
 * location's boosts, takes it from the stock and pays the cash into the location.
 */
#include "game/Economy/Customers.h"

#include <algorithm>

#include "game/Economy/ConcentrateStock.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

double Customers::Serve(GrowLocationState& location, double customers) {
  // An event's shop closes with it, even if the player is still reading something there.
  const auto& event = Sources::EventAt(location.LocationId);
  if (event && event->HasEventEnded()) return 0;
  DispensaryState& shop = *location.Dispensary;
  // With 2 a sale, 10 customers want 20, but a balance of 15 sells 15 and ends at 0.
  const double sale = std::min(shop.TovraSoldPerSale() * customers, shop.Balance);
  const double cash = sale * ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation(location.LocationId);
  shop.Balance -= sale;
  ConcentrateStock::TakeAtRandom(shop.ConcentratesProductsBalance, sale);
  // The returned cash is already paid in here, so a caller must not add it again.
  location.AddCash(cash);
  return cash;
}

}  // namespace Tovra
