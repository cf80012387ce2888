#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One of the store's places for a daily deal.
struct DailyDealSlotState : BaseNonComponent {
  DailyDealSlotState() = default;
  explicit DailyDealSlotState(int index) : Index(index) {}

  void Fields(Engine::FieldList& f);

  int Index = 0;
  // Empty while there is none.
  std::string AssignedOffer;
  double AssignedOfferDropCount = 0;
  std::string AssignedOfferValue;
  bool HasPurchased = false;
  bool AdsChecked = false;
};

}  // namespace Tovra
