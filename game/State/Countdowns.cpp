/*
 * Reads and writes the saved game's countdowns by name and prices the skipping of a wait in gems.
 * Lookups by key go through FindTimer, which turns a missing game and a missing timer into the
 * same answer, so callers can choose a fallback. Setting and removing a timer also notify
 * RateMarks.
 */
#include "game/State/Countdowns.h"

#include <algorithm>
#include <cmath>

#include "game/Core/PlayedGame.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

const double* FindTimer(std::string_view key) {
  const auto& state = PlayedGame::State();
  return state ? state->Business->CountdownTimers.Find(key) : nullptr;
}

}  // namespace

double Countdowns::GetTimeLeft(std::string_view key, double fallback) {
  const double* left = FindTimer(key);
  return left ? *left : fallback;
}

std::string Countdowns::GetTimeLeftFormatted(std::string_view key, int maxParts) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(GetTimeLeft(key)), maxParts);
}

bool Countdowns::HasTimer(std::string_view key) { return FindTimer(key); }

bool Countdowns::HasFinished(std::string_view key, bool fallback) {
  const double* left = FindTimer(key);
  return left ? *left <= 0 : fallback;
}

double Countdowns::TimeUntilNextTimerFinishes() {
  double next = -1;
  if (!PlayedGame::State()) return next;
  for (const auto& [key, left] : PlayedGame::State()->Business->CountdownTimers) {
    // Finished timers are passed over: of -5, 90 and 40 the answer is 40. A negative next marks
    // that none was found yet.
    if (left > 0 && (next < 0 || left < next)) next = left;
  }
  return next;
}

int Countdowns::GemCostToSkip(double seconds) {
  constexpr double CheapestWait = 60;
  if (seconds <= CheapestWait) return 1;
  const TimeSkipCostSetting& row = *GameSettingsManager::FindTimeSkipCostBySeconds(seconds);
  const double span = row.MaxSeconds - row.MinSeconds;
  // The price climbs in a straight line within the row: from 2 gems at 100 seconds to 6 at 200, a
  // wait of 150 costs 4. A row without width keeps its lowest price.
  const double slope = span > 0 ? (row.MaxGemTarget - row.MinGemTarget) / span : 0;
  const double cost = row.MinGemTarget + std::max(seconds - row.MinSeconds, 0.0) * slope;
  // Below the limit, so that narrowing cannot round it over; a wait that is no number costs the most.
  constexpr double Dearest = 2e9;
  return static_cast<int>(std::round(static_cast<float>(cost < Dearest ? std::max(cost, 1.0) : Dearest)));
}

void Countdowns::SetTimeLeft(std::string_view key, double seconds) {
  if (!PlayedGame::State()) return;
  PlayedGame::State()->Business->CountdownTimers.Set(key, seconds);
  RateMarks::TimerChanged(key);
}

void Countdowns::RemoveTimer(std::string_view key) {
  // Also covers a missing game, so the saved timers can be reached below without another check.
  if (!HasTimer(key)) return;
  // First, as the key may be the timer's own.
  RateMarks::TimerChanged(key);
  PlayedGame::State()->Business->CountdownTimers.Erase(key);
}

}  // namespace Tovra
