#include "game/Setting/Rewards/LootBoxEntrySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void LootBoxEntrySetting::Fields(Engine::FieldList& f) {
  f("i", BoxId);
  f("t", TableId);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("sl", UniqueLimit);
  f("cr", CrateRarity);
  f("dc", DropChance);
  f("s", crateSkinType);
}

}  // namespace Tovra
