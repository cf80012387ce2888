#pragma once

#include <functional>
#include <optional>

#include "game/Forward.h"

namespace Tools::Lab {

// Levels of a table or of a room, as one purchase.
struct Offer {
  double Price = 0;
  // The seconds in which it earns its price.
  double Payback = 0;
  // The same with the bother of a purchase on top, by which offers are compared: the less the better.
  double Rank = 0;
  std::function<bool()> Buy;
};

struct Budget {
  double Cash = 0;
  // No dearer purchase is looked at.
  double MostPrice = 0;
  double LongestPayback = 0;
  // Whether a room that is not the slowest will do.
  bool IsForAnyRoom = false;
};

// The best way to raise the location's slowest room; none where nothing fits the budget.
std::optional<Offer> FindBestOffer(Tovra::GrowLocationState& location, const Budget& budget);

}  // namespace Tools::Lab
