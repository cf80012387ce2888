/*
 * Ties each member of a manager level record to a short field key.
 */
#include "game/Setting/ManagerLevelSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ManagerLevelSettings::Fields(Engine::FieldList& f) {
  f("ra", Rarity);
  f("lv", Level);
  f("cr", CardsRequired);
  f("bc", TokinCost);
}

}  // namespace Tovra
