/*
 * Puts goals into a slot, either a given one or one that the slot finds for itself, and tells how
 * long a slot has to wait. A slot is changed only once a new goal is there, except in AssignGoal,
 * which stores even an empty result.
 */
#include "game/Managers/Goals/GoalDay.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"

namespace Tovra {

Engine::Ptr<GoalState> GoalSlotState::AssignGoal(const Engine::Ptr<GoalSetting>& setting) {
  HasSeen = true;
  HasClaimed = false;
  return goalState = GoalState::CreateForSetting(setting);
}

Engine::Ptr<GoalState> GoalSlotState::AssignRandomGoal() {
  Engine::Ptr<GoalState> goal;
  if (IsTournamentGoalSlot) {
    const auto goals = TournamentGoalManager::AllGoalSettings();
    // Index counts from 1, so slot 1 takes goals[0].
    if (Index < 1 || Index > std::ssize(goals)) return goalState;
    goal = GoalState::CreateForSetting(goals[Index - 1]);
    // Here the answer is empty although the slot keeps its goal; the other failures return the
    // goal it holds.
    if (!goal || goal->TargetValue < 1 || goal->TargetValue <= goal->ValueAtStart) return {};
  } else {
    goal = GoalDay::DrawFor(*gameState(), *this);
    if (!goal) return goalState;
  }
  HasSeen = HasClaimed = false;
  return goalState = goal;
}

int GoalSlotState::GoalSlotCooldownTime() const {
  constexpr int Usual = 3600;
  const auto& tournament = TournamentEventManager::ActiveTournamentSetting();
  return IsTournamentGoalSlot && tournament ? tournament->SlotCooldownTime : Usual;
}

}  // namespace Tovra
