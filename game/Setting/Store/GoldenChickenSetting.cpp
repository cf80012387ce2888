/*
 * Adds the chicken's product id, price, boost and egg timings to the purchase fields that
 * IAPInfoSetting lists, Key among them.
 */
#include "game/Setting/Store/GoldenChickenSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void GoldenChickenSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("InAppId", InAppId);
  f("Price", Price);
  f("ProfitBoostMultiplier", ProfitBoostMultiplier);
  f("TestGroupId", TestGroupId);
  f("EggHours", EggHours);
  f("EggIncomeHours", EggIncomeHours);
}

}  // namespace Tovra
