/*
 * Sells stock to a number of customers at once, and pays the location for what was really sold.
 */
#include "game/Economy/Sales.h"

#include <algorithm>

#include "game/Economy/ConcentrateStock.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

double Sales::Serve(GrowLocationState& location, double customers) {
  DispensaryState& shop = *location.Dispensary;
  // With 2 per sale, 5 customers want 10; a balance of 7 sells 7 and falls to 0, never below.
  const double sale = std::min(shop.TovraSoldPerSale() * customers, shop.Balance);
  const double cash = sale * ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation(location.LocationId);
  shop.Balance -= sale;
  ConcentrateStock::TakeAtRandom(shop.ConcentratesProductsBalance, sale);
  location.AddCash(cash);
  return cash;
}

}  // namespace Tovra
