#pragma once

#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

// The price of a premium pass product.
struct PremiumPassOfferSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  double PriceUSD() const override { return Price; }

  float Price = 0;
};

}  // namespace Tovra
