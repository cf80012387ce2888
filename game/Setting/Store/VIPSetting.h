#pragma once

#include <string>

#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

// One offer of the VIP subscription.
struct VIPSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  const std::string& InAppProductId() const override { return IAPId; }
  double PriceUSD() const override { return Price; }

  std::string IAPId;
  float Price = 0;
  bool Active = false;
  bool AdFree = false;
  std::string TestGroupId;
};

}  // namespace Tovra
