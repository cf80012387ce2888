#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Store/PurchaseProvider.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Sells what costs real money, one product at a time, and delivers whatever is paid for, by its product id
// alone: once, and at the latest after the next start. What cannot be delivered any more is paid back.
class IAPManager final : public BaseGameManager<IAPManager> {
 public:
  using Callback = std::function<void(bool isBought)>;

  // Players may pay by a link, so that nobody knows yet where they will.
  static bool ShouldShowPaymentLinkCheckout();
  // From the press until the answer.
  static bool IsBuying() { return Instance() && Instance()->_request; }
  // As the provider writes it, else the dollars.
  static std::string GetLocalizedPriceFor(std::string_view productId, double fallbackDollars);
  // With the sale of that time, or else the bonus of the first purchase.
  static int GetGemsForOfferSetting(const StoreGemOfferSetting& offer, bool applyMultipliers,
                                    std::int64_t time = TimeManager::Time());

  // The callback is called exactly once, after the goods are booked, unless its owner has ended by then. It
  // hears false for a product that nobody sells, during another purchase, and without a provider.
  static void BuyProductID(std::string_view productId, const Engine::Mortal& owner, Callback callback = {});
  // The next period of a subscription, if it can be paid for. May be called in every frame.
  static void Renew(const IAPInfoSetting& product);

  void Step() override;

 private:
  struct Request {
    int Number = 0;
    std::string ProductId;
    Engine::Ref<const Engine::Mortal> Owner;
    Callback callback;
    float SecondsWaited = 0;
  };

  void DeliverOpenOrders();
  void PayBack(PurchaseProvider& provider, const PurchaseOrder& order);
  // False when nothing was delivered.
  bool GivePurchase(const PurchaseOrder& order);
  bool Awaits(int number) const { return _request && _request->Number == number; }
  void Answer(int number, bool isBought);

  std::optional<Request> _request;
  int _requestCount = 0;
};

}  // namespace Tovra
