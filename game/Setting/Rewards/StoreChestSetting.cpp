/*
 * Binds a store chest's fields, finds its name and checks the player's progress against its range.
 */
#include "game/Setting/Rewards/StoreChestSetting.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/CrateNames.h"

namespace Tovra {

void StoreChestSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("c", CrateType);
  f("g", GemCost);
  f("sl", UniqueStrainLimit);
  f("is", ShowInStore);
  f("se", ShowNotExpanded);
  f("minl", StoreMinLocation);
  f("mxl", StoreMaxLocation);
}

std::string StoreChestSetting::ChestName() const {
  // The main game's keep their names at events, too.
  const bool isMainGames = Sources::Main().StoreChests.Find(Key).Get() == this;
  // The comparison above is by address, since an event's chest may share the key; such a chest is
  // named for the current location.
  return CrateNames::GetName(CrateType, isMainGames ? FirstLocationId : std::string_view());
}

bool StoreChestSetting::IsForPlayer() const {
  const auto least = Engine::ParseNumber<int>(StoreMinLocation);
  const auto most = Engine::ParseNumber<int>(StoreMaxLocation);
  const auto highest = Engine::ParseNumber<int>(Sources::Player().HighestUnlockedLocation());
  // Both ends are included: with 2 to 5, a player at 5 qualifies and one at 6 does not. If one of
  // the three is not a number, the chest is not held back.
  return !least || !most || !highest || (*least <= *highest && *highest <= *most);
}

}  // namespace Tovra
