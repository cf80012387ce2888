/*
 * Matches a purchase against a product id and names its fields for the record system.
 */
#include "game/State/Store/PurchaseState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"

namespace Tovra {

bool PurchaseState::HasProductId(std::string_view productId) const {
  // Either the single id or one in the list is enough, and whole strings are compared, case
  // included.
  return ProductId == productId || std::ranges::find(ProductIds, productId) != ProductIds.end();
}

void PurchaseState::Fields(Engine::FieldList& f) {
  f("Timestamp", Timestamp);
  f("ProductId", ProductId);
  f("ProductIds", ProductIds);
  f("PriceUSD", PriceUSD);
  f("Data", Data);
}

}  // namespace Tovra
