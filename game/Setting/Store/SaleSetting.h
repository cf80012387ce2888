#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A sale that runs for a time.
struct SaleSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string SaleId;
  int DurationHours = 0;
  std::string SaleType;
  int PurchaseLimit = 0;
  int Multiplier = 0;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
};

}  // namespace Tovra
