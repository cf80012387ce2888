/*
 * Binds one reward step of a team's candy track to its document keys, with types and values as
 * separate lists.
 */
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PinataSideGigTeamGoalsGameSettings::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("gt", GoalTrack);
  f("ct", CandyThreshold);
  f("rt", RewardTypes, Engine::FieldOption::FlexibleArray);
  f("rv", RewardValues, Engine::FieldOption::FlexibleArray);
  f("h", Highlight);
}

}  // namespace Tovra
