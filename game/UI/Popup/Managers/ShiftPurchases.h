#pragma once

#include "game/UI/Popup/ConfirmPurchase.h"

// What gems buy between two shifts of a manager.
namespace Tovra::ShiftPurchases {

int SkipPrice(const ManagerLocationState& manager);
GemPurchase Skip(const ManagerLocationState& manager);
GemPurchase Reuse(const ManagerLocationState& manager);

}  // namespace Tovra::ShiftPurchases
