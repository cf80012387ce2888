#pragma once

#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {

enum class EUnlockGrowLocationResult { ERROR, NOT_ENOUGH_CASH, SUCCESS, BLOCKED_BY_POWER_STATION };
enum class ECountryUnlockResult { ERROR, NOT_ENOUGH_CASH, SUCCESS };
enum class EPrestigeGrowLocationResult {
  ERROR,
  NOT_ENOUGH_CASH,
  BLOCKED_BY_POWER_STATION,
  MAX_LEVEL,
  SUCCESS
};

// What a purchase of a country, a location or its next renovation from the purse would answer now. Whatever
// leads to one asks this.
struct PlaceOffers {
  static ECountryUnlockResult CanUnlockCountry(std::string_view countryId);
  // With the cash at hand, which a tap on the price gathers.
  static bool IsWithinReach(const CountrySetting& country);
  static EUnlockGrowLocationResult CanUnlockGrowLocation(std::string_view locationId);
  // The next that can be bought now with the cash at hand: in the player's country, or else in the one that
  // he opened last. Cash of different countries can't be compared. Missing when there is none.
  static Engine::Ptr<LocationGameSettings> TownToBuy();
  // Where a renovation helps the player most: the highest earner among the towns that can be renovated, with
  // the countries in the same order. At an event, nowhere else.
  static Engine::Ptr<GrowLocationState> TownToRenovate();
  static EPrestigeGrowLocationResult CanPrestigeLocation(std::string_view locationId);
  static bool CanRenovate(const GrowLocationState& location);
};

}  // namespace Tovra
