#pragma once

#include <functional>

#include "game/Forward.h"

namespace Tovra {

// Levels of a table or of a room, which a manager may have made cheaper.
struct LevelPurchase {
  // What the manager leaves of a price, which is taken off already. 1 or more takes nothing off.
  double Discount = 1;
  double Price = 0;
  // The location's sum that counts the price.
  double GrowLocationState::*Spent;

  // False when the cash is short, and nothing has changed.
  bool Pay(GrowLocationState& location, const std::function<void()>& deliver) const;
};

}  // namespace Tovra
