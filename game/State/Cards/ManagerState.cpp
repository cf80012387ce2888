#include "game/State/Cards/ManagerState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ManagerState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("l", Level);
  f("ac", ActivatedCount);
}

}  // namespace Tovra
