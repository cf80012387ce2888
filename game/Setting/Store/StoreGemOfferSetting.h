#pragma once

#include <string>

#include "game/Setting/Store/IAPInfoSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A pack of gems, whose key is also its product id.
struct StoreGemOfferSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  double PriceUSD() const override { return Price; }
  bool IsFirstPurchaseOffer() const;
  const Engine::Sprite* IconSprite() const;

  TranslatedText Title;
  int Gems = 0;
  float Price = 0;
  bool IsOnSale = false;
  bool IsBestValue = false;
  bool IsBestOffer = false;
  bool IsMostPopular = false;
  TranslatedText DiscountText;
  std::string IconName;
};

}  // namespace Tovra
