/*
 * Adds the balance key to the fields that a strain level reads.
 */
#include "game/Setting/Event/EventStrainLevelSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventStrainLevelSettings::Fields(Engine::FieldList& f) {
  StrainLevelSettings::Fields(f);
  f("bk", BalanceKey);
}

}  // namespace Tovra
