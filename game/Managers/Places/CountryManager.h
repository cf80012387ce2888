#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Economy/CountryQueries.h"

namespace Tovra {

enum class ECountryUnlockResult { ERROR, NOT_ENOUGH_CASH, SUCCESS };

// Sells countries.
class CountryManager final : public BaseGameManager<CountryManager>, public CountryQueries {
 public:
  Engine::Ptr<CountryState> FindOrCreateCountryState(std::string_view countryId);
  // Creates the paying country's record.
  ECountryUnlockResult CanUnlockCountry(std::string_view countryId);
  // Its first location is bought with it, where that can be had.
  ECountryUnlockResult UnlockCountry(std::string_view countryId);
};

}  // namespace Tovra
