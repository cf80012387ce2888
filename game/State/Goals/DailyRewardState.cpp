/*
 * Ties a daily reward's id and type to their saved keys.
 */
#include "game/State/Goals/DailyRewardState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void DailyRewardState::Fields(Engine::FieldList& f) {
  f("rid", Key);
  f("rt", RewardType);
}

}  // namespace Tovra
