/*
 * Binds a goal's row to its fields and stretches its range of counts by the player's unlocked
 * locations. Both ends of the range go through the same multiplier, so they grow together.
 */
#include "game/Setting/Features/GoalSetting.h"

#include <cmath>

#include "engine/Records/FieldList.h"
#include "game/Setting/Language.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void GoalSetting::Fields(Engine::FieldList& f) {
  f("id", GoalId);
  f("c", Category);
  f("cty", Country);
  f("gtp", GoalType);
  f("gt", GoalTarget);
  f("gt2", GoalTarget2);
  f("gcmn", GoalCountMinBase);
  f("gcmx", GoalCountMaxBase);
  f("gpmn", GoalPointMin);
  f("gpmx", GoalPointMax);
  f("lm", LocationMultiplierBase);
  f("ml", MinLocationCount);
  f("mx", MaxLocationCount);
  f("itg", IsTournamentGoal);
  f("tk", TitleKey);
  f("stk", SubTitleKey);
  f("ico", IconName);
  f("w", Weight);
  f("ltid", LootTableId);
  f("fr", SelectFrequency);
}

float GoalSetting::GoalCountLocationMultiplier(int unlockedLocations) const {
  // A base of 1 or less turns scaling off instead of shrinking the counts. A base of 1.5 with 4
  // locations multiplies by 6; a base above 1 with 0 locations gives 0.
  return LocationMultiplierBase > 1 ? LocationMultiplierBase * static_cast<float>(unlockedLocations) : 1;
}

int GoalSetting::GoalCountMin(int unlockedLocations) const {
  return SafeConvert::ToInt(static_cast<float>(GoalCountMinBase) *
                            GoalCountLocationMultiplier(unlockedLocations));
}

int GoalSetting::GoalCountMax(int unlockedLocations) const {
  // The upper end is rounded up before conversion: a base of 5 at a multiplier of 4.5 is 22.5 and
  // becomes 23.
  return SafeConvert::ToInt(
      std::ceil(static_cast<float>(GoalCountMaxBase) * GoalCountLocationMultiplier(unlockedLocations)));
}

std::string GoalSetting::Title() const { return Language::Lookup(TitleKey); }

std::string GoalSetting::Subtitle() const { return Language::Lookup(SubTitleKey); }

}  // namespace Tovra
