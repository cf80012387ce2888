#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

struct GoalSetting;

// A goal in progress.
struct GoalState : BaseNonComponent {
  // Among the tournament's goals or the daily ones.
  Engine::Ptr<GoalSetting> goalSetting() const;
  double TargetValueDeltaFromStart() const { return TargetValue - ValueAtStart; }
  double GameTimeToComplete() const { return GameTimeWhenFinished - GameTimeWhenStarted; }

  void Fields(Engine::FieldList& f);

  std::string GoalId;
  double Counter = 0;
  double ValueAtStart = 0;
  double TargetValue = 0;
  bool HasAlertedWhenFinished = false;
  bool HasHitTargetValue = false;
  int GoalPointDrop = 0;
  // Belongs to the goal's processor.
  std::string Data;
  double GameTimeWhenStarted = 0;
  double GameTimeWhenFinished = 0;
  // Missing for a goal without a loot table.
  Engine::Ptr<LootDropData> LootDrop;
  bool IsTournamentGoal = false;
  double ValueLastProgressUpdate = 0;
};

}  // namespace Tovra
