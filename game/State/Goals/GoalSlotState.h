#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A place for one goal.
struct GoalSlotState : BaseNonComponent {
  bool IsAssigned() const { return goalState != nullptr; }
  // A tournament's goal may be claimed at any time.
  bool IsReadyToClaim() const;
  // Once, and only what is ready.
  bool Claim();
  // Of the timer that keeps an emptied slot closed.
  std::string CooldownTimerId() const {
    return (IsTournamentGoalSlot ? "TournGoalCooldown_" : "GoalSlotCooldown_") + std::to_string(Index);
  }

  void MarkAsSeen() { HasSeen = true; }

  void Fields(Engine::FieldList& f);

  int Index = 0;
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
