/*
 * Binds the machine's setup, level, worker and amounts to the short keys under which a save holds
 * them.
 */
#include "game/State/Locations/ConcentrateState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ConcentrateState::Fields(Engine::FieldList& f) {
  f("k", EventId);
  f("i", Index);
  f("l", ConcentrateLevel);
  f("at", AssignedType);
  f("pr", ProductionAmount);
  f("cw", HasConcentrateWorker);
  f("cba", ConcentrateBasketBudsAmount);
  f("lp", LifetimeProduction);
}

}  // namespace Tovra
