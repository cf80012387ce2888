/*
 * Lets a finished goal be claimed once: Claim relies on IsReadyToClaim, and HasClaimed, which is
 * saved, blocks a second claim.
 */
#include "game/State/Goals/GoalSlotState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Goals/GoalState.h"

namespace Tovra {

bool GoalSlotState::IsReadyToClaim() const {
  return !HasClaimed && goalState && (IsTournamentGoalSlot || goalState->Progress() >= 1);
}

bool GoalSlotState::Claim() {
  const bool isReady = IsReadyToClaim();
  // An or, so a refused second claim leaves the flag set.
  HasClaimed |= isReady;
  return isReady;
}

void GoalSlotState::Fields(Engine::FieldList& f) {
  f("idx", Index);
  f("pgt", PreviousGoalType);
  f("gs", goalState);
  f("hssa", HasSeen);
  f("hc", HasClaimed);
  f("itg", IsTournamentGoalSlot);
}

}  // namespace Tovra
