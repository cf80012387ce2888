#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/Purchases/PlaceOffers.h"

namespace Tovra {

// Sells countries.
class CountryManager final : public BaseGameManager<CountryManager>,
                             public CountryQueries,
                             public PlaceOffers {
 public:
  Engine::Ptr<CountryState> FindOrCreateCountryState(std::string_view countryId);
  // Its first location is bought with it, where that can be had.
  ECountryUnlockResult UnlockCountry(std::string_view countryId);

  // What waits in its locations goes to the country, and as much again. False where nothing waits.
  static bool CollectTwice(std::string_view countryId);
};

}  // namespace Tovra
