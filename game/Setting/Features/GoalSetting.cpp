#include "game/Setting/Features/GoalSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void GoalSetting::Fields(Engine::FieldList& f) {
  f("id", GoalId);
  f("c", Category);
  f("cty", Country);
  f("gtp", GoalType);
  f("gt", GoalTarget);
  f("gt2", GoalTarget2);
  f("gcmn", GoalCountMinBase);
  f("gcmx", GoalCountMaxBase);
  f("gpmn", GoalPointMin);
  f("gpmx", GoalPointMax);
  f("lm", LocationMultiplierBase);
  f("ml", MinLocationCount);
  f("mx", MaxLocationCount);
  f("itg", IsTournamentGoal);
  f("tk", TitleKey);
  f("stk", SubTitleKey);
  f("ico", IconName);
  f("w", Weight);
  f("ltid", LootTableId);
  f("fr", SelectFrequency);
}

}  // namespace Tovra
