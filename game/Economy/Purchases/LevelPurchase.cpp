#include "game/Economy/Purchases/LevelPurchase.h"

#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Money.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

bool LevelPurchase::Pay(GrowLocationState& location, const std::function<void()>& deliver) const {
  const double saved = Discount > 0 && Discount < 1 ? Price / Discount - Price : 0;
  const bool isPaid = location.DeductCash(Price, [&] {
    const auto count = [](double& sum, double amount) { sum = Money::Sum(sum, amount); };
    count(location.*Spent, Price);
    count(location.TotalCashSavedFromDiscountManagers, saved);
    deliver();
  });
  if (isPaid && saved > 0) GameEvents::Trigger_CashSaved(location.LocationId, saved);
  return isPaid;
}

}  // namespace Tovra
