#include "game/Setting/Rewards/LootTableEntrySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void LootTableEntrySetting::Fields(Engine::FieldList& f) {
  f("eid", EntryId);
  f("tid", TableId);
  f("t", Title);
  f("it", DropType);
  f("iv", ItemValue);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("w", Weight);
}

}  // namespace Tovra
