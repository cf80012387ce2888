#pragma once

#include <string>

#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

// A package that holds the cards of one location.
struct StoreLocationPackageSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  const std::string& InAppProductId() const override { return StoreProductId; }
  double PriceUSD() const override { return Price; }

  std::string Title;
  std::string StoreChestKey;
  // No store chest, but the loot box with the location's cards.
  std::string StoreChestKey2;
  int Gems = 0;
  int Tokins = 0;
  int SkillPoints = 0;
  std::string BoostKey;
  std::string BoostKey2;
  float Price = 0;
  std::string Location;
  std::string OfferText;
  std::string StoreProductId;
  // No limit unless it is above 0.
  int PurchaseLimit = 0;
  int PurchaseOrder = 0;
  bool FeatureHUD = false;
  std::string FeatureHUDIcon;
  std::string TestGroup;
};

}  // namespace Tovra
