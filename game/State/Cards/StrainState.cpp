#include "game/State/Cards/StrainState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StrainState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("l", Level);
}

}  // namespace Tovra
