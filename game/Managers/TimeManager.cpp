#include "game/Managers/TimeManager.h"

#include <algorithm>

#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

// Far beyond any date, and small enough that no stamp of a damaged game overflows a difference.
constexpr double Farthest = 1e15;

double Bounded(double seconds) { return seconds == seconds ? std::clamp(seconds, -Farthest, Farthest) : 0; }

}  // namespace

double TimeManager::TimeFractional() {
  return GameStateManager::State() ? Bounded(GameStateManager::State()->TrackedTs) : MinTimeValue;
}

std::int64_t TimeManager::Time() { return static_cast<std::int64_t>(TimeFractional()); }

std::int64_t TimeManager::TimeSince(std::int64_t stamp) {
  return Time() - static_cast<std::int64_t>(Bounded(static_cast<double>(stamp)));
}

TimeManager::DateTime TimeManager::NowDateTime() {
  return DateTime(std::chrono::milliseconds(static_cast<std::int64_t>(TimeFractional() * 1000)));
}

}  // namespace Tovra
