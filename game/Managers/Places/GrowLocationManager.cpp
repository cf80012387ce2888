/*
 * Finds locations and their settings by id, tells which one is to be unlocked next, and unlocks
 * it. UnlockGrowLocation checks the offer, takes the cash, opens the location and saves; the new
 * location then shares in an ad boost that runs in its country. Lookups may come back empty, and
 * the queries built on them then answer false, zero or NoCost.
 */
#include "game/Managers/Places/GrowLocationManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GrowLocationManager> RegisteredGrowLocationManager;

using Result = EUnlockGrowLocationResult;

void ReportUnlock(const LocationGameSettings& location) {
  AnalyticsManager::Send("unlock_location",
                         {{"Location", location.LocationId},
                          {"UnlockCost", location.UnlockCost()},
                          {"TimeInGame", BaseComponent::gameState()->Totals->TimeSpentInGame}});
  constexpr std::pair<std::string_view, std::string_view> AttributionEvents[] = {
      {"2", "unlock_la"}, {"3", "unlock_sea"}, {"4", "unlock_den"}};
  // Location 3 sends unlock_location and then unlock_sea to attribution. An id that is not in the
  // table sends the first alone.
  for (const auto& [id, name] : AttributionEvents) {
    if (id == location.LocationId) AdjustController::TrackCustomEvent(name);
  }
}

}  // namespace

Engine::Ptr<LocationGameSettings> GrowLocationManager::FindLocationGameSettings(
    std::string_view locationId) const {
  return GameSettingsManager::FindLocation(locationId);
}

Engine::Ptr<CountrySetting> GrowLocationManager::FindLocationCountrySetting(
    std::string_view locationId) const {
  const auto setting = FindLocationGameSettings(locationId);
  return setting ? setting->countrySetting() : nullptr;
}

Engine::Ptr<GrowLocationState> GrowLocationManager::FindGrowLocationState(std::string_view locationId) const {
  if (!gameState()) return {};
  return gameState()->FindLocationState(locationId);
}

Engine::Ptr<GrowLocationState> GrowLocationManager::FindOrCreateLocationState(std::string_view locationId) {
  if (!gameState()) return {};
  return gameState()->FindOrCreateLocationState(locationId);
}

// Goes by the order of the saved states, not by that of a country's list, and sees only locations
// that have a state. Those of events, and those without a setting, are passed over.
Engine::Ptr<GrowLocationState> GrowLocationManager::FindNextLockedLocation() const {
  if (!gameState()) return {};
  for (const auto& [id, location] : gameState()->Business->AllGrowLocationsState) {
    if (!location || location->IsUnlocked || location->IsEventLocation() || !location->LocationSetting())
      continue;
    const auto country = gameState()->FindCountryState(location->CountryId());
    if (country && country->IsUnlocked && country->IsCountryConfigEnabled()) return location;
  }
  return {};
}

bool GrowLocationManager::IsLocationNextToUnlockInItsCountry(std::string_view locationId) const {
  const auto country = FindLocationCountrySetting(locationId);
  if (!country) return false;
  // The first locked one in the country's own order decides. Where A is open and B and C are
  // locked, the answer is true for B alone. Ids without a state are skipped, and once all are open
  // nothing is next.
  for (const std::string& id : country->Locations) {
    if (const auto location = FindGrowLocationState(id); location && !location->IsUnlocked)
      return id == locationId;
  }
  return false;
}

double GrowLocationManager::GetGrowLocationUnlockCost(std::string_view locationId) const {
  const auto setting = FindLocationGameSettings(locationId);
  return setting ? setting->UnlockCost() : EconomyQueries::NoCost;
}

double GrowLocationManager::CalculateLocationProfitPerSecond(std::string_view locationId) const {
  const auto location = FindGrowLocationState(locationId);
  return location && GameStateQuery::Instance()
             ? GameStateQuery::Instance()->LocationProfitPerSecond(*location)
             : 0;
}

Result GrowLocationManager::UnlockGrowLocation(std::string_view locationId) {
  if (const Result answer = CanUnlockGrowLocation(locationId); answer != Result::SUCCESS) return answer;
  const auto setting = FindLocationGameSettings(locationId);
  // Both the free and the paid way run this. It holds the locals by reference, so it must have run
  // before the method returns.
  const auto open = [&] {
    ReportUnlock(*setting);
    const auto location = FindOrCreateLocationState(setting->LocationId);
    location->IsUnlocked = true;
    RateMarks::LocationChanged(location->LocationId);
    CheckLocationBoost(*location);
  };

  // A free location needs no payment, so its country's state is not even looked up.
  if (setting->UnlockCost() == 0) {
    open();
  } else if (const auto country = gameState()->FindCountryState(setting->CountryId);
             !country->DeductCash(setting->UnlockCost(), open)) {
    // Leaves before the save, as nothing was bought.
    return Result::NOT_ENOUGH_CASH;
  }
  SaveRequests::SaveEverywhere();
  return Result::SUCCESS;
}

void GrowLocationManager::CheckLocationBoost(GrowLocationState& location) {
  const auto country = FindLocationCountrySetting(location.LocationId);
  if (!country) return;
  for (const std::string& id : country->Locations) {
    // The first location with time left is taken, not the one with the most: of 0, 300 and 900
    // seconds, the 300 are copied. If that is the new location itself, CopyAdBoost stops at the
    // shared timer.
    if (GlobalAdBoostManager::LocationBoostTimeRemaining(id) > 0) return CopyAdBoost(id, location.LocationId);
  }
}

void GrowLocationManager::CopyAdBoost(std::string_view fromId, std::string_view toId) {
  using Boosts = GlobalAdBoostManager;
  // Where the two share a timer, it would be added to itself.
  if (Boosts::LocationBoostTimerId(fromId) == Boosts::LocationBoostTimerId(toId)) return;
  // CheckLocationBoost has made sure of this already, but RenovateTutorial calls without looking.
  // The source keeps its own time.
  if (const double left = Boosts::LocationBoostTimeRemaining(fromId); left > 0) {
    Boosts::ExtendLocationBoost(toId, left);
  }
}

}  // namespace Tovra
