/*
 * Binds a chest's row to its fields and works out the points it needs after a discount.
 */
#include "game/Setting/Features/GoalRewardScheduleSetting.h"

#include <cmath>

#include "engine/Records/FieldList.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void GoalRewardScheduleSetting::Fields(Engine::FieldList& f) {
  f("i", Id);
  f("t", GoalType);
  f("lb", LootBoxId);
  f("rp", BaseRequiredPoints);
  f("mx", MaxLocation);
  f("ml", MinLocation);
}

int GoalRewardScheduleSetting::RequiredPoints(float discountShare) const {
  const auto points = static_cast<float>(BaseRequiredPoints);
  // Rounded up in favor of the higher requirement: 25 points less a tenth are 22.5, so 23.
  return SafeConvert::ToInt(std::ceil(points - discountShare * points));
}

}  // namespace Tovra
