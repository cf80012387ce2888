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
  static EUnlockGrowLocationResult CanUnlockGrowLocation(std::string_view locationId);
  // The cheapest that can be bought now, in any country; missing when there is none.
  static Engine::Ptr<LocationGameSettings> TownToBuy();
  static EPrestigeGrowLocationResult CanPrestigeLocation(std::string_view locationId);
  static bool CanRenovate(const GrowLocationState& location);
};

}  // namespace Tovra
