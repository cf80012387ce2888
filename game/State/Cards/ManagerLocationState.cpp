#include "game/State/Cards/ManagerLocationState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ManagerLocationState::Fields(Engine::FieldList& f) {
  f("l", LocationId);
  f("id", ManagerId);
  f("key", ManagerKey);
  f("hp", HasUnlocked);
  f("c", CountValue);
}

}  // namespace Tovra
