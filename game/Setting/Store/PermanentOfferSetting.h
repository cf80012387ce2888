#pragma once

#include <string>

#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {

// An offer that stays until it is bought.
struct PermanentOfferSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  int Order = 0;
  std::string OfferId;
  std::string RequiredPurchase;
  int PurchaseLimit = 0;
  std::string CalloutText;
  int RequiredRenovation = 0;
  int GemCost = 0;
  float IAPPrice = 0;
  std::string IAPProductId;
  std::string IconName;
  std::string HudIconName;
  std::string RewardType;
  std::string RewardQuantity;
  std::string RewardValue;
};

}  // namespace Tovra
