/*
 * Describes a permanent offer, in which a filled product id marks an in-app purchase and the
 * reward type decides the label.
 */
#pragma once

#include <string>

#include "game/Setting/Store/IAPInfoSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// An offer that stays until it is bought.
struct PermanentOfferSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  // Replaces the base's answer, which is Key. An offer without a product returns empty text here.
  const std::string& InAppProductId() const override { return IAPProductId; }
  double PriceUSD() const override { return IAPPrice; }
  bool IsIAPOffer() const { return !IAPProductId.empty(); }
  // "$1,299.00", whatever the app store would say.
  std::string IAPPriceFormatted() const;
  // RewardValue is text and is joined as it stands: "2" gives "2x Profit!". Other reward types
  // have no label.
  std::string OfferLabel() const { return RewardType == "ProfitMult" ? RewardValue + "x Profit!" : ""; }
  const Engine::Sprite* IconSprite() const;
  const Engine::Sprite* HudIconSprite() const;

  int Order = 0;
  std::string OfferId;
  std::string RequiredPurchase;
  int PurchaseLimit = 0;
  TranslatedText CalloutText;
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
