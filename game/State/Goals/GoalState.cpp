#include "game/State/Goals/GoalState.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/State/Rewards/LootDropData.h"

namespace Tovra {

void GoalState::Fields(Engine::FieldList& f) {
  f("goalId", GoalId);
  f("counter", Counter);
  f("startValue", ValueAtStart);
  f("targetValue", TargetValue);
  f("haf", HasAlertedWhenFinished);
  f("hhtv", HasHitTargetValue);
  f("gpd", GoalPointDrop);
  f("data", Data);
  f("gtws", GameTimeWhenStarted);
  f("gtwf", GameTimeWhenFinished);
  f("ld", LootDrop);
  f("itg", IsTournamentGoal);
  f("vlpu", ValueLastProgressUpdate);
}

Engine::Ptr<GoalSetting> GoalState::goalSetting() const {
  if (IsTournamentGoal) return GameSettingsManager::FindTournamentGoal(GoalId);
  return GameSettingsManager::FindDailyGoal(GoalId);
}

}  // namespace Tovra
