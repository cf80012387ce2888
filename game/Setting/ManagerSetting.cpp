/*
 * Ties a manager's members to the short keys of its record and works out its rarity rank and its
 * cost at a location.
 */
#include "game/Setting/ManagerSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlayerStanding.h"

namespace Tovra {

void ManagerSetting::Fields(Engine::FieldList& f) {
  f("id", Key);
  f("n", Name);
  f("p", Role);
  f("sl", StartLevel);
  f("sw", SortWeight);
  f("r", Rarity);
  f("c", Cost);
  f("reu", ReuseCost);
  f("cty", CountryId);
  f("pfab", PrefabName);
  f("bico", BoostIconName);
  f("b2ico", Boost2IconName);
}

int ManagerSetting::RaritySortWeight() const {
  // A value without an enum name ranks 0, below Common at 1.
  return Engine::EnumName(Rarity).empty() ? 0 : static_cast<int>(Rarity) + 1;
}

double ManagerSetting::CostAtLocation(std::string_view locationId) const {
  const double cost = Cost * GameSettingsManager::FindLocation(locationId)->ManagerCostMultiplier;
  const auto progress = PlayerStanding::Current().FindLocation(locationId);
  // A location without a saved record counts as having 0 renovations. A cost of 10 with factors 2
  // and 1.5 gives 30, or 20 where no renovation record is found.
  const auto& renovation =
      GameSettingsManager::FindLocationPrestige(locationId, progress ? progress->PrestigeCount : 0);
  return renovation ? cost * renovation->ManagerCostMultiplier : cost;
}

}  // namespace Tovra
