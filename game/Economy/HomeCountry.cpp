#include "game/Economy/HomeCountry.h"

#include "game/Economy/CountryQueries.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/TheGame.h"

namespace Tovra {
namespace {

bool HasPlaceOnMap(std::string_view countryId) {
  return !countryId.empty() && countryId != CountryQueries::TUTORIAL_COUNTRY_ID &&
         !EventQueries::IsEventId(countryId);
}

}  // namespace

std::string HomeCountryId() {
  if (HasPlaceOnMap(TheGame().CurrentCountryId())) return TheGame().CurrentCountryId();
  const auto& before = GameSettingsManager::FindLocation(TheGame().Business->PreviousLocationId);
  return before && HasPlaceOnMap(before->CountryId) ? before->CountryId : std::string(CountryIds::America);
}

}  // namespace Tovra
