/*
 * Joins two sources: the settings, which give the countries and their locations in order, and the
 * game state, which holds records of what the player has reached. Sums and rankings start from
 * SavedLocationsOf and so pass over locations without a record, while the searches for something
 * to unlock treat a missing record as locked. For a sale, UnlockCountry repeats the check of
 * CanUnlockCountry, which also makes sure that the paying country has a record, and then opens the
 * country in the callback of the payment. The order of the countries in the settings decides which
 * is next and which is last.
 */
#include "game/Managers/CountryManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/GameStateQuery.h"
#include "game/Managers/GlobalAdBoostManager.h"
#include "game/Managers/GrowLocationManager.h"
#include "game/Saving/SaveRequests.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CountryManager> RegisteredCountryManager;

using Locations = std::vector<Engine::Ptr<GrowLocationState>>;

// Those that have a record, in the country's order. None while the country itself has no record.
Locations SavedLocationsOf(std::string_view countryId) {
  const auto& state = BaseComponent::gameState();
  const auto country = GameSettingsManager::FindCountry(countryId);
  Locations locations;
  if (!state || !country || !state->FindCountryState(countryId)) return locations;
  for (const std::string& id : country->Locations) {
    // A record does not mean that the location is open: UnlockCountry creates one for each
    // location of the country. Callers that want open ones must filter.
    if (const auto& location = state->FindLocationState(id)) locations.push_back(location);
  }
  return locations;
}

double ProfitOf(const Engine::Ptr<GrowLocationState>& location) {
  const auto rates = GameStateQuery::Instance();
  // Without the query manager each location earns 0, so rankings by profit fall back to the
  // country's order.
  return rates ? rates->LocationProfitPerSecond(*location) : 0;
}

}  // namespace

Engine::Ptr<CountrySetting> CountryManager::FindCountrySetting(std::string_view countryId) const {
  return GameSettingsManager::FindCountry(countryId);
}

std::vector<Engine::Ptr<CountrySetting>> CountryManager::FindCountrySettings(
    const std::function<bool(const CountrySetting&)>& matches) const {
  std::vector<Engine::Ptr<CountrySetting>> countries;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    if (matches(*country)) countries.push_back(country);
  }
  return countries;
}

Engine::Ptr<CountryState> CountryManager::FindCountryState(std::string_view countryId) const {
  if (!gameState()) return {};
  return gameState()->FindCountryState(countryId);
}

Engine::Ptr<CountryState> CountryManager::FindOrCreateCountryState(std::string_view countryId) {
  if (!gameState()) return {};
  return gameState()->FindOrCreateCountryState(countryId);
}

Engine::Ptr<CountrySetting> CountryManager::FindNextCountryToUnlock() const {
  for (const auto& setting : GameSettingsManager::Settings().Countries) {
    if (setting->Id == TUTORIAL_COUNTRY_ID) continue;
    const auto country = FindCountryState(setting->Id);
    // A country without a record is taken at once, since whether its configuration is enabled can
    // only be asked of a record. One that has a record but is disabled is passed over.
    if (!country || (!country->IsUnlocked && country->IsCountryConfigEnabled())) return setting;
  }
  return {};
}

Engine::Ptr<CountryState> CountryManager::FindLastUnlockedCountry() const {
  Engine::Ptr<CountryState> last;
  for (const auto& setting : GameSettingsManager::Settings().Countries) {
    if (setting->Id == TUTORIAL_COUNTRY_ID) continue;
    const auto country = FindCountryState(setting->Id);
    // The walk ends at the first country without a record, but not at a locked one. With A
    // unlocked, B recorded but locked and C unlocked, the answer is C.
    if (!country) break;
    if (country->IsUnlocked && country->IsCountryConfigEnabled()) last = country;
  }
  return last;
}

bool CountryManager::IsNextCountryDue() const {
  const auto next = FindNextCountryToUnlock();
  const auto last = FindLastUnlockedCountry();
  if (!next || !last) return false;
  const auto town = FindFirstLockedLocationInCountry(last->CountryId);
  // An equal price still favours the town: against a country costing 400, a town at 500 makes the
  // country due, while one at 400 does not. With no locked town left, the country is due at any
  // price.
  return !town || town->UnlockCost() > next->UnlockCost;
}

Engine::Ptr<LocationGameSettings> CountryManager::FindFirstLockedLocationInCountry(
    std::string_view countryId) const {
  const auto country = FindCountrySetting(countryId);
  if (!country || !gameState()) return {};
  for (const std::string& id : country->Locations) {
    const auto location = gameState()->FindLocationState(id);
    // The first in the country's order is returned, which need not be the cheapest. A location
    // without a record counts as locked.
    if (!location || !location->IsUnlocked) return GameSettingsManager::FindLocation(id);
  }
  return {};
}

Locations CountryManager::FindUnlockedLocationsInCountry(std::string_view countryId) const {
  Locations locations = SavedLocationsOf(countryId);
  std::erase_if(locations, [](const auto& location) { return !location->IsUnlocked; });
  return locations;
}

Locations CountryManager::FindUnlockedLocationsInCountryOrderedByProfitPerSecond(
    std::string_view countryId) const {
  Locations locations = FindUnlockedLocationsInCountry(countryId);
  // The sort is stable, so locations with equal profit keep the country's order.
  std::ranges::stable_sort(locations, std::greater(), ProfitOf);
  return locations;
}

bool CountryManager::IsAnyLocationInCountryWithAdBoost(std::string_view countryId) const {
  const auto country = FindCountrySetting(countryId);
  // Asks about each listed location, whether or not it is open or has a record.
  return country && std::ranges::any_of(country->Locations, [](const std::string& id) {
           return GlobalAdBoostManager::LocationBoostTimeRemaining(id) > 0;
         });
}

double CountryManager::CalculateUncollectedCashInCountry(std::string_view countryId) const {
  double cash = 0;
  for (const auto& location : SavedLocationsOf(countryId)) cash += location->UncollectedCash;
  return cash;
}

bool CountryManager::HasEnoughUncollectedCash(std::string_view countryId) const {
  const double cash = CalculateUncollectedCashInCountry(countryId);
  // The threshold is what the country earns in MapCollectTimeAway: at 20 per second and a setting
  // of 60, it takes 1200. The test for more than zero is needed because a country that earns
  // nothing has a threshold of 0, which an empty till would meet.
  return cash > 0 &&
         cash >= CalculateCountryGenerationPerSecond(countryId) * defaultSettings().MapCollectTimeAway;
}

double CountryManager::CalculateCountryGenerationPerSecond(std::string_view countryId) const {
  double profit = 0;
  for (const auto& location : SavedLocationsOf(countryId)) profit += ProfitOf(location);
  return profit;
}

std::optional<CountryMinAndMaxProfitCalculationResult> CountryManager::CalculateMinAndMaxProfitInCountry(
    std::string_view countryId) const {
  if (!FindCountryState(countryId)) return {};
  const Locations locations = SavedLocationsOf(countryId);
  // A country with a record but no recorded locations gives zeros and empty ids, which callers can
  // tell from the missing result above.
  if (locations.empty()) return CountryMinAndMaxProfitCalculationResult();
  // Locked locations with a record take part. On a tie both searches return the first, so a single
  // location is both weakest and strongest.
  const auto& weakest = *std::ranges::min_element(locations, {}, ProfitOf);
  const auto& strongest = *std::ranges::max_element(locations, {}, ProfitOf);
  return CountryMinAndMaxProfitCalculationResult{ProfitOf(weakest), weakest->LocationId, ProfitOf(strongest),
                                                 strongest->LocationId};
}

std::pair<double, std::string> CountryManager::GetUnlockCountryCost(std::string_view countryId) const {
  const auto country = FindCountrySetting(countryId);
  // An unknown country gives a cost of 0 and no paying country, so the cost alone doesn't show
  // that the country is free.
  if (!country) return {};
  return {country->UnlockCost, country->UnlockCostCountryCurrency};
}

ECountryUnlockResult CountryManager::CanUnlockCountry(std::string_view countryId) {
  const auto setting = FindCountrySetting(countryId);
  const auto country = FindCountryState(countryId);
  // A country that is already unlocked is an error, which keeps it from being paid for twice.
  if (countryId.empty() || !setting || (country && country->IsUnlocked)) return ECountryUnlockResult::ERROR;
  // UnlockCountry relies on this record: it looks the payer up again without creating it or
  // testing for null.
  const auto payer = FindOrCreateCountryState(setting->UnlockCostCountryCurrency);
  if (!payer) return ECountryUnlockResult::ERROR;
  // Cash equal to the cost is enough.
  return payer->Cash() >= setting->UnlockCost ? ECountryUnlockResult::SUCCESS
                                              : ECountryUnlockResult::NOT_ENOUGH_CASH;
}

ECountryUnlockResult CountryManager::UnlockCountry(std::string_view countryId) {
  if (const auto answer = CanUnlockCountry(countryId); answer != ECountryUnlockResult::SUCCESS) return answer;
  const auto setting = FindCountrySetting(countryId);
  const auto payer = FindCountryState(setting->UnlockCostCountryCurrency);

  // All that opens the country happens in this callback, while the result comes only from what
  // DeductCash returns. If the first location can't be opened, the country still counts as
  // unlocked.
  const bool isPaid = payer->DeductCash(setting->UnlockCost, [&] {
    AnalyticsManager::Send("unlock_country", {{"Country", setting->Id},
                                              {"UnlockCost", setting->UnlockCost},
                                              {"TimeInGame", gameState()->TimeSpentInGame}});
    FindOrCreateCountryState(setting->Id)->IsUnlocked = true;
    // Each location gets a record now, still locked, so that SavedLocationsOf includes it from
    // here on.
    for (const std::string& id : setting->Locations) gameState()->FindOrCreateLocationState(id);
    const auto locations = GrowLocationManager::Instance();
    const bool hasOpened =
        locations && !setting->Locations.empty() &&
        locations->UnlockGrowLocation(setting->Locations.front()) == EUnlockGrowLocationResult::SUCCESS;
    // An opened location has saved the game, but the first one may wait for power.
    if (!hasOpened) SaveRequests::SaveEverywhere();
  });
  return isPaid ? ECountryUnlockResult::SUCCESS : ECountryUnlockResult::ERROR;
}

}  // namespace Tovra
