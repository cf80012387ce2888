#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A boost that can be bought, stored and used.
struct ConsumableBoostSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  ConsumableBoostType BoostType = ConsumableBoostType::ProfitMultiplier;
  float Multiplier = 0;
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
};

}  // namespace Tovra
