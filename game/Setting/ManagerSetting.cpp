#include "game/Setting/ManagerSetting.h"

#include "engine/Records/FieldList.h"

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
  return Engine::EnumName(Rarity).empty() ? 0 : static_cast<int>(Rarity) + 1;
}

}  // namespace Tovra
