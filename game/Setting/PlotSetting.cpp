/*
 * Ties a table's members to their record keys and computes the growth of its upgrade price.
 */
#include "game/Setting/PlotSetting.h"

#include <cmath>

#include "engine/Records/FieldList.h"

namespace Tovra {

void PlotSetting::Fields(Engine::FieldList& f) {
  f("key", Key);
  f("pn", Index);
  f("lo", LocationId);
  f("uc", _unlockCost);
  f("wp", InitialPrice);
  f("pm", PriceMultipler);
  f("ip", InitialProfit);
  f("tt", TableType);
  f("s", RequiredStrainKey);
  f("sl", RequiredStrainLevel);
  f("to", TableOverride);
  f("order", Order);
  f("rp", RequiresPrevious);
}

double PlotSetting::GetUpgradePriceForLevel(int level) const {
  // Level 1 gives the factor 1. With a multiplier of 1.5, level 3 gives 1.5 * 1.5 = 2.25.
  return std::pow(double{PriceMultipler}, level - 1.0);
}

}  // namespace Tovra
