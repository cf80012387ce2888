#pragma once

#include <string>
#include <string_view>

#include "engine/Math/Color.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A boost that can be bought, stored and used.
struct ConsumableBoostSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsInstantIncome() const { return BoostType == ConsumableBoostType::InstantIncome; }
  bool IsForSale() const { return ForSale == "Y" || ForSale == "y"; }
  // What the next one costs when one has run out, and that as a share of its usual price. Only what the store
  // sells has a discount.
  int RefillGemCost() const;
  double RefillShare() const;
  const std::string& IconNameForCountry(std::string_view countryId) const;
  // For wherever the player stands, if no location is given. In an event, instant income shows the event's
  // cash.
  const Engine::Sprite* IconSprite(std::string_view locationId = {}) const;
  Engine::Color FrameColor() const;
  // "Profit Boost"
  std::string BoostName() const;
  // "2x Profit"
  std::string ShortestDescription() const;
  // "2x Profit (1h)" and "2x Profit for 1 hour"; for instant income both name the cash that it pays.
  std::string ShortDescription(double baseProfitPerSecond) const;
  std::string Description(double baseProfitPerSecond) const;
  // Where it is not known yet in which place it will be used, instant income is "4 hours of Income".
  std::string DescriptionAnywhere() const;
  // What instant income pays in a country that earns so much; 0 for the other kinds.
  double Income(double profitPerSecond) const;
  // The same for the current country.
  std::string ShortDescription() const { return ShortDescription(CurrentRate(true)); }
  std::string Description() const { return Description(CurrentRate(true)); }
  double Income() const { return Income(CurrentRate(false)); }
  double BaseIncome() const { return Income(CurrentRate(true)); }

  std::string Key;
  ConsumableBoostType BoostType = ConsumableBoostType::ProfitMultiplier;
  float Multiplier = 0;
  // The seconds that it lasts or, for instant income, that it pays for.
  double Duration = 0;
  int GemCost = 0;
  std::string Icon;
  std::string CanadaIcon;
  std::string EuropeIcon;
  std::string MoonIcon;
  std::string GBIcon;
  std::string AUSIcon;
  std::string MarsIcon;
  std::string ForSale;
  RarityLevels Rarity = RarityLevels::Common;
  std::string LocationLimited;
  bool ShowNotExpanded = false;

 private:
  double CurrentRate(bool isBase) const;
};

}  // namespace Tovra
