#include "game/State/Rewards/ConsumableBoostState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ConsumableBoostState::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("bk", BoostKey);
}

}  // namespace Tovra
