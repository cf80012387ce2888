#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/Managers/Store/PurchaseOrder.h"

namespace Tovra {

// Where products are paid for. It is not trusted to answer, nor to answer only once. The one in use is
// registered as a Service.
class PurchaseProvider {
 public:
  enum class Answer { Paid, Declined, Failed };

  virtual ~PurchaseProvider() = default;

  // In the player's own money; empty for a product that it does not know.
  virtual std::string PriceText(std::string_view productId, double dollars) const = 0;
  // Asks the player.
  virtual void Buy(std::string_view productId, double dollars, std::function<void(Answer)> answer) = 0;
  // The next period of a subscription, to which the player has agreed. It may be asked for in every frame:
  // while an order for that product is open, or cannot be paid, nothing happens.
  virtual void Renew(std::string_view productId, double dollars) = 0;

  // Paid for and not yet ended, oldest first. They outlive the game's end.
  virtual std::vector<PurchaseOrder> OpenOrders() const = 0;
  // These two end an order: its goods are the player's and saved, or cannot be delivered any more.
  virtual void Confirm(std::string_view orderId) = 0;
  virtual void PayBack(std::string_view orderId) = 0;
};

}  // namespace Tovra
