#include "game/State/Rewards/LootDropData.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void LootDropData::Fields(Engine::FieldList& f) {
  f("dv", DroppedValue);
  f("leid", LootTableEntryId);
  f("lic", LocationIdContext);
}

}  // namespace Tovra
