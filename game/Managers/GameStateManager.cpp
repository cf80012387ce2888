#include "game/Managers/GameStateManager.h"

#include <cmath>
#include <limits>

#include "engine/Core/Random.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/TimerManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameStateManager> Registered;

std::string ShortDate(std::chrono::year_month_day date) {
  return std::to_string(unsigned{date.month()}) + '/' + std::to_string(unsigned{date.day()}) + '/' +
         std::to_string(int{date.year()});
}

}  // namespace

void GameStateManager::SetState(Engine::Ptr<GameState> state) {
  _state = std::move(state);
  RateMarks::EverythingChanged();
}

int GameStateManager::GenerateNewManagerId() {
  return Engine::Random::Range(1, std::numeric_limits<int>::max());
}

void GameStateManager::AddSeconds(double seconds, TimestepReason reason) {
  if (!_state || !std::isfinite(seconds)) return;
  CurrentTimeStep = {.Seconds = seconds, .Reason = reason};
  if (seconds > 0 && timerManager()) timerManager()->AdvanceTimers(seconds);
  if (reason == TimestepReason::Ticks) CountPlayTime(seconds);
  if (seconds > 1) AnnounceTimeAway();
}

std::optional<Timestep> GameStateManager::ConsumePendingSync() {
  _bootSyncConsumed = true;
  return std::exchange(_pendingBootSync, {});
}

void GameStateManager::CountPlayTime(double seconds) {
  _state->TimeSpentInGame += seconds;
  if (const auto* location = _state->AllGrowLocationsState.Find(_state->CurrentLocationId);
      location && *location)
    (*location)->TimeSpentCurrentBottleneck += seconds;

  const Engine::Platform& platform = Engine::Platform::Current();
  const auto today = std::chrono::floor<std::chrono::days>(platform.UtcNow() + platform.LocalOffset());
  if (today != _today || _todayText.empty()) {
    _today = today;
    _todayText = ShortDate(today);
  }
  if (_state->TodayDate != _todayText) {
    _state->TodayDate = _todayText;
    _state->TimeSpentInGameToday = 0;
  }
  _state->TimeSpentInGameToday += static_cast<float>(seconds);
}

void GameStateManager::AnnounceTimeAway() {
  // A listener may make time pass, too.
  const Timestep step = CurrentTimeStep;
  if (step.Reason == TimestepReason::Bootup || step.Reason == TimestepReason::Sync) OnTimeSync.Raise(step);
  if (_bootSyncConsumed || step.Reason != TimestepReason::Sync) return;
  if (!_pendingBootSync) _pendingBootSync = {.Reason = step.Reason};
  _pendingBootSync->Seconds += step.Seconds;
  _pendingBootSync->Income += step.Income;
}

}  // namespace Tovra
