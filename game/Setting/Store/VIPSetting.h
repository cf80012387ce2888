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
  // The paid period.
  int Days = 30;
  int GemsPerDay = 0;
  // Tables planted outside events, before which it is not offered.
  int RequiredTables = 0;
};

}  // namespace Tovra
