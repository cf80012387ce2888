/*
 * Keeps the goal slots of the running tournament and turns progress into points.
 * AssignAvailableGoals fills the slots from the settings at bootup, on a config reload and on a
 * change of location; TournamentEventManager calls it after a first join. Each Step looks at one
 * slot, hands a goal that has moved on to TournamentScoreManager and begins it again. While scores
 * are pending, Step leaves the slots alone.
 */
#include "game/Managers/Tournament/TournamentGoalManager.h"

#include <algorithm>
#include <iterator>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentScoreManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

using Goal = Engine::Ptr<TournamentGoalSetting>;

const Engine::ComponentRegistration<TournamentGoalManager> RegisteredTournamentGoalManager;

// Both bounds are included: with 2 and 4, a player with 2, 3 or 4 unlocked locations gets the
// goal, if its kind is known and fits.
bool IsOffered(const TournamentGoalSetting& goal) {
  const GoalKind* kind = GoalKind::Find(goal.GoalType);
  const int locations = EconomyQueries::LocationUnlockedCount();
  return kind && kind->IsFor(goal) && locations >= goal.MinLocationCount &&
         locations <= goal.MaxLocationCount;
}

// Goals about events rest while there is none.
bool IsResting(std::string_view goalId) {
  // Goes by the text of the id alone, and the capital letter matters.
  return goalId.find("Event") != std::string_view::npos && !EventManager::LiveOrActiveEventSetting();
}

// All that is done from now on counts.
void Begin(GoalSlotState& slot, const Goal& setting) {
  slot.PreviousGoalType = setting->GoalType;
  slot.goalState = GoalState::CreateForSetting(setting);
}

}  // namespace

// The filter by group and location works only for a tournament with a goal group. If nothing
// passes it, all goals come back rather than none.
std::vector<Goal> TournamentGoalManager::AllGoalSettings() {
  const auto& all = GameSettingsManager::Settings().TournamentGoals;
  const auto& tournament = TournamentEventManager::ActiveTournamentSetting();
  if (!tournament || tournament->GoalGroup.empty()) return all;
  const std::string& group = tournament->GoalGroup;
  std::vector<Goal> goals;
  std::ranges::copy_if(all, std::back_inserter(goals), [&](const Goal& goal) {
    return goal->TournamentGroupId == group && IsOffered(*goal);
  });
  if (!goals.empty()) return goals;
  Quelmar::Dev::LogWarning("Filtering tournament goals for group = " + group +
                           ", removed all goals\u00a0(none matched).  Returning all tournament goals");
  return all;
}

const TournamentGoalManager::Slots* TournamentGoalManager::AllGoalSlots() {
  const auto& tournament = TournamentEventManager::ActiveTournamentState();
  return tournament ? &tournament->GoalSlots : nullptr;
}

void TournamentGoalManager::AssignAvailableGoals() {
  const auto& tournament = TournamentEventManager::ActiveTournamentState();
  if (!tournament) return;
  Slots slots;
  for (const Goal& goal : AllGoalSettings()) {
    const auto held = std::ranges::find_if(tournament->GoalSlots, [&](const auto& slot) {
      return slot && slot->goalState && slot->goalState->GoalId == goal->GoalId;
    });
    const bool isHeld = held != tournament->GoalSlots.end();
    // A held slot is taken over as the same object, so its goal keeps its progress; only a new one
    // begins here. Indexes start at 1 and count the kept slots, so a dropped one leaves no gap.
    const auto& slot = slots.emplace_back(isHeld ? *held : Engine::MakePtr<GoalSlotState>());
    slot->Index = static_cast<int>(slots.size());
    slot->IsTournamentGoalSlot = true;
    if (!isHeld) Begin(*slot, goal);
    // There is nothing that the player could do for it now.
    if (!slot->goalState) slots.pop_back();
  }
  tournament->GoalSlots = std::move(slots);
}

// Emptied first, so that no goal is found as held and each one begins anew.
void TournamentGoalManager::ResetAllGoals() {
  if (const auto& tournament = TournamentEventManager::ActiveTournamentState()) tournament->GoalSlots.clear();
  AssignAvailableGoals();
}

void TournamentGoalManager::Started() {
  BaseGameManager::Started();
  _watch.Start(*this);
  // A new place may bring goals of its own.
  GameEvents::OnLocationChanged.Subscribe(*this, AssignAvailableGoals);
}

void TournamentGoalManager::Step() {
  const auto scores = TournamentScoreManager::Instance();
  // What is not posted stays in the saved game.
  if (!scores || scores->HasPendingScores()) return;
  const Slots* slots = AllGoalSlots();
  if (!slots || slots->empty() || TournamentEventManager::ActiveTournamentState()->HasLostSeat()) return;
  // From 0 with three slots the turns go 1, 2, 0. The remainder also brings the index back into
  // range when the list has become shorter.
  _next = (_next + 1) % slots->size();
  const Engine::Ptr<GoalSlotState> slot = (*slots)[_next];
  if (!slot || !slot->goalState || IsResting(slot->goalState->GoalId)) return;
  GoalState& goal = *slot->goalState;
  const Goal& setting = GameSettingsManager::FindTournamentGoal(goal.GoalId);
  if (!setting) return;
  // Less than one whole step pays nothing yet. A goal of a kind that cannot be done any more loses
  // its slot.
  if (goal.ProgressDeltaFromStart() < 1) {
    const GoalKind* kind = goal.Kind();
    if (kind && !kind->CanBeDone())
      std::erase(TournamentEventManager::ActiveTournamentState()->GoalSlots, slot);
    return;
  }
  goal.HasHitTargetValue = true;
  goal.GameTimeWhenFinished = gameState()->Totals->TimeSpentInGame;
  // Must come before Begin, which replaces the goal that the score is taken from.
  scores->SubmitScoreForGoal(goal);
  Begin(*slot, setting);
}

}  // namespace Tovra
