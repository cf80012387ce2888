#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A boost that can be bought, stored and used.
struct ConsumableBoostSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsForSale() const { return ForSale == "Y" || ForSale == "y"; }
  const std::string& IconNameForCountry(std::string_view countryId) const;
  // "Profit Boost"
  std::string BoostName() const;
  // "2x Profit"
  std::string ShortestDescription() const;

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
  std::string MultiplierText() const;
};

}  // namespace Tovra
