/*
 * Builds and sends the analytics events around offers, from the store or an offer being seen,
 * through the click, to the purchase. Views stamp the trusted time into the manager's instance,
 * and later events carry that stamp as an impression id, which ties a click or purchase to the
 * view before it. Clicks on in-app products also leave a payment source, which OnPurchase takes
 * and clears together with the saved slot. The order therefore matters: view, click, purchase.
 * Crate, daily deal and resource views neither set stamps nor carry them.
 */
#include "engine/Records/EnumNames.h"
#include "game/Core/ServiceLog.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/PurchaseOrder.h"
#include "game/Managers/Store/PurchaseProvider.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

// Gives {"app"} for a product that a purchase provider can price, and an empty list without a
// provider or a price text. The provider is tested first, so the price is not asked of one that is
// absent.
std::vector<std::string> ProvidersOf(const IAPInfoSetting& product) {
  const Service<PurchaseProvider> provider;
  const bool isSold = provider && !provider->PriceText(product.InAppProductId(), product.PriceUSD()).empty();
  if (!isSold) return {};
  return {std::string(AnalyticsManager::GetInAppProviderAnalyticString(EInAppProviders::AppStore))};
}

// The moment that names what has shown an offer; nothing while nothing does.
class ImpressionId {
 public:
  // Times below 1 count as unknown, which covers the 0 that the reset methods write. So 1700000000
  // yields the text "1700000000", and 0 yields an empty AnalyticsValue instead of the text "0".
  explicit ImpressionId(std::int64_t time) : _text(std::to_string(time)), _isKnown(time >= 1) {}
  AnalyticsValue Value() const { return _isKnown ? AnalyticsValue(_text) : AnalyticsValue(); }

 private:
  std::string _text;
  bool _isKnown;
};

// Shared by in-app views and clicks, so both describe an offer with the same keys. The value
// passes through ToCents, as the price in OnPurchase does, which keeps the two in one unit.
AnalyticsParameters DescribeOffer(const AnalyticsManager::Shown& shown, const IAPInfoSetting& product) {
  return {{"ui_id", shown.UiId},    {"ui_type", shown.UiType},
          {"source", shown.Source}, {"item_id", product.InAppProductId()},
          {"currency", "usd"},      {"value", AnalyticsDefaults::ToCents(product.PriceUSD())}};
}

// Serves the pass's view and its click alike, so here the click lists the available payment
// methods too, unlike the click on other products.
AnalyticsParameters DescribePass(const AnalyticsManager::Shown& shown, const IAPInfoSetting& pass,
                                 std::string_view eventId) {
  const std::vector<std::string> providers = ProvidersOf(pass);
  AnalyticsParameters parameters{{"location_id", eventId}};
  parameters.Add(DescribeOffer(shown, pass).All());
  parameters.Set("available_payment_methods", std::span<const std::string>(providers));
  return parameters;
}

// By what has led the player to an offer.
AnalyticsManager::PaymentActionSource PaymentSourceOf(std::string_view source) {
  using enum AnalyticsManager::PaymentActionSource;
  // Matches a prefix, so "store_gems" counts as store just as "store" does. The comparisons below
  // need the whole text.
  if (source.starts_with("store")) return store;
  if (source == "event_reward_popup") return event_reward_popup;
  if (source == "premium_pass_screen" || source == "milestone_completed") return premium_pass_screen;
  // "milestone_reached" belongs here, while "milestone_completed" has already been taken by the
  // pass screen above.
  for (const std::string_view unasked :
       {"cooldown", "autopopup", "assigned_interstitial", "milestone_reached"}) {
    if (source == unasked) return autopopup;
  }
  // Whatever matches nothing above ends here, an empty source included.
  return hud;
}

// Logs an unknown id and returns null. The overloads that take an id then stop, so the null
// product is not logged a second time by the overloads that take a pointer.
Engine::Ptr<IAPInfoSetting> ProductOf(std::string_view id) {
  auto product = ProductLookups::FindIAPSetting(id);
  if (!product) Quelmar::Dev::LogError("Couldnt find IAP with id " + std::string(id));
  return product;
}

// Sends the cost in the price's own currency and unconverted, unlike DescribeOffer, which fixes
// the currency to "usd".
void SendResource(std::string_view event, const AnalyticsManager::Shown& shown,
                  const AnalyticsManager::Price& price) {
  Analytics::Send(event, {{"ui_id", shown.UiId},
                          {"ui_type", shown.UiType},
                          {"source", shown.Source},
                          {"item_id", price.ItemId},
                          {"currency", price.Currency},
                          {"value", price.Cost}});
}

// Holds what the view and the collecting of a web reward have in common. The view adds the target
// location itself.
AnalyticsParameters DescribeOrders(const AnalyticsManager::Shown& shown,
                                   const AnalyticsManager::WebOrders& orders) {
  return {{"ui_id", shown.UiId},
          {"ui_type", shown.UiType},
          {"idempotency_keys", std::span<const std::string>(orders.IdempotencyKeys)},
          {"aghanim_order_id", orders.OrderId},
          {"aghanim_sku_ids", std::span<const std::string>(orders.ProductIds)}};
}

}  // namespace

// The stamp is set before the event is built, so the view carries its own id. Purchases and in-app
// offer events repeat that id until the store is seen again.
void AnalyticsManager::SendStoreView() {
  if (!Instance()) return;
  Instance()->_storeImpressionTimestamp = TrustedClock::Time();
  Send("store_view", {{"ui_id", "store_screen"},
                      {"ui_type", "screen"},
                      {"store_impression_id", ImpressionId(Instance()->_storeImpressionTimestamp).Value()}});
}

// Reads both stamps at the moment of sending, so a caller that begins a new impression must set
// its stamp first. A stamp of 0 still sends its key, with an empty value.
void AnalyticsManager::SendWithImpressions(std::string_view event, AnalyticsParameters parameters) const {
  parameters.Set("store_impression_id", ImpressionId(_storeImpressionTimestamp).Value());
  parameters.Set("offer_impression_id", ImpressionId(_offerImpressionTimestamp).Value());
  Send(event, parameters);
}

// Overwrites the stamp of the offer seen before, since a single one is kept. With two offers shown
// in turn, a click on the first carries the id of the second.
void AnalyticsManager::SendIAPOfferView(const Shown& shown, const Engine::Ptr<IAPInfoSetting>& product) {
  if (!product) return Quelmar::Dev::LogError("IAP Info Setting was null");
  if (!Instance()) return;
  Instance()->_offerImpressionTimestamp = TrustedClock::Time();
  AnalyticsParameters parameters = DescribeOffer(shown, *product);
  const std::vector<std::string> providers = ProvidersOf(*product);
  parameters.Set("available_payment_methods", std::span<const std::string>(providers));
  Instance()->SendWithImpressions("iap_offer_view", std::move(parameters));
}

void AnalyticsManager::SendIAPOfferView(const Shown& shown, std::string_view productId) {
  if (const auto product = ProductOf(productId)) SendIAPOfferView(shown, product);
}

void AnalyticsManager::SendIAPOfferViewForPremiumPass(const Shown& shown, const IAPInfoSetting& pass,
                                                      std::string_view eventId) {
  if (!Instance()) return;
  Instance()->_offerImpressionTimestamp = TrustedClock::Time();
  Instance()->SendWithImpressions("iap_offer_view", DescribePass(shown, pass, eventId));
}

// Leaves the stamps alone, so the click carries the id of the latest offer view. The payment
// source is set before the instance is checked and replaces that of an earlier click, so
// OnPurchase sees the last one.
void AnalyticsManager::SendIAPOfferClick(const Shown& shown, const Engine::Ptr<IAPInfoSetting>& product) {
  if (!product) return Quelmar::Dev::LogError("IAP Info Setting was null");
  PaymentSource = PaymentSourceOf(shown.Source);
  if (!Instance()) return;
  AnalyticsParameters parameters = DescribeOffer(shown, *product);
  // The click settles the method only where no payment link checkout is to be shown. Otherwise the
  // parameter is left out.
  if (!IAPManager::ShouldShowPaymentLinkCheckout())
    parameters.Set("payment_method", GetInAppProviderAnalyticString(EInAppProviders::AppStore));
  Instance()->SendWithImpressions("iap_offer_click", std::move(parameters));
}

void AnalyticsManager::SendIAPOfferClick(const Shown& shown, std::string_view productId) {
  if (const auto product = ProductOf(productId)) SendIAPOfferClick(shown, product);
}

void AnalyticsManager::SendIAPOfferClickForPremiumPass(const Shown& shown, const IAPInfoSetting& pass,
                                                       std::string_view eventId) {
  PaymentSource = PaymentSourceOf(shown.Source);
  if (Instance()) Instance()->SendWithImpressions("iap_offer_click", DescribePass(shown, pass, eventId));
}

// From here on in-app offer events and purchases carry no offer id, until the next offer view sets
// a stamp.
void AnalyticsManager::ResetOfferImpressionTimestamp() {
  if (Instance()) Instance()->_offerImpressionTimestamp = 0;
}

void AnalyticsManager::SendCrateView(const Shown& shown, const Price& price) {
  SendResource("crate_view", shown, price);
}

void AnalyticsManager::SendDailyDealView(const Shown& shown, const Price& price) {
  SendResource("daily_deal_view", shown, price);
}

void AnalyticsManager::SendResourceOfferView(const Shown& shown, const Price& price) {
  SendResource("resource_offer_view", shown, price);
}

// Keeps a stamp apart from that of in-app offers, so seeing a web offer does not change the offer
// id that a purchase reports.
void AnalyticsManager::SendWebShopOfferView(const Shown& shown, std::string_view rewardStatus) {
  if (!Instance()) return;
  Instance()->_webShopOfferViewTimestamp = TrustedClock::Time();
  SendWebOffer("web_offer_view", shown, rewardStatus, Instance()->_webShopOfferViewTimestamp);
}

// Repeats the stamp of the last web offer view without renewing it: a view at 1000 gives the click
// the id "1000", and after a reset the click has none.
void AnalyticsManager::SendWebShopOfferClick(const Shown& shown, std::string_view rewardStatus) {
  if (Instance())
    SendWebOffer("web_offer_click", shown, rewardStatus, Instance()->_webShopOfferViewTimestamp);
}

// Uses the store's stamp, so impression_id here equals the store_impression_id of the last store
// view.
void AnalyticsManager::SendWebShopOfferClickFromStore(const Shown& shown, std::string_view rewardStatus) {
  if (Instance()) SendWebOffer("web_offer_click", shown, rewardStatus, Instance()->_storeImpressionTimestamp);
}

void AnalyticsManager::ResetWebShopOfferViewTimestamp() {
  if (Instance()) Instance()->_webShopOfferViewTimestamp = 0;
}

void AnalyticsManager::SendWebOffer(std::string_view event, const Shown& shown, std::string_view rewardStatus,
                                    std::int64_t shownAt) {
  const ImpressionId impression(shownAt);
  Send(event, {{"ui_id", shown.UiId},
               {"ui_type", shown.UiType},
               {"source", shown.Source},
               {"impression_id", impression.Value()},
               {"reward_status", rewardStatus}});
}

void AnalyticsManager::SendWebShopRewardView(const Shown& shown, const WebOrders& orders) {
  AnalyticsParameters parameters = DescribeOrders(shown, orders);
  parameters.Set("target_location_id", orders.TargetLocationId);
  Send("web_reward_view", parameters);
}

void AnalyticsManager::SendWebShopRewardCollect(const Shown& shown, const WebOrders& orders) {
  Send("web_reward_collect", DescribeOrders(shown, orders));
}

void AnalyticsManager::SendWebShopRewardTravelClick(std::string_view uiId, std::string_view uiType,
                                                    std::string_view targetLocationId) {
  Send("web_reward_travel_click",
       {{"ui_id", uiId}, {"ui_type", uiType}, {"target_location_id", targetLocationId}});
}

// The switch has no default, so compilers can warn when a new provider lacks a case. A value
// without one is logged and yields an empty string.
std::string_view AnalyticsManager::GetInAppProviderAnalyticString(EInAppProviders provider) {
  switch (provider) {
    case EInAppProviders::AppStore:
      return "app";
    case EInAppProviders::PAYMENT_LINK:
      return "web";
  }
  Quelmar::Dev::LogError("No analytic string defined for provider " +
                         std::to_string(static_cast<int>(provider)));
  return {};
}

// Needs a saved game, as the state is dereferenced unchecked.
void AnalyticsManager::OnPurchase(const PurchaseOrder& order) {
  GameState& game = *gameState();
  // Slot and source are taken and cleared before the early return below. If that return came
  // first, what is left of this purchase would be credited to the next one.
  const std::string slot = std::exchange(game.SlotProductStoreID, {});
  const PaymentActionSource source = std::exchange(PaymentSource, PaymentActionSource::none);
  if (!Instance() || !ServiceLog::IsWanted()) return;
  std::string type = "iap";
  // Slot "3" gives "slot3", or "event_offer_slot3" while the current location is an event. Without
  // a slot the type stays "iap".
  if (!slot.empty()) type = (EventQueries::IsCurrentLocationEvent() ? "event_offer_slot" : "slot") + slot;

  // It goes to the service for products alone, and does not wait for its start.
  AnalyticsParameters parameters{{"product_id", order.ProductId},
                                 {"quantity", 1},
                                 {"price", AnalyticsDefaults::ToCents(order.PriceUSD)},
                                 {"revenue_type", type}};
  parameters.Add(Instance()->_defaults.Now());
  parameters.Set("purchase_count", game.Commerce->TotalPurchaseCount);
  parameters.Set("local_currency", "USD");
  parameters.Set("local_price", order.PriceUSD);
  parameters.Set("transaction_id", order.Id);
  // The enumerator's own name is what gets reported, so renaming one changes the data. No click
  // before the purchase gives an empty text.
  parameters.Set("payment_source", source == PaymentActionSource::none ? "" : Engine::EnumName(source));
  if (ProductLookups::PremiumPassSettingForProductId(order.ProductId))
    parameters.Set("location_id", game.Challenges->LastEventParticipationID);
  // The stamps are read but not cleared, so two purchases after one view share its ids.
  parameters.Set("store_impression_id", ImpressionId(Instance()->_storeImpressionTimestamp).Value());
  parameters.Set("offer_impression_id", ImpressionId(Instance()->_offerImpressionTimestamp).Value());
  parameters.Set("store", "google");
  ServiceLog::Write(OutsideService::ProductAnalytics, "revenue", parameters.All());
}

}  // namespace Tovra
