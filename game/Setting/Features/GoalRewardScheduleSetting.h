#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A chest on the track of goal points.
struct GoalRewardScheduleSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsDaily() const { return GoalType == "daily"; }
  bool IsWeekly() const { return GoalType == "weekly"; }
  // With the share that the player's "GoalCooldown" skill takes off, and for a chest of the day no more than
  // its goals bring.
  int RequiredPoints() const;
  int RequiredPoints(float discountShare) const;

  std::string Id;
  std::string GoalType;
  std::string LootBoxId;
  int BaseRequiredPoints = 0;
  int MaxLocation = 0;
  int MinLocation = 0;
};

}  // namespace Tovra
