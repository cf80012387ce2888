/*
 * Binds the two-letter keys of a strain level's record to its members; "bc" stands for TokinCost.
 */
#include "game/Setting/StrainLevelSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StrainLevelSettings::Fields(Engine::FieldList& f) {
  f("ra", Rarity);
  f("lv", Level);
  f("cr", CardsRequired);
  f("bc", TokinCost);
  f("pl", PlacementLimit);
}

}  // namespace Tovra
