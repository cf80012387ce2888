/*
 * Adds the price to the purchase fields that IAPInfoSetting lists.
 */
#include "game/Setting/Store/PremiumPassOfferSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PremiumPassOfferSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("price", Price);
}

}  // namespace Tovra
