/*
 * Binds an item's short document keys to its fields, from its name and source to the levels and
 * quantities for orders, with a separate maximum for each of three difficulties.
 */
#include "game/Setting/Features/ItemSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ItemSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("name", Name);
  f("ik", IconKey);
  f("mLvl", MinLevel);
  f("xp", Xp);
  f("iv", ItemValue);
  f("s", Source);
  f("iT", ItemType);
  f("pT", PlantType);
  f("iod", ItemOrderDifficulty);
  f("minOl", MinOrderLevel);
  f("maxOl", MaxOrderLevel);
  f("minOq", MinOrderQty);
  f("d1Max", Difficulty1OrderMax);
  f("d2Max", Difficulty2OrderMax);
  f("d3Max", Difficulty3OrderMax);
}

}  // namespace Tovra
