#include "game/Setting/Rewards/StoreChestSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StoreChestSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("c", CrateType);
  f("g", GemCost);
  f("sl", UniqueStrainLimit);
  f("is", ShowInStore);
  f("se", ShowNotExpanded);
  f("minl", StoreMinLocation);
  f("mxl", StoreMaxLocation);
}

}  // namespace Tovra
