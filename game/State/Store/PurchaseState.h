/*
 * Describes one purchase with its time, price and product ids; PurchaseQuery goes through such
 * entries and asks HasProductId of each to count what was bought.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "game/Core/PastMoment.h"

namespace Tovra {

// An entry of the purchase history.
struct PurchaseState {
  bool HasProductId(std::string_view productId) const;

  void Fields(Engine::FieldList& f);

  PastMoment Timestamp;
  std::string ProductId;
  std::vector<std::string> ProductIds;
  double PriceUSD = 0;
  std::string Data;
};

}  // namespace Tovra
