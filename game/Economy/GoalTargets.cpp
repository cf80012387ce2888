#include "game/Economy/EconomyQueries.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"

namespace Tovra {

int GoalSetting::GoalCountMin() const { return GoalCountMin(EconomyQueries::LocationUnlockedCount()); }

int GoalSetting::GoalCountMax() const { return GoalCountMax(EconomyQueries::LocationUnlockedCount()); }

int GoalRewardScheduleSetting::RequiredPoints() const {
  return RequiredPoints(ActiveSkills::MainValue(SkillTreeSkills::GoalCooldown).value_or(0));
}

}  // namespace Tovra
