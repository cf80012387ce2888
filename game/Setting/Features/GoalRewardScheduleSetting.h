#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A chest on the track of goal points.
struct GoalRewardScheduleSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Id;
  std::string GoalType;
  std::string LootBoxId;
  int BaseRequiredPoints = 0;
  int MaxLocation = 0;
  int MinLocation = 0;
};

}  // namespace Tovra
