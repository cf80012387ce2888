#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A manager card.
struct ManagerSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string Name;
  ManagerRoles Role = ManagerRoles::GrowRoom;
  int StartLevel = 0;
  double SortWeight = 0;
  RarityLevels Rarity = RarityLevels::Common;
  double Cost = 0;
  // Prices separated by commas.
  std::string ReuseCost;
  std::string CountryId;
  std::string PrefabName;
  std::string BoostIconName;
  std::string Boost2IconName;
};

}  // namespace Tovra
