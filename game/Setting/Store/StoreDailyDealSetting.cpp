/*
 * Ties a daily deal's short record names to its members. Limits come in pairs: "qm" and "qx" for
 * the quantity, "ml" and "mx" for the location.
 */
#include "game/Setting/Store/StoreDailyDealSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StoreDailyDealSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("rt", RewardType);
  f("rv", RewardValue);
  f("qm", MinQuantity);
  f("qx", MaxQuantity);
  f("rtn", RoundToNearest);
  f("cg", CostGemsPerDrop);
  f("cb", CostBudsPerDrop);
  f("av", AdView);
  f("fs", ForcedSlot);
  f("ml", MinimumLocation);
  f("mx", MaximumLocation);
  f("ed", ExclusiveDayNames);
  f("ms", MaxSlots);
  f("w1", Weight1);
  f("w2", Weight2);
  f("ico", IconName);
  f("ek", EarlyKey);
}

}  // namespace Tovra
