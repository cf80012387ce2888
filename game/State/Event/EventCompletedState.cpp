#include "game/State/Event/EventCompletedState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventCompletedState::Fields(Engine::FieldList& f) {
  f("eid", Key);
  f("rt", RewardType);
}

}  // namespace Tovra
