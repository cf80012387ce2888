#include "game/Setting/Features/GoalRewardScheduleSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void GoalRewardScheduleSetting::Fields(Engine::FieldList& f) {
  f("i", Id);
  f("t", GoalType);
  f("lb", LootBoxId);
  f("rp", BaseRequiredPoints);
  f("mx", MaxLocation);
  f("ml", MinLocation);
}

}  // namespace Tovra
