#pragma once

namespace Tovra {

// The occasions on which a mega reward may be offered.
enum class EMegaRewardTriggerTypes { DailyGoalCrate, WeeklyGoalCrate, FreeCrate, EventMilestone_AutoOpen };
constexpr auto EnumNames(EMegaRewardTriggerTypes) {
  return "DailyGoalCrate, WeeklyGoalCrate, FreeCrate, EventMilestone_AutoOpen";
}

}  // namespace Tovra
