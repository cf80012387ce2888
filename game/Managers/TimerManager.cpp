/*
 * Keeps the named countdowns in the loaded game, and prices the skipping of a wait. Without a game
 * the lookups give the caller's fallback, false or -1, and the changes do nothing. Setting and
 * removing a timer is told to RateMarks, as is its running out. On start, a routine waits for the
 * server's time and the configuration before it sets the free crate's timer.
 */
#include "game/Managers/TimerManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/GameConfigLoadManager.h"
#include "game/Managers/GlobalAdBoostManager.h"
#include "game/Managers/Rewards/CrateSettingsQuery.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TimerManager> RegisteredTimerManager;

// Null both without a game and for an unknown key, so the callers treat the two alike.
const double* FindTimer(std::string_view key) {
  const auto& state = BaseComponent::gameState();
  return state ? state->CountdownTimers.Find(key) : nullptr;
}

}  // namespace

double TimerManager::GetTimeLeft(std::string_view key, double fallback) const {
  const double* left = FindTimer(key);
  return left ? *left : fallback;
}

std::string TimerManager::GetTimeLeftFormatted(std::string_view key, int maxParts) const {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(GetTimeLeft(key)), maxParts);
}

bool TimerManager::HasTimer(std::string_view key) const { return FindTimer(key); }

bool TimerManager::HasFinished(std::string_view key, bool fallback) const {
  const double* left = FindTimer(key);
  // A timer that ran out stays in the map until it is removed, so the fallback is for a missing
  // one alone.
  return left ? *left <= 0 : fallback;
}

double TimerManager::TimeUntilNextTimerFinishes() const {
  double next = -1;
  if (!gameState()) return next;
  for (const auto& [key, left] : gameState()->CountdownTimers) {
    // Of timers at 30, 0 and 12 the answer is 12; the -1 remains when none is running.
    if (left > 0 && (next < 0 || left < next)) next = left;
  }
  return next;
}

// The price lies on a straight line between the two ends of the row. Where 100 to 300 seconds cost
// 10 to 20 gems, the slope is 0.05, and 200 seconds cost 10 + 100 * 0.05 = 15.
int TimerManager::GemCostToSkip(double seconds) const {
  constexpr double CheapestWait = 60;
  if (seconds <= CheapestWait) return 1;
  const TimeSkipCostSetting& row = *GameSettingsManager::FindTimeSkipCostBySeconds(seconds);
  const double span = row.MaxSeconds - row.MinSeconds;
  // A row without width would divide by zero, so it has a flat price.
  const double slope = span > 0 ? (row.MaxGemTarget - row.MinGemTarget) / span : 0;
  // Held at the lower end only: a wait beyond MaxSeconds goes on along the same slope.
  const double cost = row.MinGemTarget + std::max(seconds - row.MinSeconds, 0.0) * slope;
  // Below the limit, so that narrowing cannot round it over; a wait that is no number costs the most.
  constexpr double Dearest = 2e9;
  return static_cast<int>(std::round(static_cast<float>(cost < Dearest ? std::max(cost, 1.0) : Dearest)));
}

void TimerManager::SetTimeLeft(std::string_view key, double seconds) {
  if (!gameState()) return;
  gameState()->CountdownTimers.Set(key, seconds);
  RateMarks::TimerChanged(key);
}

void TimerManager::RemoveTimer(std::string_view key) {
  // This is false without a game too, so the lines below can count on one.
  if (!HasTimer(key)) return;
  // First, as the key may be the timer's own.
  RateMarks::TimerChanged(key);
  gameState()->CountdownTimers.Erase(key);
}

void TimerManager::AdvanceTimers(double seconds) {
  if (!gameState()) return;
  // An ad boost ends that much before its timer does.
  constexpr double Early = GlobalAdBoostManager::LastSeconds;
  for (auto& [key, left] : gameState()->CountdownTimers) {
    const double before = std::exchange(left, left - seconds);
    // The check of the earlier value keeps a finished timer, which goes on falling below zero,
    // from being told again at every step.
    if (left <= Early && before > 0 && (left <= 0 || before > Early)) RateMarks::TimerChanged(key);
  }
}

void TimerManager::Started() { StartRoutine(StartFreeCrateTimer()); }

Engine::Routine<> TimerManager::StartFreeCrateTimer() {
  constexpr std::string_view Key = "grow_box_free";
  co_await Engine::Until(
      [] { return TimeManager::ServerTimeSetThisSession && GameConfigLoadManager::HasDownloadedConfig(); });
  // Looked up after the wait, since a timer may have been set meanwhile.
  if (HasTimer(Key)) co_return;
  if (const auto row = CrateSettingsQuery::CurrentFreeCrateSchedule()) SetTimeLeft(Key, row->CooldownTime);
}

}  // namespace Tovra
