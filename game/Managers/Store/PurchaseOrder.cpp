/*
 * Lists an order's fields with the names under which they are stored and read.
 */
#include "game/Managers/Store/PurchaseOrder.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PurchaseOrder::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("product", ProductId);
  f("dollars", PriceUSD);
  f("time", Timestamp);
  f("provider", Provider);
}

}  // namespace Tovra
