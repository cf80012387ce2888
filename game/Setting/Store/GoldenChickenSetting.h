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
  std::string TestGroupId;
};

}  // namespace Tovra
