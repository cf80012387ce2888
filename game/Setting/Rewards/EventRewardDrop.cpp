/*
 * Binds a drop's three record keys; the type and value fields are inherited.
 */
#include "game/Setting/Rewards/EventRewardDrop.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventRewardDrop::Fields(Engine::FieldList& f) {
  f("t", mRewardType);
  f("s", mRewardStrain);
  f("v", mRewardValue);
}

}  // namespace Tovra
