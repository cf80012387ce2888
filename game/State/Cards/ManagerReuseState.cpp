/*
 * Lists the fields of a reuse step under short keys.
 */
#include "game/State/Cards/ManagerReuseState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ManagerReuseState::Fields(Engine::FieldList& f) {
  f("s", CurrentReuseStep);
  f("idc", IdCombination);
}

}  // namespace Tovra
