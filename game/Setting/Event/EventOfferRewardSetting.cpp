#include "game/Setting/Event/EventOfferRewardSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventOfferRewardSetting::Fields(Engine::FieldList& f) {
  f("t", Type);
  f("q", Quantity);
  f("v", Value);
}

}  // namespace Tovra
