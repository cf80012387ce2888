/*
 * Fits goal counts to the number of unlocked locations and the points a reward needs to the
 * player's skill and goals.
 */
#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra {
namespace {

int PointsOfToday() {
  int points = 0;
  if (const auto& game = PlayedGame::State()) {
    // Empty slots and slots without a goal add nothing.
    for (const auto& slot : game->Challenges->DailyGoalSlots)
      if (slot && slot->goalState) points += slot->goalState->GoalPointDrop;
  }
  return points;
}

}  // namespace

int GoalSetting::GoalCountMin() const { return GoalCountMin(EconomyQueries::LocationUnlockedCount()); }

int GoalSetting::GoalCountMax() const { return GoalCountMax(EconomyQueries::LocationUnlockedCount()); }

int GoalRewardScheduleSetting::RequiredPoints() const {
  const int points = RequiredPoints(ActiveSkills::MainValue(SkillTreeSkills::GoalCooldown).value_or(0));
  const int most = IsDaily() ? PointsOfToday() : 0;
  // A daily reward must stay within reach: 50 points required with 30 on offer become 30. With
  // none on offer, the schedule's number stands.
  return most > 0 ? std::min(points, most) : points;
}

}  // namespace Tovra
