/*
 * Takes one purchase request at a time to the provider, and separately delivers whatever orders
 * the provider holds open. Goods never depend on the request: Step and the provider's answer both
 * call DeliverOpenOrders, which gives, confirms or pays back each order by its id. The list of
 * granted ids is saved along with the goods, and an order is confirmed only when that save is on
 * disk. The request merely remembers whom to tell, and Answer clears it.
 */
#include "game/Managers/Store/IAPManager.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/NumberText.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Managers/Store/Sales.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseQuery.h"
#include "game/State/Store/PurchaseState.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<IAPManager> RegisteredIAPManager;

// A provider that stays silent for longer has forgotten its question. What it sold comes all the same.
constexpr float LongestWait = 600;

bool IsOnDisk() {
  const auto saving = GameStateSaveManager::Instance();
  return saving && saving->IsOnDisk();
}

void Record(GameState& game, const PurchaseOrder& order) {
  const auto purchase = Engine::MakePtr<PurchaseState>();
  purchase->Timestamp = TimeManager::Time();
  purchase->ProductId = order.ProductId;
  purchase->ProductIds = {order.ProductId};
  purchase->PriceUSD = order.PriceUSD;
  game.Commerce->Purchases.push_back(purchase);
  game.Commerce->TotalPurchaseCount++;
  game.Commerce->TotalMoneySpent += static_cast<float>(order.PriceUSD);
  if (const auto& event = EventManager::CurrentLocationEventState())
    event->MoneySpentInEvent += static_cast<float>(order.PriceUSD);
}

}  // namespace

bool IAPManager::ShouldShowPaymentLinkCheckout() {
  return defaultSettings().PaymentLinkCheckoutEnabled || TestGroupQueries::IsInGroup("payment_link_checkout");
}

std::string IAPManager::GetLocalizedPriceFor(std::string_view productId, double fallbackDollars) {
  const Service<PurchaseProvider> provider;
  std::string text = provider ? provider->PriceText(productId, fallbackDollars) : "";
  return text.empty() ? Engine::FloatText(static_cast<float>(fallbackDollars)) : text;
}

int IAPManager::GetGemsForOfferSetting(const StoreGemOfferSetting& offer, bool applyMultipliers,
                                       std::int64_t time) {
  // The first purchase bonus steps in only where no sale changes the factor, so the two never
  // multiply. For 100 gems and a bonus of 2, a sale of 1.5 gives 150, and no sale gives 200. The
  // bonus can't reduce the gems, as it counts as 1 at least.
  double factor = applyMultipliers ? Sales::GemsMultiplier(time) : 1;
  if (applyMultipliers && factor == 1 && offer.IsFirstPurchaseOffer() &&
      PurchaseQuery::IsFirstGemPurchaseOfferEligible())
    factor = std::max(1.0f, defaultSettings().FirstPurchaseBonusGems);
  return SafeConvert::ToInt(offer.Gems * factor);
}

void IAPManager::BuyProductID(std::string_view productId, const Engine::Mortal& owner, Callback callback) {
  const Service<PurchaseProvider> provider;
  const auto product = productId.empty() ? nullptr : ProductLookups::FindIAPSetting(productId);
  const bool isOnSale =
      provider && Instance() && gameState() && product && ProductGoods::CanDeliver(*product);
  // A second press during a purchase gets its false without a message, since the product itself
  // may well be on sale.
  if (!isOnSale || IsBuying()) {
    if (!isOnSale)
      Presentation::Current().ShowMessage(
          Language::Lookup("purchase-not-on-sale", "This is not on sale at the moment."));
    if (callback) callback(false);
    return;
  }
  IAPManager& manager = *Instance();
  const int number = ++manager._requestCount;
  // Set before the provider is asked, so that an answer given from within Buy already finds it.
  manager._request = Request{number, std::string(productId), &owner, std::move(callback)};
  provider->Buy(productId, product->PriceUSD(),
                [self = Engine::Ref<IAPManager>(manager), number](PurchaseProvider::Answer answer) {
                  if (!self) return;
                  // Whatever it says: what counts is what it has noted.
                  self->DeliverOpenOrders();
                  // Has to be read before Answer clears the request. If the delivery above has
                  // already answered it with true, it is no longer awaited, and no error is shown
                  // for goods that have arrived.
                  const bool hasFailed = answer == PurchaseProvider::Answer::Failed && self->Awaits(number);
                  self->Answer(number, false);
                  if (hasFailed)
                    Presentation::Current().ShowMessage(
                        Language::Lookup("purchase-error", "There was a problem with this purchase."));
                });
}

void IAPManager::Renew(const IAPInfoSetting& product) {
  if (const Service<PurchaseProvider> provider; provider)
    provider->Renew(product.InAppProductId(), product.PriceUSD());
}

void IAPManager::Step() {
  DeliverOpenOrders();
  if (!_request) return;
  _request->SecondsWaited += Engine::Clock::Current().FrameSeconds();
  // Gives up the waiting only, which frees the way for another purchase. A later answer carries
  // the old number and changes nothing, while its order is still delivered.
  if (_request->SecondsWaited > LongestWait) Answer(_request->Number, false);
}

void IAPManager::DeliverOpenOrders() {
  const Service<PurchaseProvider> provider;
  if (!provider || !gameState()) return;
  const std::vector<PurchaseOrder> orders = provider->OpenOrders();
  if (orders.empty()) return;
  // What comes without having been waited for interrupts nothing, least of all the boot.
  if (!IsBuying() && Presentation::Current().MayGivePendingReward() != Presentation::Leave::Now) return;
  for (const PurchaseOrder& order : orders) {
    const auto& granted = gameState()->Commerce->PurchaseTransactions;
    // An order stays open until it is confirmed, so it turns up here again and again. Once
    // granted, it is not given twice; it waits for the save. If the game ends before that, the
    // goods and the id are lost together, and the next start delivers both anew.
    if (std::ranges::find(granted, order.Id) == granted.end()) {
      if (!GivePurchase(order)) PayBack(*provider, order);
    } else if (IsOnDisk()) {
      provider->Confirm(order.Id);
    }
  }
}

void IAPManager::PayBack(PurchaseProvider& provider, const PurchaseOrder& order) {
  const std::string text = Language::Lookup(
      "purchase-paid-back", "Your purchase can't be delivered any more, so you have your {0} back.");
  // It waits until the player can be told.
  if (!Presentation::Current().ShowAlert(
          Language::Lookup("purchase-paid-back-title", "Refunded"),
          Strings::ReplaceAll(text, "{0}", GetLocalizedPriceFor(order.ProductId, order.PriceUSD))))
    return;
  // Reached only after the alert was accepted. Until then the order stays open, and a later pass
  // tries again.
  provider.PayBack(order.Id);
  GameEvents::Trigger_OnPurchase(false, order.ProductId);
}

bool IAPManager::GivePurchase(const PurchaseOrder& order) {
  const auto product = ProductLookups::FindIAPSetting(order.ProductId);
  if (!product || !ProductGoods::CanDeliver(*product)) return false;
  const bool isDelivered = Engine::Guarded("The delivery of a purchase", [&] {
    // Before it is recorded, as the first purchase may bring more.
    ProductGoods::Deliver(*product, order.Timestamp, order.Provider);
  });
  // Nothing has been recorded or granted yet, so the caller can still pay the order back.
  if (!isDelivered) return false;
  Record(*gameState(), order);
  // From here on the order counts as delivered. The id must be in the state before the save is
  // requested, or a restart could give the goods again.
  gameState()->Commerce->PurchaseTransactions.push_back(order.Id);
  SaveRequests::SaveEverywhere();
  // Subscriptions are counted where they are renewed.
  if (!ProductLookups::FindVIPSettingByIAPId(order.ProductId)) AnalyticsManager::OnPurchase(order);
  Engine::Guarded("The news of a purchase", [&] {
    GameEvents::Trigger_OnPurchase(true, order.ProductId);
    if (!ProductGoods::LastingEffectOf(*product).empty())
      Presentation::Current().ShowScreen("PopupPurchaseSummary", order.ProductId);
  });
  // Matched by product and not by order, so an older open order for the same product also answers
  // the waiting request.
  if (_request && _request->ProductId == order.ProductId) Answer(_request->Number, true);
  return true;
}

void IAPManager::Answer(int number, bool isBought) {
  if (!Awaits(number)) return;
  // Moved out before the callback runs, so that the callback may start the next purchase: IsBuying
  // is false by then, and no second answer can reach it.
  const Request request = *std::exchange(_request, std::nullopt);
  if (request.Owner && request.callback)
    Engine::Guarded("The answer to a purchase", [&] { request.callback(isBought); });
}

}  // namespace Tovra
