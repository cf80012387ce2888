/*
 * Looks up a goal's setting by id and measures how far the player has come. The target is read
 * from the current configuration, while the place chosen for this goal is read from Data, in the
 * form location|room.
 */
#include "game/State/Goals/GoalState.h"

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Rewards/LootDropData.h"

namespace Tovra {

Engine::Ptr<GoalSetting> GoalState::goalSetting() const {
  if (IsTournamentGoal) return GameSettingsManager::FindTournamentGoal(GoalId);
  return GameSettingsManager::FindDailyGoal(GoalId);
}

std::string_view GoalState::Target() const {
  // Every configuration stays until the game ends.
  const auto setting = goalSetting();
  return setting ? std::string_view(setting->GoalTarget) : std::string_view();
}

std::string_view GoalState::TargetLocationId() const {
  return std::string_view(Data).substr(0, Data.find('|'));
}

ManagerRoles GoalState::TargetRoom() const {
  const std::size_t bar = Data.find('|');
  // Without a bar in Data the room is the setting's target; a name that is no role gives None.
  const std::string_view room = bar == std::string::npos ? Target() : std::string_view(Data).substr(bar + 1);
  return Engine::ParseEnum<ManagerRoles>(room).value_or(ManagerRoles::None);
}

float GoalState::ProgressAt(double value) const {
  // Also keeps the division below from a zero or negative span. Start 10 and target 30 make a
  // value of 15 answer 0.25.
  if (HasHitTargetValue || TargetValueDeltaFromStart() <= 0) return 1;
  return static_cast<float>((value - ValueAtStart) / TargetValueDeltaFromStart());
}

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

}  // namespace Tovra
