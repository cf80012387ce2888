#include "game/State/Store/VIPState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SubscriptionStatus::Fields(Engine::FieldList& f) {
  f("startTs", StartTs);
  f("expireTs", ExpireTs);
  f("cancelTs", CancelTs);
  f("nextGemDropTs", NextGemDropTs);
  f("gemsPendingCollect", GemsPendingCollect);
}

void VIPState::Fields(Engine::FieldList& f) {
  f("gpc", GemsPendingCollection);
  f("subi", SubscriptionInfo);
}

}  // namespace Tovra
