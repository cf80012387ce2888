/*
 * Ties a tokin pack's short record names to its members, the price in gems included.
 */
#include "game/Setting/Store/StoreBudOfferSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StoreBudOfferSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("g", GemCost);
  f("b", Buds);
  f("i", Icon);
  f("se", ShowNotExpanded);
}

}  // namespace Tovra
