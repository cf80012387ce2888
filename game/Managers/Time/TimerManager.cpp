/*
 * Counts the timers of the loaded business down and tells RateMarks when one passes a point that
 * matters. On start, a routine waits for the test groups and then sets the free crate's timer.
 */
#include "game/Managers/Time/TimerManager.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TimerManager> RegisteredTimerManager;

}  // namespace

double TimerManager::AdvanceTimers(double seconds) {
  double next = -1;
  if (!gameState()) return next;
  // An ad boost ends that much before its timer does.
  constexpr double Early = GlobalAdBoostManager::LastSeconds;
  for (auto& [key, left] : gameState()->Business->CountdownTimers) {
    const double before = std::exchange(left, left - seconds);
    // Two crossings count, into the last Early seconds and down to zero. If Early were 5, going
    // from 7 to 4 or from 4 to -1 would be told, from 4 to 3 not, and from 7 to -1 just once.
    if (left <= Early && before > 0 && (left <= 0 || before > Early)) RateMarks::TimerChanged(key);
    if (left > 0 && (next < 0 || left < next)) next = left;
  }
  return next;
}

void TimerManager::Started() { StartRoutine(StartFreeCrateTimer()); }

Engine::Routine<> TimerManager::StartFreeCrateTimer() {
  constexpr std::string_view Key = "grow_box_free";
  // Some groups have a schedule of their own.
  co_await Engine::Until([] { return TestGroupManager::HasCheckedForAssignments(); });
  // A timer that has run out still counts as present, so its wait does not begin anew.
  if (HasTimer(Key)) co_return;
  if (const auto row = CrateSettingsQuery::CurrentFreeCrateSchedule()) SetTimeLeft(Key, row->CooldownTime);
}

}  // namespace Tovra
