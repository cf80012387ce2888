/*
 * Makes a goal from its setting and tells how far it has come. What differs between goals is asked
 * of the GoalKind found by the setting's GoalType. CreateForSetting fixes the start and the target
 * once, while CurrentValue and FindWay look the kind up again at each call.
 */
#include "engine/Core/Random.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/State/Destination.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {

Engine::Ptr<GoalState> GoalState::CreateForSetting(const Engine::Ptr<GoalSetting>& setting) {
  const GoalKind* kind = setting ? GoalKind::Find(setting->GoalType) : nullptr;
  if (!kind || !gameState()) return {};
  auto goal = Engine::MakePtr<GoalState>();
  goal->GoalId = setting->GoalId;
  goal->IsTournamentGoal = setting->IsTournamentGoal;
  if (kind->Choose) goal->Data = kind->Choose(*setting);
  if (kind->Choose && goal->Data.empty()) return {};

  // The kind's functions are handed the goal itself, so its Data has to be chosen before they run.
  const double start = kind->Start ? kind->Start(*goal) : kind->Measure(*goal);
  const int count = setting->IsTournamentGoal && !kind->Unit
                        ? 1
                        : Engine::Random::Range(setting->GoalCountMin(), setting->GoalCountMax());
  // With a start of 40, a count of 3 and a unit of 5 the target is 55. CountsFromZero puts
  // ValueAtStart at 0, yet leaves that target as it is.
  goal->TargetValue = start + count * (kind->Unit ? kind->Unit(*goal) : 1);
  goal->ValueAtStart = goal->ValueLastProgressUpdate = kind->CountsFromZero ? 0 : start;
  // Nobody is paid for what is done already.
  if (!(goal->TargetValue >= 1) || goal->Progress() >= 1) return {};
  goal->GoalPointDrop = Engine::Random::Range(setting->GoalPointMin, setting->GoalPointMax);
  goal->GameTimeWhenStarted = gameState()->Totals->TimeSpentInGame;
  if (!setting->LootTableId.empty()) {
    goal->LootDrop = Engine::MakePtr<LootDropData>("Goal-" + goal->GoalId, std::string_view());
    goal->LootDrop->AssignFromLootTable(setting->LootTableId, {}, true);
  }
  return goal;
}

const GoalKind* GoalState::Kind() const {
  const auto setting = goalSetting();
  return setting ? GoalKind::Find(setting->GoalType) : nullptr;
}

double GoalState::CurrentValue() const {
  // A finished daily goal stays finished, even if what it measures falls again. A tournament goal
  // goes on being measured.
  if (HasHitTargetValue && !IsTournamentGoal) return TargetValue;
  const GoalKind* kind = Kind();
  return kind && gameState() ? kind->Measure(*this) : ValueAtStart;
}

Destination GoalState::FindWay() const {
  const GoalKind* kind = Kind();
  return kind && kind->FindWay ? kind->FindWay(*this) : Destination();
}

}  // namespace Tovra
