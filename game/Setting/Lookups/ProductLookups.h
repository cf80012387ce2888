#pragma once

#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// What is sold for money.
struct ProductLookups {
  static Engine::Ptr<IAPInfoSetting> FindIAPSetting(std::string_view productId);

  // These four take a key or a product id.
  static const Engine::Ptr<StorePackageSetting>& FindStorePackage1(std::string_view key);
  static const Engine::Ptr<StoreLocationPackageSetting>& FindStorePackage2(std::string_view key);
  static const Engine::Ptr<GoldenChickenSetting>& FindGoldenChickenOffer(std::string_view key);
  static Engine::Ptr<EventOfferSetting> FindEventOffer(std::string_view offerId);

  static const Engine::Ptr<StoreGemOfferSetting>& FindGemOffer(std::string_view key);
  static const Engine::Ptr<WebShopItemSetting>& FindWebShopItem(std::string_view id);
  // By product id.
  static const Engine::Ptr<PermanentOfferSetting>& FindPermanentOffer(std::string_view key);
  static RecordSpan<PermanentOfferSetting> GetAllPermanentOffers();
  // A new record, whose key is the product id.
  static Engine::Ptr<PremiumPassOfferSetting> PremiumPassSettingForProductId(std::string_view productId);

  // The offers of the first test group that the player is in, else the default ones. The others search these.
  static RecordSpan<VIPSetting> FindEligibleVIPSettings();
  static const Engine::Ptr<VIPSetting>& FindActiveVIPSetting();
  static const Engine::Ptr<VIPSetting>& FindVIPSettingByKey(std::string_view key);
  static const Engine::Ptr<VIPSetting>& FindVIPSettingByIAPId(std::string_view iapID);
};

}  // namespace Tovra
