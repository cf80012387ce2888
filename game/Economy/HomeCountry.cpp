/*
 * Finds the home town's country, and gives America if the town has no setting or belongs to the
 * tutorial country.
 */
#include "game/Economy/HomeCountry.h"

#include "game/Economy/CountryQueries.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"

std::string Tovra::HomeCountryId() {
  const auto& town = GameSettingsManager::FindLocation(EconomyQueries::HomeTown());
  const bool isOnMap = town && town->CountryId != CountryQueries::TUTORIAL_COUNTRY_ID;
  return isOnMap ? town->CountryId : std::string(CountryIds::America);
}
