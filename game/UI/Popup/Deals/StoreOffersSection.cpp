/*
 * Puts packages and permanent offers on the store's shelves and opens the matching popup for the
 * one that is tapped. The GoodsOf overloads turn each kind of product into the same StoreGoods,
 * with the product id as its key. Goods lists them in shelf order, and Buy later gets such a key
 * back and finds out from it which popup to open. What is watched changes seldom, so that the
 * shelves are not laid out for every second that passes.
 */
#include <cmath>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// The shared part of the overloads below. The key has to be the product id, because Buy looks
// products up by it.
StoreGoods GoodsOf(const IAPInfoSetting& product, const Engine::Sprite* picture, std::string name) {
  return {.Key = product.InAppProductId(),
          .Picture = picture,
          .Name = std::move(name),
          .Price = IAPManager::GetLocalizedPriceFor(product.InAppProductId(), product.PriceUSD())};
}

StoreGoods GoodsOf(const StorePackageSetting& package) {
  return GoodsOf(package, AssetManager::FindSprite(package.StoreCardIcon), package.Title);
}

// Like any product, but with the offer's callout text where a package has no amount.
StoreGoods GoodsOf(const PermanentOfferSetting& offer) {
  StoreGoods goods = GoodsOf(offer, offer.IconSprite(), PermanentOffers::NameOf(offer));
  goods.Amount = offer.CalloutText;
  return goods;
}

// Of the featured deal, begun ones included, so that the shelves are seldom laid out anew.
double HoursLeft() { return std::ceil(FeaturedDealManager::SecondsLeft() / 3600); }

// Packages and permanent offers. Each tells on a sheet of its own what is in it.
class StoreOffersSection final : public StoreGoodsSection {
 public:
  // Spends nothing itself: the popup shows what is in the offer and sells it. A key that belongs
  // to neither kind of package is taken for a permanent offer, which Popup4xDeal looks up by the
  // same key.
  void Buy(std::string_view key) override {
    const ScreenRequest request{.Key = std::string(key), .Source = "store"};
    if (ProductLookups::FindStorePackage1(key)) return Open("PopupPackageDeal", request);
    if (ProductLookups::FindStorePackage2(key)) return Open("PopupLocationPackageDeal", request);
    Open("Popup4xDeal", request);
  }

 private:
  static void Open(std::string_view screen, const ScreenRequest& request) { Screens::Show(screen, request); }

  void OnBeforeShow() override {
    // The video deal is watched as a yes or no instead of by its seconds, so it causes a refresh
    // when it begins or ends and not in between.
    KeepFresh([this] { Refresh(); }, {GameEvents::OnPurchase, GameEvents::OnLocationChanged,
                                      FeaturedDealManager::FeaturedStorePackage,
                                      [] { return PermanentOffers::SecondsLeftOf4xDeal() > 0; }, HoursLeft});
  }

  std::vector<StoreGoods> Goods() const override {
    std::vector<StoreGoods> goods;
    // The featured package comes first and alone has a ribbon. Its time is worked out from
    // HoursLeft, the value that is watched: 5,400 seconds are 1.5 hours, count as 2 and are shown
    // as 7,200 seconds.
    if (const auto deal = FeaturedDealManager::FeaturedStorePackage()) {
      goods.push_back(GoodsOf(*deal));
      goods.back().Amount = Strings::Format(
          Language::Lookup("store-time-left", "{0} left"),
          {Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(HoursLeft() * 3600), 2)});
      goods.back().Ribbon = Language::Lookup("store-deal-of-the-day", "Limited time");
    }
    // The three-part GoodsOf is called directly, as this package takes its picture from the chest
    // and its name from the location.
    if (const auto deal = FeaturedDealManager::LocationPackage()) {
      // Its whole name is too long for a shelf.
      goods.push_back(GoodsOf(*deal, deal->ChestIcon(), locationState()->LocationSetting()->Name));
      goods.back().Amount = Language::Lookup("hud-strains", "Strains");
    }
    // Packages without a countdown follow, then the video deal if there is one, and the other
    // permanent offers last.
    for (const auto& package : FeaturedDealManager::StandingPackages()) goods.push_back(GoodsOf(*package));
    if (const auto deal = PermanentOffers::Current4xDeal()) goods.push_back(GoodsOf(*deal));
    for (const auto& offer : PermanentOffers::OnOffer()) goods.push_back(GoodsOf(*offer));
    return goods;
  }
};

const Engine::ComponentRegistration<StoreOffersSection> RegisteredStoreOffersSection;

}  // namespace
}  // namespace Tovra
