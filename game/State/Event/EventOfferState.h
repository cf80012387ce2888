#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// An offer that a live event has shown.
struct EventOfferState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string OfferId;
  std::int64_t StartedTimestamp = 0;
  int PurchaseCount = 0;
  // 0 while it was never bought.
  std::int64_t PurchasedTimestamp = 0;
};

}  // namespace Tovra
