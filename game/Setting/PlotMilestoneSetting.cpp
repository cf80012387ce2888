#include "game/Setting/PlotMilestoneSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PlotMilestoneSetting::Fields(Engine::FieldList& f) {
  MilestoneSetting::Fields(f);
  f("c", Country);
  f("bk", BalanceKey);
  f("p", PlotIndex);
  f("mdt", MilestoneDropType);
  f("mdv", mDropValueString);
  f("mt", MilestoneTable);
  f("mte", MilestoneTableEnabled);
}

}  // namespace Tovra
