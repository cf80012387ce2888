#pragma once

#include "game/Forward.h"
#include "game/UI/Popup/ConfirmPurchase.h"

// What stands between a placed manager and the next shift, and what it costs to get past it.
namespace Tovra::ManagerHiring {

// Has a price in cash, and is not bought at this location yet.
bool IsForSale(const ManagerLocationState& manager);
double CashPrice(const ManagerLocationState& manager);
// Marks one as bought, and gives a locked card its first level.
void Unlock(ManagerLocationState& manager);

// Never one who can be reused.
bool IsResting(const ManagerLocationState& manager);
int SkipPrice(const ManagerLocationState& manager);
GemPurchase SkipPurchase(const ManagerLocationState& manager);

// Whether another shift would cost gems now.
bool IsReused(const ManagerLocationState& manager);
GemPurchase ReusePurchase(const ManagerLocationState& manager);
// Forgets the price step of a window that is over.
void CloseLapsedReuse(const ManagerLocationState& manager);

}  // namespace Tovra::ManagerHiring
