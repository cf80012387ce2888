/*
 * Ties the strain's id, seed count and level to their short keys.
 */
#include "game/Setting/Event/EventAssignedStrain.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventAssignedStrain::Fields(Engine::FieldList& f) {
  f("sk", StrainId);
  f("sc", SeedCount);
  f("sl", StrainLevel);
}

}  // namespace Tovra
