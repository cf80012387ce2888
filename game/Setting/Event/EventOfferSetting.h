#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Store/IAPInfoSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

struct EventOfferRewardSetting;

// A bundle that an event sells for money or gems.
struct EventOfferSetting : IAPInfoSetting {
  void Fields(Engine::FieldList& f);

  const std::string& InAppProductId() const override { return IAPProductId; }
  double PriceUSD() const override { return IAPPrice; }
  bool IsIAPOffer() const { return !IAPProductId.empty(); }
  std::string IAPPriceFormatted() const { return PriceFormatted(); }
  bool OverrideOffer() const { return mOverrideOffer.starts_with('t') || mOverrideOffer.starts_with('T'); }
  // A chest counts as several items.
  bool IsSingleItemOffer() const;
  // What makes it worth its price, in a few words.
  // "{0}" is how much more its contents cost elsewhere.
  std::string Callout() const;
  // A copy that can be bought once, and not for gems.
  Engine::Ptr<EventOfferSetting> OfferSetting() const;
  static bool IsManagerOrStrain(std::string_view name);
  // Logs an error for a key that is neither.
  static const Engine::Sprite* GetManagerOrStrainIcon(std::string_view name, bool fullSize);
  const Engine::Sprite* HudIconSprite() const;
  // The same in large.
  const Engine::Sprite* PictureSprite() const;

  // Empty for every segment.
  std::string Segment;
  int OfferSlot = 0;
  TranslatedText Title;
  std::string RequiredPurchase;
  int PurchaseLimit = 0;
  int RequiredPlotIndex = 0;
  std::string mOverrideOffer;
  TranslatedText CalloutText;
  int RequiredRenovation = 0;
  int GemCost = 0;
  float IAPPrice = 0;
  std::string IAPProductId;
  int Duration = 0;
  // A sprite, or the key of a manager or a strain. The button of a deal, "Deal-Fair-Hud", has a card
  // "Deal-Fair".
  std::string HudIconName;
  std::vector<Engine::Ptr<EventOfferRewardSetting>> Rewards;
};

}  // namespace Tovra
