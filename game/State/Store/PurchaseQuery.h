#pragma once

#include <cstdint>
#include <string_view>

// What the player has bought so far for real money.
namespace Tovra::PurchaseQuery {

// Under a product id, or under a package's key.
int ProductPurchaseCount(std::string_view productId);
// By the trusted clock; 0 when there is none.
std::int64_t LastPurchaseTimestamp();
// The pack of gems for first buyers is set and was never bought.
bool IsFirstGemPurchaseOfferEligible();

}  // namespace Tovra::PurchaseQuery
