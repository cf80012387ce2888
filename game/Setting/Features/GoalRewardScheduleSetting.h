#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A chest on the track of goal points.
struct GoalRewardScheduleSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsDaily() const { return GoalType == "daily"; }
  bool IsWeekly() const { return GoalType == "weekly"; }
  // The share is the boost value of the player's "GoalCooldown" skill, 0 without it.
  int RequiredPoints(float discountShare) const;

  std::string Id;
  std::string GoalType;
  std::string LootBoxId;
  int BaseRequiredPoints = 0;
  int MaxLocation = 0;
  int MinLocation = 0;
};

}  // namespace Tovra
