/*
 * Decides whether a sale runs at a given time and how long it has left, in the unit of its
 * timestamps.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

namespace SaleTypes {
inline constexpr std::string_view GemsMultiplier = "GemsMultiplier";
}

// A sale that runs for a time.
struct SaleSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // A gems multiplier of 1 or less would change nothing or take gems away, so such a sale never
  // goes live. Other types ignore Multiplier.
  bool isValid() const { return SaleType != SaleTypes::GemsMultiplier || Multiplier > 1; }
  // Both ends count. A sale from 100 to 200 is live at 200 with 0 remaining, so 0 alone does not
  // prove that it is over.
  bool IsLive(std::int64_t now) const { return isValid() && StartTimestamp <= now && now <= EndTimestamp; }
  std::int64_t TimeRemaining(std::int64_t now) const { return IsLive(now) ? EndTimestamp - now : 0; }
  // By the trusted clock.
  bool IsLive() const;
  std::int64_t TimeRemaining() const;

  std::string SaleId;
  int DurationHours = 0;
  std::string SaleType;
  int PurchaseLimit = 0;
  int Multiplier = 0;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
};

}  // namespace Tovra
