/*
 * Binds a strain's record and answers questions about it from the bound members: whether its
 * location belongs to an event, how its rarity sorts, and which location's settings it refers to.
 */
#include "game/Setting/StrainSetting.h"

#include "engine/Core/IgnoringCase.h"
#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {

void StrainSetting::Fields(Engine::FieldList& f) {
  f("key", Key);
  f("l", LocationId);
  f("pt", PlantType);
  f("ra", Rarity);
  f("or", Order);
  // The record states the English text alone; the translation is looked up when the name is read.
  f("na", Name.English);
  f("ab", Abbreviation);
  f("pn", PrefabName);
  f("bi", BudImageName);
  f("pi", PotImageName);
  f("pli", PlantImageName);
  f("sl", StartLevel);
  f("rp", RemotePrefabContainer);
  f("d", Duration);
  f("bp", BonusProfitMultiplier);
  f("ru", _requiresUnlocked);
  f("ut", RequiredUnlockedAtTable);
}

bool StrainSetting::IsEventStrain() const {
  constexpr std::string_view Mark = "event";
  const std::string_view id = LocationId;
  // Adding on the left keeps the unsigned sizes from wrapping below zero for an id shorter than
  // the mark.
  for (std::size_t at = 0; at + Mark.size() <= id.size(); at++) {
    if (Engine::EqualIgnoringCase(id.substr(at, Mark.size()), Mark)) return true;
  }
  return false;
}

int StrainSetting::GetRaritySortWeight() const {
  // A value outside the named rarities weighs 0, like a common strain.
  return Engine::EnumName(Rarity).empty() ? 0 : static_cast<int>(Rarity);
}

Engine::Ptr<LocationGameSettings> StrainSetting::LocationSetting() const {
  return GameSettingsManager::FindLocation(LocationId);
}

}  // namespace Tovra
