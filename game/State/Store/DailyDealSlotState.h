#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One of the store's places for a daily deal.
struct DailyDealSlotState : BaseNonComponent {
  DailyDealSlotState() = default;
  explicit DailyDealSlotState(int index) : Index(index) {}

  const Engine::Ptr<StoreDailyDealSlotSetting>& Setting() const;
  // By a location of the main game, or in a card event by its renovations.
  bool IsUnlocked() const;

  bool IsAssigned() const { return !AssignedOffer.empty(); }
  const Engine::Ptr<StoreDailyDealSetting>& AssignedOfferSetting() const;
  int AssignedOfferDropInt() const;
  // Both are 0 without an offer.
  int AssignedOfferGemCost() const;
  int AssignedOfferBudCost() const;
  // Null without an offer, for gears, and where what it offers does not exist.
  const Engine::Sprite* AssignedOfferIcon() const;
  // The offer is of a strain that must be unlocked first.
  bool IsStrainLocked() const;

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
