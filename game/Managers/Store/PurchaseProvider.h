#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Tovra {

// What somebody has paid for.
struct PurchaseOrder {
  std::string Id;
  std::string ProductId;
};

// Where products are paid for. It is not trusted to answer, nor to answer only once. The one in use is
// registered as a Service.
class PurchaseProvider {
 public:
  enum class Answer { Paid, Declined, Failed };

  virtual ~PurchaseProvider() = default;

  // In the player's own money; empty for a product that it does not know.
  virtual std::string PriceText(std::string_view productId, double dollars) const = 0;
  virtual void Buy(std::string_view productId, double dollars, std::function<void(Answer)> answer) = 0;
  // Paid for and not yet confirmed, oldest first. They outlive the game's end.
  virtual std::vector<PurchaseOrder> OpenOrders() const = 0;
  // Its goods are the player's and saved: the order ends.
  virtual void Confirm(std::string_view orderId) = 0;
};

}  // namespace Tovra
