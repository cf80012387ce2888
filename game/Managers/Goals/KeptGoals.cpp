/*
 * Carries the progress of goals over a fall in the totals that they read. The constructor notes
 * the values of daily and tournament goals, and Restore moves their marks by what has gone since.
 */
#include "game/Managers/Goals/KeptGoals.h"

#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra {
namespace {

// Others count by themselves, or measure how things are.
bool ReadsATotal(const GoalKind& kind) {
  return kind.Hears == GoalNews::None && !kind.Start && !kind.CountsFromZero;
}

}  // namespace

KeptGoals::KeptGoals() {
  const auto note = [this](const TournamentGoalManager::Slots& slots) {
    for (const auto& slot : slots) {
      const GoalKind* kind = slot && slot->goalState ? slot->goalState->Kind() : nullptr;
      if (kind && ReadsATotal(*kind)) _values.emplace_back(slot->goalState, slot->goalState->CurrentValue());
    }
  };
  note(BaseNonComponent::gameState()->Challenges->DailyGoalSlots);
  if (const auto* slots = TournamentGoalManager::AllGoalSlots()) note(*slots);
}

void KeptGoals::Restore() const {
  for (const auto& [goal, value] : _values) {
    // Noted at 120 and now at 90, a goal has lost 30. A start of 100 and a target of 150 become 70
    // and 120, so 20 of 50 stay done. Call this once, as a second call would subtract the loss
    // again.
    const double lost = value - goal->CurrentValue();
    for (double* each : {&goal->ValueAtStart, &goal->TargetValue, &goal->ValueLastProgressUpdate})
      *each -= lost;
  }
}

}  // namespace Tovra
