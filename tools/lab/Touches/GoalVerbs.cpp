/*
 * Recording verbs that steer the goals of the day and the week. One can put a single goal in place
 * of today's, complete some open ones, then print every slot and the point totals and check those.
 * The other keeps the player away until shortly before a reset. Changes are made first and frames
 * are run after them, so that the printout and the checks read what the game made of the change; a
 * failed check throws.
 */
#include <cstdio>
#include <stdexcept>

#include "bench/samples/Absence.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedChallenges.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using GoalManager = MainGameGoalManager;

// As if the player had done what is left of it.
void Reach(GoalState& goal) {
  const double left = goal.TargetValue - goal.CurrentValue();
  // The target comes down to the value reached, and the start comes down by as much, so the span
  // between them stays. With start 100, target 150 and current value 120, 30 are left: the target
  // becomes 120, the start 70, and the span is still 50.
  goal.TargetValue -= left;
  goal.ValueAtStart -= left;
}

// Whatever today has brought.
void GiveOnly(std::string_view goalId) {
  const auto slot = Engine::MakePtr<GoalSlotState>();
  slot->Index = 1;
  slot->goalState = GoalState::CreateForSetting(GameSettingsManager::FindDailyGoal(goalId));
  // Thrown before the slots are touched, so a goal that cannot be made leaves today's goals as
  // they were.
  if (!slot->goalState) throw std::runtime_error("the player cannot do that now");
  BaseNonComponent::gameState()->Challenges->DailyGoalSlots = {slot};
  GameEvents::Trigger_OnGoalsChanged();
}

void Goals(Session& session, Engine::Arguments& arguments) {
  if (const auto only = arguments.TakeText("--only")) GiveOnly(*only);
  int toReach = std::stoi(arguments.TakeText("--reach").value_or("0"));
  const auto points = arguments.TakeNumber("--points"), waiting = arguments.TakeNumber("--waiting");
  for (const auto& slot : GoalManager::AllGoalSlots()) {
    // The countdown stands last in the condition, so reached and claimed slots use up nothing.
    // With --reach 2 and the slots claimed, open, open, open, the second and third are completed.
    if (toReach > 0 && !slot->IsReadyToClaim() && !slot->HasClaimed && toReach--) Reach(*slot->goalState);
  }
  // The game looks at one goal a frame.
  session.played.game.RunFor(0.3);
  for (const auto& slot : GoalManager::AllGoalSlots()) {
    std::printf("    %-9s %s (%s), %d points\n",
                slot->HasClaimed         ? "claimed"
                : slot->IsReadyToClaim() ? "reached"
                                         : "open",
                slot->goalState->Description().c_str(), slot->goalState->ProgressText().c_str(),
                slot->goalState->GoalPointDrop);
  }
  std::printf("    %d points today, %d this week, %d to be claimed\n", GoalManager::GetDailyGoalPoints(),
              GoalManager::GetWeeklyGoalPoints(), GoalManager::GetGoalPendingPoints());
  // A missing option falls back to the actual number and so passes.
  if (points.value_or(GoalManager::GetDailyGoalPoints()) != GoalManager::GetDailyGoalPoints())
    throw std::runtime_error("the day has other points");
  if (waiting.value_or(GoalManager::GetGoalPendingPoints()) != GoalManager::GetGoalPendingPoints())
    throw std::runtime_error("another number of goals and chests waits");
}

void AwaitMidnight(Session& session, Engine::Arguments& arguments) {
  using Seconds = std::chrono::duration<double>;
  const bool isMonday = arguments.TakeFlag("--monday");
  // The seconds given are what remains before the reset: with 3600 left and 60 given, the player
  // is away for 3540. A negative number carries him past it.
  const Seconds left =
      isMonday ? GoalManager::TimeSpanUntilWeeklyGoalReset() : GoalManager::TimeSpanUntilDailyGoalReset();
  ::Bench::StayAway(session.played, left.count() - Session::TakeNumber(arguments, "seconds"));
}

const Session::Registration GoalVerbs[] = {{"goals", Goals}, {"midnight", AwaitMidnight}};

}  // namespace
}  // namespace Tools::Lab
