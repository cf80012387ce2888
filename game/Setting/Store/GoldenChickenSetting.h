#pragma once

#include <string>

#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

// The golden chicken of the country whose id is its key.
struct GoldenChickenSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  const std::string& InAppProductId() const override { return InAppId; }
  double PriceUSD() const override { return Price; }

  std::string InAppId;
  float Price = 0;
  float ProfitBoostMultiplier = 1;
  // Offers her to that group alone.
  std::string TestGroupId;
  // Between an egg's collection and the next one.
  float EggHours = 0;
  // What an egg is worth: so many hours of what the country earns without timed boosts. The first one holds
  // twice as much.
  float EggIncomeHours = 0;
};

}  // namespace Tovra
