/*
 * Extends the field list of StrainPropertySetting by one key, "bk", for BalanceKey.
 */
#include "game/Setting/Event/CardEventStrainPropertySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CardEventStrainPropertySetting::Fields(Engine::FieldList& f) {
  StrainPropertySetting::Fields(f);
  f("bk", BalanceKey);
}

}  // namespace Tovra
