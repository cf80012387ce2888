#include "game/Core/TrustedClock.h"

#include <algorithm>
#include <cmath>

namespace Tovra {
namespace {

// Far beyond any date, and small enough that no stamp of a damaged game overflows a difference.
constexpr double Farthest = 1e15;

double Bounded(double seconds) { return std::isnan(seconds) ? 0 : std::clamp(seconds, -Farthest, Farthest); }

}  // namespace

double TrustedClock::TimeFractional() { return _seconds ? Bounded(*_seconds) : MinTimeValue; }

std::int64_t TrustedClock::Time() { return static_cast<std::int64_t>(TimeFractional()); }

std::int64_t TrustedClock::TimeSince(std::int64_t stamp) {
  return Time() - static_cast<std::int64_t>(Bounded(static_cast<double>(stamp)));
}

void TrustedClock::BringBack(std::int64_t& moment, std::int64_t longestWait) {
  // A clock that was never set knows nothing of it.
  if (Time() > MinTimeValue) moment = std::min(moment, Time() + longestWait);
}

TrustedClock::DateTime TrustedClock::EpochToDateTime(double seconds) {
  return EpochStart + std::chrono::milliseconds(static_cast<std::int64_t>(Bounded(seconds) * 1000));
}

}  // namespace Tovra
