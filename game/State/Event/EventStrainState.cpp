#include "game/State/Event/EventStrainState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventStrainState::Fields(Engine::FieldList& f) {
  StrainState::Fields(f);
  f("EventId", EventId);
  f("EventSeedCount", mEventSeedCount);
}

}  // namespace Tovra
