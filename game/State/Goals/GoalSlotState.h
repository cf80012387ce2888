#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// A place for one goal.
struct GoalSlotState : BaseNonComponent {
  // Both put a new goal into the slot and answer it.
  Engine::Ptr<GoalState> AssignGoal(const Engine::Ptr<GoalSetting>& setting);
  // The tournament's goal of the slot's number, or one for the day that is not of the previous type if there
  // is another. Without any the slot stays as it is.
  Engine::Ptr<GoalState> AssignRandomGoal();

  bool IsAssigned() const { return goalState != nullptr; }
  // A tournament's goal may be claimed at any time.
  bool IsReadyToClaim() const;
  // Once, and only what is ready.
  bool Claim();
  // Of the timer that keeps an emptied slot closed.
  std::string CooldownTimerId() const {
    return (IsTournamentGoalSlot ? "TournGoalCooldown_" : "GoalSlotCooldown_") + std::to_string(Index);
  }

  // In seconds.
  int GoalSlotCooldownTime() const;

  void MarkAsSeen() { HasSeen = true; }

  void Fields(Engine::FieldList& f);

  int Index = 0;
  // That of the goal before.
  std::string PreviousGoalType;
  // Missing while the slot is empty.
  Engine::Ptr<GoalState> goalState;
  bool HasSeen = false;
  bool HasClaimed = false;
  bool IsTournamentGoalSlot = false;

  // Not saved.
  bool HasSeenClaimAlert = false;
};

}  // namespace Tovra
