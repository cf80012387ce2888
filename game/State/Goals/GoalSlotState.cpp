#include "game/State/Goals/GoalSlotState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Goals/GoalState.h"

namespace Tovra {

void GoalSlotState::Fields(Engine::FieldList& f) {
  f("idx", Index);
  f("pgt", PreviousGoalType);
  f("gs", goalState);
  f("hssa", HasSeen);
  f("hc", HasClaimed);
  f("itg", IsTournamentGoalSlot);
}

}  // namespace Tovra
