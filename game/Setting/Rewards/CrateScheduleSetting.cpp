/*
 * Ties each short record key to a field of a schedule step, so the keys must match the data.
 */
#include "game/Setting/Rewards/CrateScheduleSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CrateScheduleSetting::Fields(Engine::FieldList& f) {
  f("i", Index);
  f("bk", BalanceKey);
  f("ct", CrateType);
  f("lb", LootBoxIdOverride);
  f("t", CooldownTime);
  f("ot", IsOneTime);
  f("rab", RequiredABTestGroup);
}

}  // namespace Tovra
