/*
 * Walks the goals in their order up to the first that is still ahead, and measures the way between
 * the targets on either side of the earnings.
 */
#include "game/Managers/Events/EventRewardProgress.h"

#include <algorithm>
#include <cmath>

#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"

namespace Tovra {

EventRewardProgress EventRewardProgress::Of(const EventState& event) {
  EventRewardProgress progress;
  progress.Earned = event.countryState()->LifeTimeEarning;
  progress.Count = static_cast<int>(event.RewardGoalState.size());
  for (const auto& goal : event.RewardGoalState) {
    if (!goal) continue;
    // A goal marked as reached counts even if its target lies above the earnings.
    if (!goal->HasHitTargetValue && goal->TargetValue > progress.Earned) {
      progress.To = goal->TargetValue;
      break;
    }
    progress.From = goal->TargetValue;
    progress.Reached++;
  }
  return progress;
}

double EventRewardProgress::LogProgress(double value, double from, double to) {
  if (from >= to) return 0;
  // Raised to at least 1, since the logarithm of 0 is not finite. From 100 to 10000, a value of
  // 1000 gives 0.5; values outside are held at 0 or 1.
  const double start = std::max(from, 1.0);
  if (start >= to) return 0;
  return (std::log(std::max(start, std::min(value, to))) - std::log(start)) /
         (std::log(to) - std::log(start));
}

}  // namespace Tovra
