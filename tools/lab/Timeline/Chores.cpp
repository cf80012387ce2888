/*
 * Does one chore for the scripted player and tells whether it did. Collect goes from the daily
 * gift to finished goals and then to the chests. Tap looks for an unfinished goal that asks for
 * taps and makes a round of 20 count for it.
 */
#include "tools/lab/Timeline/Chores.h"

#include <algorithm>

#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedGuidance.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab::Chores {
namespace {

using namespace Tovra;
using Goals = MainGameGoalManager;

// Of one round.
constexpr int Taps = 20;

bool TapFor(const GoalState& goal, GrowLocationState& location) {
  const std::string& type = goal.goalSetting()->GoalType;
  // The new count is itself turned into the answer, so 0 + 20 gives true.
  if (type == "TappingBottler") return location.ProcessingRoom->TapBottlesCount += Taps;
  if (type == "TappingDispensary") return location.Dispensary->TapCustomerSaleCount += Taps;
  if (type == "TappingGrowroom") return location.GrowRoom->TapBudsCreatedCount += Taps;
  const auto tables = location.AssignedPlots();
  const auto table = std::ranges::find(tables, goal.Data, [](const auto& plot) { return plot->StrainKey; });
  // Plants can be tapped only where the goal's strain stands on a table; without one the next goal
  // gets its turn.
  if (type != "TapPlants" || table == tables.end()) return false;
  for (int tap = 0; tap < Taps; tap++) GameEvents::Trigger_TapBudCreated(*table);
  return true;
}

}  // namespace

bool Collect() {
  const auto gift = DailyRewardManager::FindRewardToCollect();
  // A gift at hand ends the call whatever comes of the claim; goals wait for the next call.
  if (gift && FeatureManager::IsOpen(Feature::Boosts)) return DailyRewardManager::ClaimDailyReward(*gift);
  if (!FeatureManager::IsOpen(Feature::Goals)) return false;
  return std::ranges::any_of(Goals::Slots(Goals::AllGoalSlots()),
                             [](const auto& slot) { return Goals::CollectDailyGoalSlot(*slot); }) ||
         std::ranges::any_of(Goals::GetDailyGoalRewards(), Goals::ClaimReward) ||
         std::ranges::any_of(Goals::GetWeeklyGoalRewards(), Goals::ClaimReward);
}

bool Tap(GrowLocationState& location) {
  // Goals already claimed, without a known kind or fully met are passed over, and the search stops
  // at the first one for which TapFor did something.
  return std::ranges::any_of(Goals::AllGoalSlots(), [&](const auto& slot) {
    return !slot->HasClaimed && slot->goalState->Kind() && slot->goalState->Progress() < 1 &&
           TapFor(*slot->goalState, location);
  });
}

}  // namespace Tools::Lab::Chores
