#include "game/State/Store/PurchaseState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PurchaseState::Fields(Engine::FieldList& f) {
  f("Timestamp", Timestamp);
  f("ProductId", ProductId);
  f("ProductIds", ProductIds);
  f("PriceUSD", PriceUSD);
  f("Data", Data);
}

}  // namespace Tovra
