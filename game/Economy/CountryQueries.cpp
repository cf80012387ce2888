/*
 * Answers questions about countries by joining the settings, which give the countries and their
 * order, with the records of the game being played, which tell what is unlocked and what cash
 * waits. Most lists and sums of locations rest on ForEachSavedLocation, which visits nothing when
 * no game is loaded; ForEachOpenTown narrows it to the unlocked ones. Profits are asked of
 * GameStateQuery each time and not kept here.
 */
#include "game/Economy/CountryQueries.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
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

using Locations = std::vector<Engine::Ptr<GrowLocationState>>;

// Those that have a record, in the country's order. None while the country itself has no record.
template <class Visit>
void ForEachSavedLocation(std::string_view countryId, const Visit& visit) {
  const auto& state = PlayedGame::State();
  const auto country = GameSettingsManager::FindCountry(countryId);
  // A missing game, setting or record looks the same to callers: no visit, and so an empty list or
  // a sum of 0.
  if (!state || !country || !state->FindCountryState(countryId)) return;
  for (const std::string& id : country->Locations) {
    if (const auto& location = state->FindLocationState(id)) visit(location);
  }
}

Locations SavedLocationsOf(std::string_view countryId) {
  Locations locations;
  ForEachSavedLocation(countryId, [&](const auto& location) { locations.push_back(location); });
  return locations;
}

double ProfitOf(const Engine::Ptr<GrowLocationState>& location) {
  const auto rates = GameStateQuery::Instance();
  // Without a GameStateQuery every location earns 0, so orderings by profit fall back to the
  // country's order.
  return rates ? rates->LocationProfitPerSecond(*location) : 0;
}

}  // namespace

Engine::Ptr<CountrySetting> CountryQueries::FindCountrySetting(std::string_view countryId) {
  return GameSettingsManager::FindCountry(countryId);
}

std::vector<Engine::Ptr<CountrySetting>> CountryQueries::FindCountrySettings(
    const std::function<bool(const CountrySetting&)>& matches) {
  std::vector<Engine::Ptr<CountrySetting>> countries;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    // The function must not be empty, since calling an empty std::function throws.
    if (matches(*country)) countries.push_back(country);
  }
  return countries;
}

Engine::Ptr<CountryState> CountryQueries::FindCountryState(std::string_view countryId) {
  if (!PlayedGame::State()) return {};
  return PlayedGame::State()->FindCountryState(countryId);
}

Engine::Ptr<CountrySetting> CountryQueries::FindNextCountryToUnlock() {
  for (const auto& setting : GameSettingsManager::Settings().Countries) {
    if (setting->Id == TUTORIAL_COUNTRY_ID) continue;
    const auto country = FindCountryState(setting->Id);
    // A country without a record is the next one at once. One that is locked is passed over while
    // its configuration is disabled.
    if (!country || (!country->IsUnlocked && country->IsCountryConfigEnabled())) return setting;
  }
  return {};
}

Engine::Ptr<CountryState> CountryQueries::FindLastUnlockedCountry() {
  Engine::Ptr<CountryState> last;
  for (const auto& setting : GameSettingsManager::Settings().Countries) {
    if (setting->Id == TUTORIAL_COUNTRY_ID) continue;
    const auto country = FindCountryState(setting->Id);
    // The search ends at the first country without a record, but goes on past one that is locked
    // or disabled. The answer is therefore the last in the settings' order, not the one unlocked
    // most recently.
    if (!country) break;
    if (country->IsUnlocked && country->IsCountryConfigEnabled()) last = country;
  }
  return last;
}

bool CountryQueries::IsNextCountryDue() {
  const auto next = FindNextCountryToUnlock();
  const auto last = FindLastUnlockedCountry();
  if (!next || !last) return false;
  const auto town = FindFirstLockedLocationInCountry(last->CountryId);
  // The country is due once no locked town is left in the last one, or when it costs less than the
  // first locked town. With a town at 500, a country at 400 is due, and one at 500 is not.
  return !town || town->UnlockCost() > next->UnlockCost();
}

Engine::Ptr<LocationGameSettings> CountryQueries::FindFirstLockedLocationInCountry(
    std::string_view countryId) {
  const auto country = FindCountrySetting(countryId);
  if (!country || !PlayedGame::State()) return {};
  for (const std::string& id : country->Locations) {
    const auto location = PlayedGame::State()->FindLocationState(id);
    // A location without a record counts as locked. The setting is answered and not the record,
    // because there may be none and the cost is read from the setting.
    if (!location || !location->IsUnlocked) return GameSettingsManager::FindLocation(id);
  }
  return {};
}

void CountryQueries::ForEachOpenTown(
    std::string_view countryId, const std::function<void(const Engine::Ptr<GrowLocationState>&)>& visit) {
  ForEachSavedLocation(countryId, [&](const auto& location) {
    if (location->IsUnlocked) visit(location);
  });
}

Locations CountryQueries::FindUnlockedLocationsInCountry(std::string_view countryId) {
  Locations locations;
  ForEachOpenTown(countryId, [&](const auto& town) { locations.push_back(town); });
  return locations;
}

Locations CountryQueries::FindUnlockedLocationsInCountryOrderedByProfitPerSecond(std::string_view countryId) {
  Locations locations = FindUnlockedLocationsInCountry(countryId);
  // Highest profit first. The sort is stable, so locations with equal profits stay in the
  // country's order.
  std::ranges::stable_sort(locations, std::greater(), ProfitOf);
  return locations;
}

bool CountryQueries::IsAnyLocationInCountryWithAdBoost(std::string_view countryId) {
  const auto country = FindCountrySetting(countryId);
  // Goes through the setting's list, so locations that are locked or have no record are asked as
  // well.
  return country && std::ranges::any_of(country->Locations, [](const std::string& id) {
           return GlobalAdBoostManager::LocationBoostTimeRemaining(id) > 0;
         });
}

Locations CountryQueries::FindLocationsWithWaitingCash(std::string_view countryId) {
  Locations locations = FindUnlockedLocationsInCountry(countryId);
  std::erase_if(locations, [](const auto& location) {
    // The negated comparison also drops an amount that is no number. The state needs no check
    // here: without a game the list is empty and this never runs.
    return !(location->UncollectedCash > 0) || location->LocationId == PlayedGame::State()->CurrentLocationId;
  });
  return locations;
}

double CountryQueries::CalculateCashToCollect(std::string_view countryId) {
  double cash = 0;
  // Leaves out the current location, unlike CalculateUncollectedCashInCountry.
  for (const auto& town : FindLocationsWithWaitingCash(countryId)) cash += town->UncollectedCash;
  return cash;
}

double CountryQueries::CalculateUncollectedCashInCountry(std::string_view countryId) {
  double cash = 0;
  // Counts the current location too, so this can be more than what CalculateCashToCollect finds.
  ForEachOpenTown(countryId, [&](const auto& town) { cash += town->UncollectedCash; });
  return cash;
}

bool CountryQueries::HasEnoughUncollectedCash(std::string_view countryId) {
  const double cash = CalculateCashToCollect(countryId);
  // The waiting cash must match what the country makes in MapCollectTimeAway: at 10 a second and a
  // time of 60, that is 600. The first test matters when the country makes nothing, as 0 >= 0
  // would otherwise pass.
  return cash > 0 && cash >= CalculateCountryGenerationPerSecond(countryId) *
                                 GameSettingsManager::Defaults().MapCollectTimeAway;
}

double CountryQueries::CalculateCountryGenerationPerSecond(std::string_view countryId) {
  double profit = 0;
  // Takes every location with a record, including the current one and those still locked.
  for (const auto& location : SavedLocationsOf(countryId)) profit += ProfitOf(location);
  return profit;
}

std::optional<CountryMinAndMaxProfitCalculationResult> CountryQueries::CalculateMinAndMaxProfitInCountry(
    std::string_view countryId) {
  // Two kinds of nothing: a country without a record gives no result, and one whose locations have
  // no records gives a default result.
  if (!FindCountryState(countryId)) return {};
  const Locations locations = SavedLocationsOf(countryId);
  if (locations.empty()) return CountryMinAndMaxProfitCalculationResult();
  // Both searches answer the first of equals, so with a single location, or with equal profits
  // throughout, weakest and strongest are the same one. The references stay valid because the list
  // lives until the return.
  const auto& weakest = *std::ranges::min_element(locations, {}, ProfitOf);
  const auto& strongest = *std::ranges::max_element(locations, {}, ProfitOf);
  return CountryMinAndMaxProfitCalculationResult{ProfitOf(weakest), weakest->LocationId, ProfitOf(strongest),
                                                 strongest->LocationId};
}

std::pair<double, std::string> CountryQueries::GetUnlockCountryCost(std::string_view countryId) {
  const auto country = FindCountrySetting(countryId);
  // An unknown country gives a cost of 0 and an empty currency. A caller who must tell it from a
  // free one has to look for the setting first.
  if (!country) return {};
  return {country->UnlockCost(), country->UnlockCostCountryCurrency};
}

}  // namespace Tovra
