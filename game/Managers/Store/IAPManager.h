#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Store/PurchaseProvider.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Sells what costs real money, one product at a time, and delivers whatever is paid for, by its product id
// alone: once, and at the latest after the next start.
class IAPManager final : public BaseGameManager<IAPManager> {
 public:
  using Callback = std::function<void(bool isBought)>;

  // From the press until the answer.
  static bool IsBuying();
  // As the provider writes it, else the dollars.
  static std::string GetLocalizedPriceFor(std::string_view productId, double fallbackDollars);

  // The callback is called exactly once, after the goods are booked, unless its owner has ended by then. It
  // hears false for a product that nobody sells, during another purchase, and without a provider.
  static void BuyProductID(std::string_view productId, const Engine::Mortal& owner, Callback callback = {});

  void Step() override { DeliverOpenOrders(); }

 private:
  void DeliverOpenOrders();
  // False when the product is unknown: the order stays open.
  static bool GivePurchase(const PurchaseOrder& order);

  bool _isBuying = false;
};

}  // namespace Tovra
