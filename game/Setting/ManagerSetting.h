#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/BoosterTypes.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A manager card.
struct ManagerSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool RequiresCashPurchase() const { return Cost >= 1; }
  bool IsEventManager() const { return CountryId.empty(); }
  // The live event's for one of its managers. Missing while the saved game has none.
  Engine::Ptr<CountryState> countryState() const;
  // From 1 for a common manager to 4 for a legendary one.
  int RaritySortWeight() const;
  std::string ManagerCardInventoryKey() const { return "mc_" + Key; }
  const Engine::Sprite* HeadSprite() const;
  // With the factors of the location and its renovation. Creates the location's record in the saved game.
  double CostAtLocation(std::string_view locationId) const;
  // At the player's level. Creates the manager's record in the saved game.
  bool HasBoostType(BoosterTypes type) const;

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
