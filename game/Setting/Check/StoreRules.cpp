/*
 * Checks what the store sells: packages, chests, boosts, gems, passes, sales, web-shop items,
 * daily deals and ad offers. CheckStore gathers the names that rewards may use once and hands them
 * to the checks that need them; each check wraps its list in Rows, looks for keys used twice and
 * then goes through the rows. Most text fields are references by key, and some of them may be left
 * empty. The checks for tokin offers, daily deals and ad offers take rows instead of the document,
 * so that lists from elsewhere can pass through them too.
 */
#include "engine/Core/ParseNumber.h"
#include "game/Setting/Check/RewardCheck.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/SaleSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/Setting/Store/WebShopItemSetting.h"

namespace Tovra::Check {
namespace {

// The numbers of the highest location for which a row is offered, either of which may be left empty.
void CheckLocationRange(const Place& row, std::string_view leastKey, const std::string& least,
                        std::string_view greatestKey, const std::string& greatest) {
  // Empty text is no mistake, while other text that does not parse is reported. The caller gets
  // the parse result either way and must test it before use.
  const auto numberOf = [&](std::string_view key, const std::string& text) {
    const auto number = Engine::ParseNumber<int>(text);
    row[key].Expect(text.empty() || number, "must be a location's number");
    return number;
  };
  const auto first = numberOf(leastKey, least);
  const auto last = numberOf(greatestKey, greatest);
  // Compared only if both ends gave a number, so an unreadable end is not reported a second time
  // here. From "5" to "3" is reported at the greatest key, from "5" to "5" passes.
  row[greatestKey].Expect(!first || !last || *first <= *last, "must not be below " + Quoted(leastKey));
}

void CheckPackages(const Document& document, const RewardNames& names) {
  const Ids groups =
      Rows(document["testGroups"], document.Settings.TestGroups).IdsOf(&TestGroupSetting::TestId);
  const Rows packages(document["storePackages1"], document.Settings.StorePackages1);
  const Rows ofLocations(document["storePackages2"], document.Settings.StorePackages2);
  // Generic because the two lists hold different record types that share the members of a base
  // package. Keys are compared within each list, so the same key in both lists is not reported.
  const auto checkContents = [&](const auto& rows) {
    rows.ExpectUnique("k", &BasePackageSetting::Key);
    for (const auto& package : rows) {
      package["sc"].ExpectEmptyOrAmong(names.StoreChests, package->StoreChestKey, "store chest");
      package["b"].ExpectEmptyOrAmong(names.Boosts, package->BoostKey, "boost");
      package["tg"].ExpectEmptyOrAmong(groups, package->TestGroup, "test group");
    }
  };
  checkContents(packages);
  checkContents(ofLocations);
  for (const auto& package : packages) {
    CheckLocationRange(package, "ml", package->MinLocation, "mxl", package->MaxLocation);
    package["mxl"].Expect(!package->IsStarterPackOffer() || !package->MaxLocation.empty(),
                          "must name a starter pack's last location, or no other package is ever featured");
    package["mk"].ExpectEmptyOrAmong(document.ManagerIds, package->ManagerKey, "manager");
    package["sk"].ExpectEmptyOrAmong(document.StrainIds, package->StrainKey, "strain");
    package["rt1"].Expect(!package->UsesSpecifiedRewards || !package->SpecifiedRewards().empty(),
                          "must name a reward, or the package is empty");
  }
  // Unlike the second chest and boost, the location may not be left empty.
  for (const auto& package : ofLocations) {
    package["sc2"].ExpectEmptyOrAmong(names.LootBoxes, package->StoreChestKey2, "loot box");
    package["b2"].ExpectEmptyOrAmong(names.Boosts, package->BoostKey2, "boost");
    package["loc"].ExpectAmong(document.LocationIds, package->Location, "location");
  }
}

void CheckOffers(const Document& document) {
  const GameSettings& settings = document.Settings;
  const Rows chests(document["storeChests"], settings.StoreChests);
  chests.ExpectUnique("k", &StoreChestSetting::Key);
  for (const auto& chest : chests)
    CheckLocationRange(chest, "minl", chest->StoreMinLocation, "mxl", chest->StoreMaxLocation);

  Rows(document["consumableBoosts"], settings.ConsumableBoosts)
      .ExpectUnique("k", &ConsumableBoostSetting::Key);

  const Rows gems(document["storeGemOffers"], settings.StoreGemOffers);
  gems.ExpectUnique("k", &StoreGemOfferSetting::Key);
  for (const auto& offer : gems) offer["g"].Expect(offer->Gems > 0, "must be above 0");

  const Rows permanent(document["permanentOffers"], settings.PermanentOffers);
  // Collected before the loop, so an offer may require one that stands further down in the list.
  const Ids offers = permanent.IdsOf(&PermanentOfferSetting::OfferId);
  permanent.ExpectUnique("oid", &PermanentOfferSetting::OfferId);
  for (const auto& offer : permanent)
    offer["rp"].ExpectEmptyOrAmong(offers, offer->RequiredPurchase, "permanent offer");

  const Rows vip(document["vip"], settings.VIP);
  vip.ExpectUnique("IAPId", &VIPSetting::IAPId);
  for (const auto& offer : vip) offer["Days"].Expect(offer->Days > 0, "must be above 0, or nothing is sold");
  const Rows chickens(document["goldenChickens"], settings.GoldenChickenSettings);
  chickens.ExpectUnique("k", &GoldenChickenSetting::Key);
  for (const auto& chicken : chickens) {
    // Hours are demanded only if the eggs bring income: 0 for both passes, while 8 income hours
    // with 0 egg hours is reported.
    chicken["EggHours"].Expect(chicken->EggIncomeHours <= 0 || chicken->EggHours > 0,
                               "must be above 0, or the eggs never end");
  }
  const Rows sales(document["sales"], settings.Sales);
  sales.ExpectUnique("i", &SaleSetting::SaleId);
  // A sale may end at the very second it starts without a finding here; only an earlier end is
  // reported.
  sales.ExpectRange("sts", &SaleSetting::StartTimestamp, "ets", &SaleSetting::EndTimestamp);
  for (const auto& sale : sales)
    sale["m"].Expect(sale->isValid(), "must be above 1, or the sale never begins");
}

void CheckAdditionalRewards(const Document& document, const RewardNames& names) {
  const GameSettings& settings = document.Settings;
  // The product goes in twice: as the place that findings are reported under, and as the record
  // whose reward is read. Every list passed here must hold records that convert to IAPInfoSetting.
  const auto check = [&](const auto& products) {
    for (const auto& product : products) CheckAdditionalReward(names, product, *product.Record);
  };
  check(Rows(document["storeGemOffers"], settings.StoreGemOffers));
  check(Rows(document["storePackages1"], settings.StorePackages1));
  check(Rows(document["storePackages2"], settings.StorePackages2));
  check(Rows(document["goldenChickens"], settings.GoldenChickenSettings));
  // For offers whose extra reward would be ignored, a filled type is reported, so that nobody
  // relies on it.
  const auto expectNone = [](const auto& products) {
    for (const auto& product : products) {
      product["additionalRewardType"].Expect(product->AdditionalRewardType.empty(),
                                             "nothing is given on top of this kind of offer");
    }
  };
  expectNone(Rows(document["permanentOffers"], settings.PermanentOffers));
  expectNone(Rows(document["vip"], settings.VIP));
}

void CheckWebShop(const Document& document, const RewardNames& names) {
  const Rows items(document["webShopItems"], document.Settings.WebShopItemSettings);
  items.ExpectUnique("id", &WebShopItemSetting::Id);
  for (const auto& item : items) {
    item["ri"].Expect(item->RewardIds.size() == item->RewardTypes.size(), R"(must match "rt")");
    // Only the pairs that both lists have are looked at, which keeps the index inside each of
    // them. With 3 types and 2 ids the difference is reported once above, and two pairs are still
    // checked.
    for (std::size_t i = 0; i < std::min(item->RewardIds.size(), item->RewardTypes.size()); i++)
      CheckRewardRow(names, item["rt"].Element(i), item->RewardTypes[i], item["ri"].Element(i),
                     item->RewardIds[i]);
  }
  // The daily gifts are listed in the defaults but name web-shop items, so a wrong id is reported
  // at its position in the defaults.
  const std::vector<std::string>& gifts = document.Settings.Defaults->WebShopDailyRewardItemIds;
  const Ids ids = items.IdsOf(&WebShopItemSetting::Id);
  for (std::size_t i = 0; i < gifts.size(); i++)
    document["defaults"]["WebShopDailyRewardItemIds"].Element(i).ExpectAmong(ids, gifts[i], "web-shop item");
}

}  // namespace

void CheckTokinOffers(const Rows<StoreBudOfferSetting>& offers) {
  offers.ExpectUnique("k", &StoreBudOfferSetting::Key);
  for (const auto& offer : offers) {
    offer["g"].Expect(offer->GemCost > 0, "must be above 0, or the tokins are free");
    offer["b"].Expect(offer->Buds > 0, "must be above 0");
  }
}

void CheckDailyDeals(const RewardNames& names, const Rows<StoreDailyDealSetting>& deals,
                     const Rows<StoreDailyDealSlotSetting>& slots) {
  using enum DailyDealRewardType;
  deals.ExpectUnique("k", &StoreDailyDealSetting::Key);
  // All keys are known before the loop, so an early key may point to a later deal.
  const Ids keys = deals.IdsOf(&StoreDailyDealSetting::Key);
  deals.ExpectRange("qm", &StoreDailyDealSetting::MinQuantity, "qx", &StoreDailyDealSetting::MaxQuantity);
  for (const auto& deal : deals) {
    const Place value = deal["rv"];
    const DailyDealRewardType type = deal->RewardType;
    // The type decides which set of names the value is looked up in; both kinds of card draw from
    // loot tables. For a type that none of these tests names the value goes unchecked.
    if (type == Card || type == ManagerCard)
      value.ExpectAmong(names.LootTables, deal->RewardValue, "loot table");
    if (type == Boost) value.ExpectAmong(names.Boosts, deal->RewardValue, "boost");
    if (type == Chest) value.ExpectAmong(names.StoreChests, deal->RewardValue, "store chest");
    deal["ek"].ExpectEmptyOrAmong(keys, deal->EarlyKey, "deal");
    CheckLocationRange(deal, "ml", deal->MinimumLocation, "mx", deal->MaximumLocation);
  }
  // With a last slot of 0 no slot is demanded, so an empty list passes. Any slots there are must
  // still run from 1 without gaps or repeats: slots 1 and 3 report slot 2 as missing.
  slots.ExpectNumbered("k", &StoreDailyDealSlotSetting::Slot, 1, 0, "slot");
}

void CheckAdOffers(const RewardNames& names, const Rows<AdOfferSetting>& offers,
                   const std::vector<Engine::Ptr<ConsumableBoostSetting>>& boosts) {
  static const Ids payments = {"ad", "gem", "ad-gem"};
  // Both values need at least one row as soon as there are offers: a list with rows for true alone
  // gives one finding, an empty list none.
  for (const bool highValue : {false, true}) {
    offers.Expect(offers.empty() || !offers.Where(&AdOfferSetting::HVV, highValue).empty(),
                  R"(needs rows for both values of "hvv")");
  }
  offers.ExpectUnique("k", &AdOfferSetting::Key);
  const Ids keys = offers.IdsOf(&AdOfferSetting::Key);
  for (const auto& offer : offers) {
    CheckReward(names, offer["rt"], offer->mRewardType, offer["rv"], offer->mRewardValue);
    offer["po"].ExpectEmptyOrAmong(payments, offer->PurchaseOption, "way to pay");
    offer["ek"].ExpectEmptyOrAmong(keys, offer->EarlyKey, "offer");
    CheckLocationRange(offer, "ml", offer->MinLocation, "xl", offer->MaxLocation);
    // This is the raw list rather than Rows, so a null can still be in it and has to be tested
    // for.
    for (const auto& boost : boosts) {
      // Boosts are matched by key alone, whatever the reward type of the offer. A boost that costs
      // no gems sets no limit. If the store asks 20 gems, an offer at 25 is reported and one at 20
      // passes.
      const bool isDearer = boost && boost->Key == offer->mRewardValue && 0 < boost->GemCost &&
                            boost->GemCost < offer->GemPrice;
      offer["g"].Expect(!isDearer, "must not be above the store's price");
    }
  }
}

void CheckStore(const Document& document) {
  const GameSettings& settings = document.Settings;
  const RewardNames names(document);
  // Used twice below, for the numbering and for the locations, and wrapped once so that its null
  // rows are reported once.
  const Rows slots(document["dailyDealSlots"], settings.DailyDealSlots);
  CheckPackages(document, names);
  CheckOffers(document);
  CheckAdditionalRewards(document, names);
  CheckWebShop(document, names);
  CheckTokinOffers(Rows(document["storeBudOffers"], settings.StoreBudOffers));
  CheckDailyDeals(names, Rows(document["dailyDeals"], settings.DailyDeals), slots);
  // Stands here and not in CheckDailyDeals because that one is not given the document, which holds
  // the location ids.
  for (const auto& slot : slots)
    slot["rl"].ExpectAmong(document.LocationIds, slot->RequiredLocation, "location");
  CheckAdOffers(names, Rows(document["adOffers"], settings.AdOffers), settings.ConsumableBoosts);
}

}  // namespace Tovra::Check
