#pragma once

#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

struct EventOfferRewardSetting;

// A bundle that an event sells for money or gems.
struct EventOfferSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  std::string Segment;
  int OfferSlot = 0;
  std::string Title;
  std::string RequiredPurchase;
  int PurchaseLimit = 0;
  int RequiredPlotIndex = 0;
  std::string mOverrideOffer;
  std::string CalloutText;
  int RequiredRenovation = 0;
  int GemCost = 0;
  float IAPPrice = 0;
  std::string IAPProductId;
  int Duration = 0;
  std::string HudIconName;
  std::vector<Engine::Ptr<EventOfferRewardSetting>> Rewards;
};

}  // namespace Tovra
