#include "game/Managers/TimerManager.h"

#include <cmath>

#include "engine/Scene/Registration.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TimerManager> Registered;

const double* FindTimer(std::string_view key) {
  const auto& state = BaseComponent::gameState();
  return state ? state->CountdownTimers.Find(key) : nullptr;
}

}  // namespace

double TimerManager::GetTimeLeft(std::string_view key, double fallback) const {
  const double* left = FindTimer(key);
  return left ? *left : fallback;
}

bool TimerManager::HasTimer(std::string_view key) const { return FindTimer(key); }

bool TimerManager::HasFinished(std::string_view key, bool fallback) const {
  const double* left = FindTimer(key);
  return left ? *left <= 0 : fallback;
}

double TimerManager::TimeUntilNextTimerFinishes() const {
  double next = -1;
  if (!gameState()) return next;
  for (const auto& [key, left] : gameState()->CountdownTimers) {
    if (left > 0 && (next < 0 || left < next)) next = left;
  }
  return next;
}

void TimerManager::SetTimeLeft(std::string_view key, double seconds) {
  if (gameState()) gameState()->CountdownTimers.Set(key, seconds);
}

void TimerManager::RemoveTimer(std::string_view key) {
  if (gameState()) gameState()->CountdownTimers.Erase(key);
}

void TimerManager::AdvanceTimers(double seconds) {
  if (!gameState()) return;
  for (auto& [key, left] : gameState()->CountdownTimers) left -= seconds;
}

}  // namespace Tovra
