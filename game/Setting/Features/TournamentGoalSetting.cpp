/*
 * Reads the fields of a plain goal first, then the tournament group's key.
 */
#include "game/Setting/Features/TournamentGoalSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TournamentGoalSetting::Fields(Engine::FieldList& f) {
  GoalSetting::Fields(f);
  f("tgg", TournamentGroupId);
}

}  // namespace Tovra
