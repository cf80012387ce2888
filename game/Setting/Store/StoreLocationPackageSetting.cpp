/*
 * Names a location package and builds its loot box. The box starts with the store chest's lines,
 * gains those of the location's card box and, on request, the currencies and both boosts.
 */
#include "game/Setting/Store/StoreLocationPackageSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Missing until the saved game has a record of it.
Engine::Ptr<LocationGameSettings> KnownLocation(std::string_view id) {
  return Sources::Player().FindLocation(id) ? GameSettingsManager::FindLocation(id) : nullptr;
}

}  // namespace

void StoreLocationPackageSetting::Fields(Engine::FieldList& f) {
  BasePackageSetting::Fields(f);
  f("sc2", StoreChestKey2);
  f("b2", BoostKey2);
  f("loc", Location);
  f("so", PurchaseOrder);
}

std::string StoreLocationPackageSetting::ChestName() const {
  const auto location = KnownLocation(Location);
  // A location without a saved record gets the general name. Otherwise its name fills the pattern:
  // with the fallback text, "Oregon" gives "Oregon Strains".
  if (!location) return Language::Lookup("bonus-package", "Bonus Package");
  return Strings::Format(Language::Lookup("strains-of", "{0} Strains"), {location->Name});
}

Engine::Ptr<LootBoxSetting> StoreLocationPackageSetting::GetLocationLootBox(
    bool includePackageRewards) const {
  const auto box = NewLootBox();
  // This box must exist even when the package rewards are not asked for, as its lines are read in
  // both cases.
  const auto cards = GameSettingsManager::FindMainGameLootBox(StoreChestKey2);
  for (const auto& line : cards->BoxEntries) {
    // Gives the card lines the same skin as the lines added below, which is Crate1 without a
    // chest.
    line->crateSkinType = StoreChestType();
    line->PackageLocation = Location;
    box->BoxEntries.push_back(line);
  }
  if (!includePackageRewards) return box;
  AddCurrency(*box, LootTableIds::Gems, Gems);
  AddCurrency(*box, LootTableIds::Tokins, Tokins);
  AddCurrency(*box, LootTableIds::SkillPoints, SkillPoints);
  AddBoost(*box, BoostKey);
  // Each key is looked up by itself, so the same boost in both adds two lines.
  AddBoost(*box, BoostKey2);
  return box;
}

}  // namespace Tovra
