/*
 * Adds a table's own fields to those of a milestone and reads its drop value as a number.
 */
#include "game/Setting/PlotMilestoneSetting.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/Util/Strings.h"

namespace Tovra {

void PlotMilestoneSetting::Fields(Engine::FieldList& f) {
  // The base call brings in the location, level and boosts, which are not listed again here.
  MilestoneSetting::Fields(f);
  f("c", Country);
  f("bk", BalanceKey);
  f("p", PlotIndex);
  f("mdt", MilestoneDropType);
  f("mdv", mDropValueString);
  f("mt", MilestoneTable);
  f("mte", MilestoneTableEnabled);
}

int PlotMilestoneSetting::DropValue() const {
  if (MilestoneDropType == MilestoneDropTypes::LootTable) return 1;
  // " 25 " gives 25, while "abc" gives 0.
  return Engine::ParseNumber<int>(Strings::Trim(mDropValueString)).value_or(0);
}

}  // namespace Tovra
