/*
 * Finds the record behind a product id, whether a package, gem offer, event offer, permanent
 * offer, VIP offer, premium pass or golden chicken. FindIAPSetting tries the separate finders in a
 * fixed order, and most of those search one index of the main game. Event offers depend on the
 * player's active event, pass prices on the live event, and VIP offers on the player's test
 * groups, so the same id can give different answers as these change. Premium passes have no stored
 * record; one is built on demand and kept in a static map.
 */
#include "game/Setting/Lookups/ProductLookups.h"

#include <map>

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// The fixed pass prices below apply only to ids that start with this, and the rest of the id must
// then match a name exactly.
constexpr std::string_view ProductIdPrefix = "com.quelmar.tovra.";

// Prices from the live event's balance come before the fixed ones, so an event can set its own
// price for an id that is also listed below. No value means that the id is not a pass.
std::optional<float> PremiumPassPrice(std::string_view productId) {
  // Without this, an empty id would equal an SKU that the balance leaves empty and would get its
  // price.
  if (productId.empty()) return {};
  if (const EventBalanceIndex* live = LiveBalance()) {
    const EventBalanceSetting& balance = live->Balance;
    if (productId == balance.PremiumPassSkuID) return balance.PremiumPrice;
    if (productId == balance.PremiumPlusSkuID) return balance.PremiumPlusPrice;
    if (productId == balance.PremiumBonusSkuID) return balance.PremiumBonusPrice;
  }
  if (!productId.starts_with(ProductIdPrefix)) return {};
  const std::string_view name = productId.substr(ProductIdPrefix.size());
  if (name == "eventpremiumpass_01") return 9.99f;
  if (name == "eventpremiumpass_02") return 4.99f;
  if (name == "eventpremiumplus") return 14.99f;
  if (name == "eventpremiumbonus") return 2.99f;
  return {};
}

// The order of GroupIds decides when the player is in several groups. Each id in that list must
// also be a key of Groups, since the result of Find is dereferenced unchecked. The choice is made
// anew on each call, so the four VIP look-ups follow a change of group at once.
const VipOffers& EligibleVipOffers() {
  const VipIndex& vip = Main().Vip;
  for (const std::string_view groupId : vip.GroupIds) {
    if (Player().IsInGroup(groupId)) return *vip.Groups.Find(groupId);
  }
  return vip.Default;
}

}  // namespace

// The first match wins, so the order matters if two kinds of product share an id. The last
// finder's answer is returned as it is, so an id that none of them knows gives an empty pointer.
// An empty id that gets as far as FindPermanentOffer is logged there as an error.
Engine::Ptr<IAPInfoSetting> ProductLookups::FindIAPSetting(std::string_view productId) {
  if (Engine::Ptr<IAPInfoSetting> product = FindStorePackage1(productId)) return product;
  if (Engine::Ptr<IAPInfoSetting> product = FindStorePackage2(productId)) return product;
  if (Engine::Ptr<IAPInfoSetting> product = FindGemOffer(productId)) return product;
  if (Engine::Ptr<IAPInfoSetting> product = FindEventOffer(productId)) return product;
  if (Engine::Ptr<IAPInfoSetting> product = FindPermanentOffer(productId)) return product;
  if (Engine::Ptr<IAPInfoSetting> product = FindVIPSettingByIAPId(productId)) return product;
  if (Engine::Ptr<IAPInfoSetting> product = PremiumPassSettingForProductId(productId)) return product;
  return FindGoldenChickenOffer(productId);
}

const Engine::Ptr<StorePackageSetting>& ProductLookups::FindStorePackage1(std::string_view key) {
  return Main().Packages.Find(key);
}

const Engine::Ptr<StoreLocationPackageSetting>& ProductLookups::FindStorePackage2(std::string_view key) {
  return Main().LocationPackages.Find(key);
}

const Engine::Ptr<GoldenChickenSetting>& ProductLookups::FindGoldenChickenOffer(std::string_view key) {
  return Main().GoldenChickens.Find(key);
}

// Goes by the player's active event key, whereas the pass prices go by LiveBalance. Without such
// an event or its balance, FindIn searches an empty index and the offer is simply not found.
Engine::Ptr<EventOfferSetting> ProductLookups::FindEventOffer(std::string_view offerId) {
  if (offerId.empty()) return {};
  const auto& event = EventLookups::FindEvent(Player().ActiveEventKey());
  return FindIn(BalanceOf(event), &EventBalanceIndex::Offers, offerId);
}

const Engine::Ptr<StoreGemOfferSetting>& ProductLookups::FindGemOffer(std::string_view key) {
  return Main().GemOffers.Find(key);
}

const Engine::Ptr<WebShopItemSetting>& ProductLookups::FindWebShopItem(std::string_view id) {
  return Main().WebShopItems.Find(id);
}

const Engine::Ptr<PermanentOfferSetting>& ProductLookups::FindPermanentOffer(std::string_view key) {
  // The empty key is only reported; the search still runs and decides the result.
  if (key.empty()) Quelmar::Dev::LogError("NullOrEmpty key given to FindPermanentOffer");
  return Main().PermanentOffers.Find(key);
}

RecordSpan<PermanentOfferSetting> ProductLookups::GetAllPermanentOffers() {
  return Main().ListedPermanentOffers;
}

Engine::Ptr<PremiumPassOfferSetting> ProductLookups::PremiumPassSettingForProductId(
    std::string_view productId) {
  const std::optional<float> price = PremiumPassPrice(productId);
  // Leaving before the map is touched keeps ids that are not passes from adding entries to it.
  if (!price) return {};
  // The same for as long as it costs the same, by which a sheet knows what it has shown.
  static std::map<std::string, Engine::Ptr<PremiumPassOfferSetting>, std::less<>> offers;
  // For a new id this inserts an empty pointer, which the next test then fills.
  auto& offer = offers[std::string(productId)];
  // Exact comparison of floats works here because the stored price is an unchanged copy. If an id
  // goes from 9.99 to 4.99, a new record takes the place of the old one instead of the old one
  // being altered.
  if (!offer || offer->Price != *price) {
    offer = Engine::MakePtr<PremiumPassOfferSetting>();
    offer->Key = productId;
    offer->Price = *price;
  }
  return offer;
}

RecordSpan<VIPSetting> ProductLookups::FindEligibleVIPSettings() { return EligibleVipOffers().All; }

const Engine::Ptr<VIPSetting>& ProductLookups::FindActiveVIPSetting() { return EligibleVipOffers().Active; }

const Engine::Ptr<VIPSetting>& ProductLookups::FindVIPSettingByKey(std::string_view key) {
  return EligibleVipOffers().Keys.Find(key);
}

// Searches just the offers that the player is eligible for, so a VIP product of another group is
// not found, and FindIAPSetting does not find it here either.
const Engine::Ptr<VIPSetting>& ProductLookups::FindVIPSettingByIAPId(std::string_view iapID) {
  return EligibleVipOffers().Products.Find(iapID);
}

}  // namespace Tovra
