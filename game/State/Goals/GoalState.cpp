#include "game/State/Goals/GoalState.h"

#include "engine/Core/Random.h"
#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/LootDropData.h"

namespace Tovra {

Engine::Ptr<GoalState> GoalState::CreateForSetting(const Engine::Ptr<GoalSetting>& setting) {
  const GoalKind* kind = setting ? GoalKind::Find(setting->GoalType) : nullptr;
  if (!kind || !gameState()) return {};
  auto goal = Engine::MakePtr<GoalState>();
  goal->GoalId = setting->GoalId;
  goal->IsTournamentGoal = setting->IsTournamentGoal;
  if (kind->Choose) goal->Data = kind->Choose(*setting);
  if (kind->Choose && goal->Data.empty()) return {};

  const double start = kind->Start ? kind->Start(*goal) : kind->Measure(*goal);
  const int count = setting->IsTournamentGoal && !kind->Unit
                        ? 1
                        : Engine::Random::Range(setting->GoalCountMin(), setting->GoalCountMax());
  goal->TargetValue = start + count * (kind->Unit ? kind->Unit(*goal) : 1);
  goal->ValueAtStart = goal->ValueLastProgressUpdate = kind->CountsFromZero ? 0 : start;
  // Nobody is paid for what is done already.
  if (!(goal->TargetValue >= 1) || goal->Progress() >= 1) return {};
  goal->GoalPointDrop = Engine::Random::Range(setting->GoalPointMin, setting->GoalPointMax);
  goal->GameTimeWhenStarted = gameState()->TimeSpentInGame;
  if (!setting->LootTableId.empty()) {
    goal->LootDrop = Engine::MakePtr<LootDropData>("Goal-" + goal->GoalId, std::string_view());
    goal->LootDrop->AssignFromLootTable(setting->LootTableId, {}, true);
  }
  return goal;
}

Engine::Ptr<GoalSetting> GoalState::goalSetting() const {
  if (IsTournamentGoal) return GameSettingsManager::FindTournamentGoal(GoalId);
  return GameSettingsManager::FindDailyGoal(GoalId);
}

const GoalKind* GoalState::Kind() const {
  const auto setting = goalSetting();
  return setting ? GoalKind::Find(setting->GoalType) : nullptr;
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
  const std::string_view room = bar == std::string::npos ? Target() : std::string_view(Data).substr(bar + 1);
  return Engine::ParseEnum<ManagerRoles>(room).value_or(ManagerRoles::None);
}

double GoalState::CurrentValue() const {
  if (HasHitTargetValue && !IsTournamentGoal) return TargetValue;
  const GoalKind* kind = Kind();
  return kind && gameState() ? kind->Measure(*this) : ValueAtStart;
}

float GoalState::ProgressAt(double value) const {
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
