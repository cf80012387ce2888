#pragma once

#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/UI/Popup/ConfirmPurchase.h"

// What gems buy between two shifts of a manager, with a word where the next one would bring nothing.
namespace Tovra::ShiftPurchases {

int SkipPrice(const ManagerLocationState& manager);
GemPurchase Skip(const ManagerLocationState& manager, const ManagerHiring::Post& post);
GemPurchase Reuse(const ManagerLocationState& manager, const ManagerHiring::Post& post);

}  // namespace Tovra::ShiftPurchases
