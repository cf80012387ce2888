#include "game/Economy/Purchases/PlaceOffers.h"

#include "game/Core/PlayedGame.h"
#include "game/Economy/CountryQueries.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/PowerStation/PowerStationQueries.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

using Renovation = EPrestigeGrowLocationResult;

Renovation OutlookOf(const GrowLocationState& location) {
  const auto& renovation = location.NextPrestige();
  if (!renovation) return Renovation::MAX_LEVEL;
  const auto country = location.countryState();
  if (!country) return Renovation::ERROR;
  if (location.LocationId != TutorialLocationId &&
      PowerStationQueries::IsRenovationBlockedByPowerStation(country->CountryId, location.LocationId,
                                                             std::to_string(renovation->Number))) {
    return Renovation::BLOCKED_BY_POWER_STATION;
  }
  return renovation->Cost() <= country->Cash() ? Renovation::SUCCESS : Renovation::NOT_ENOUGH_CASH;
}

}  // namespace

ECountryUnlockResult PlaceOffers::CanUnlockCountry(std::string_view countryId) {
  using enum ECountryUnlockResult;
  const auto& setting = GameSettingsManager::FindCountry(countryId);
  const auto& game = PlayedGame::State();
  if (countryId.empty() || !setting || !game) return ERROR;
  const auto country = game->FindCountryState(countryId);
  if (country && country->IsUnlocked) return ERROR;
  const auto payer = game->FindCountryState(setting->UnlockCostCountryCurrency);
  return payer && payer->Cash() >= setting->UnlockCost() ? SUCCESS : NOT_ENOUGH_CASH;
}

EUnlockGrowLocationResult PlaceOffers::CanUnlockGrowLocation(std::string_view locationId) {
  using enum EUnlockGrowLocationResult;
  const auto& setting = GameSettingsManager::FindLocation(locationId);
  const auto& game = PlayedGame::State();
  if (locationId.empty() || !setting || !game) return ERROR;
  const auto country = game->FindCountryState(setting->CountryId);
  const auto location = game->FindLocationState(locationId);
  if (!country || (location && location->IsUnlocked)) return ERROR;
  if (PowerStationQueries::IsLocationBlockedByPowerStation(setting->CountryId, locationId))
    return BLOCKED_BY_POWER_STATION;
  return country->Cash() >= setting->UnlockCost() ? SUCCESS : NOT_ENOUGH_CASH;
}

Engine::Ptr<LocationGameSettings> PlaceOffers::TownToBuy() {
  Engine::Ptr<LocationGameSettings> cheapest;
  if (!PlayedGame::State()) return cheapest;
  for (const auto& [id, country] : PlayedGame::State()->Business->AllCountriesState) {
    if (!country || !country->IsUnlocked || !country->IsCountryConfigEnabled()) continue;
    const auto town = CountryQueries::FindFirstLockedLocationInCountry(id);
    if (town && (!cheapest || town->UnlockCost() < cheapest->UnlockCost()) &&
        CanUnlockGrowLocation(town->LocationId) == EUnlockGrowLocationResult::SUCCESS)
      cheapest = town;
  }
  return cheapest;
}

EPrestigeGrowLocationResult PlaceOffers::CanPrestigeLocation(std::string_view locationId) {
  const auto& game = PlayedGame::State();
  const auto location = game ? game->FindLocationState(locationId) : Engine::Ptr<GrowLocationState>();
  return location ? OutlookOf(*location) : Renovation::ERROR;
}

bool PlaceOffers::CanRenovate(const GrowLocationState& location) {
  return OutlookOf(location) == Renovation::SUCCESS;
}

}  // namespace Tovra
