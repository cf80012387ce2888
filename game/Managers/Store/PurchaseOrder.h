#pragma once

#include <cstdint>
#include <string>

#include "engine/Forward.h"

namespace Tovra {

// Through whom somebody pays.
enum class EInAppProviders { AppStore, PAYMENT_LINK };
constexpr auto EnumNames(EInAppProviders) { return "AppStore, PAYMENT_LINK"; }

// What somebody has paid for.
struct PurchaseOrder {
  void Fields(Engine::FieldList& f);

  // No other order ever has it.
  std::string Id;
  std::string ProductId;
  double PriceUSD = 0;
  // When the price was agreed to, by the trusted clock: what was on offer then is what was bought.
  std::int64_t Timestamp = 0;
  EInAppProviders Provider = EInAppProviders::AppStore;
};

}  // namespace Tovra
