/*
 * Answers questions about countries, locations and tables by walking the saved game's maps anew on
 * each call. RecordsWhere lists the records that pass a test, and CheapestWhere finds the one of
 * lowest cost. Both skip null records and return nothing while no game is loaded, so the tests
 * handed to them need neither check. FirstInOrder then picks from a list by the order in the
 * configuration. Costs use NoCost for what cannot be had, which lets a plain minimum ignore it.
 */
#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

using Locations = EconomyQueries::Locations;
using Location = Engine::Ptr<GrowLocationState>;

const Engine::Ptr<GameState>& State() { return PlayedGame::State(); }

Location CurrentLocation() { return State() ? State()->CurrentLocationState() : Location(); }

// The member pointer chooses which map of the saved business to walk, so one loop serves both
// locations and countries. The result keeps the map's order, which callers that take the front
// rely on.
template <class Record, class Test>
auto RecordsWhere(Engine::OrderedMap<std::string, Engine::Ptr<Record>> SavedBusiness::*records, Test holds) {
  std::vector<Engine::Ptr<Record>> found;
  if (!State()) return found;
  for (const auto& [id, record] : (*State()->Business).*records) {
    if (record && holds(*record)) found.push_back(record);
  }
  return found;
}

template <class Test>
Locations LocationsWhere(Test holds) {
  return RecordsWhere(&SavedBusiness::AllGrowLocationsState, holds);
}

template <class Test>
EconomyQueries::Countries CountriesWhere(Test holds) {
  return RecordsWhere(&SavedBusiness::AllCountriesState, holds);
}

bool IsOpen(const GrowLocationState& location) { return location.IsUnlocked; }
bool IsOfMainGame(const GrowLocationState& location) { return !location.IsEventLocation(); }
// The tutorial is told apart by its id alone, so tests that use only IsOpen or IsOfMainGame still
// let it in.
bool IsOpenTown(const GrowLocationState& location) {
  return IsOpen(location) && IsOfMainGame(location) && location.LocationId != TutorialLocationId;
}

// Entries must not be null. Lists that come from RecordsWhere meet this.
int CountAssignedPlots(const Locations& locations) {
  int count = 0;
  for (const auto& location : locations) count += location->AssignedPlotCount();
  return count;
}

// One that the configuration has dropped has no place in the order, and is passed over.
template <class Compare>
std::string FirstInOrder(const Locations& locations, Compare comesBefore) {
  const LocationGameSettings* first = nullptr;
  for (const auto& location : locations) {
    const LocationGameSettings* setting = location->LocationSetting().Get();
    // With std::less the lowest Order wins, with std::greater the highest: orders 3, 1, 2 give 1
    // or 3. Both are strict, so the earlier of two equals stays.
    if (setting && (!first || comesBefore(setting->Order, first->Order))) first = setting;
  }
  return first ? first->LocationId : std::string();
}

// The earlier one of equals. Missing where all have NoCost. It is asked often, so it makes no list.
template <class Test, class Cost>
Location CheapestWhere(Test holds, Cost costOf) {
  Location cheapest;
  if (!State()) return cheapest;
  double lowest = EconomyQueries::NoCost;
  for (const auto& [id, location] : State()->Business->AllGrowLocationsState) {
    if (!location || !holds(*location)) continue;
    // The comparison is strict and starts from NoCost, so a record that costs NoCost is never
    // chosen. Costs of 50, 30 and 30 give the second record.
    if (const double cost = costOf(*location); cost < lowest) {
      cheapest = location;
      lowest = cost;
    }
  }
  return cheapest;
}

double RenovationCost(const GrowLocationState& location) {
  const auto& next = location.NextPrestige();
  // A town with no further prestige gets NoCost, so it drops out of any minimum taken over these
  // costs.
  return next ? next->Cost() : EconomyQueries::NoCost;
}

}  // namespace

Locations EconomyQueries::AllUnlockedNonEventLocations() { return LocationsWhere(IsOpenTown); }

// Differs from IsOpenTown only in leaving out the event test, so an event's unlocked locations are
// listed too.
Locations EconomyQueries::AllUnlockedLocationsWithEvents() {
  return LocationsWhere([](const GrowLocationState& location) {
    return location.IsUnlocked && location.LocationId != TutorialLocationId;
  });
}

int EconomyQueries::LocationUnlockedCount() { return State() ? LocationUnlockedCount(*State()) : 0; }

int EconomyQueries::LocationUnlockedCount(const GameState& game) {
  // Counts in the map of the game that was passed in, without building a list.
  return static_cast<int>(std::ranges::count_if(game.Business->AllGrowLocationsState, [](const auto& entry) {
    return entry.second && IsOpenTown(*entry.second);
  }));
}

Locations EconomyQueries::AllLockedLocationsAtCurrentCountry() {
  return LocationsWhere([](const GrowLocationState& location) {
    // State() needs no check, since the test runs only while a game is loaded. A location without
    // a setting is rejected before its country is compared.
    return !location.IsUnlocked && IsOfMainGame(location) && location.LocationSetting() &&
           location.CountryId() == State()->CurrentCountryId();
  });
}

Locations EconomyQueries::GetLocationsUnlockedByCountry(std::string_view countryId) {
  // The country's id alone decides. Neither events nor the tutorial are filtered out.
  return LocationsWhere([=](const GrowLocationState& location) {
    return location.IsUnlocked && location.CountryId() == countryId;
  });
}

Engine::Ptr<GrowLocationState> EconomyQueries::EmptyTownInCountry(std::string_view countryId) {
  const Locations empty = LocationsWhere([=](const GrowLocationState& location) {
    return IsOpenTown(location) && location.CountryId() == countryId && location.AssignedPlotCount() == 0;
  });
  return empty.empty() ? nullptr : empty.front();
}

EconomyQueries::Countries EconomyQueries::AllUnlockedCountries() {
  return CountriesWhere([](const CountryState& country) { return country.IsUnlocked && !country.IsEvent(); });
}

EconomyQueries::Countries EconomyQueries::AllUnlockedCountriesExceptTutorial() {
  return CountriesWhere([](const CountryState& country) {
    return country.IsUnlocked && !country.IsEvent() &&
           country.CountryId != CountryQueries::TUTORIAL_COUNTRY_ID;
  });
}

EconomyQueries::Countries EconomyQueries::AllActiveCountryStates() {
  Countries countries = AllUnlockedCountriesExceptTutorial();
  // The list holds no event countries up to here, so the joined event's country cannot appear
  // twice.
  if (const auto& event = EventQueries::ActivePlayerEvent()) countries.push_back(event->countryState());
  return countries;
}

EconomyQueries::Countries EconomyQueries::AllUnlockedCountriesWithEvents() {
  const auto& event = EventQueries::ActivePlayerEvent();
  return CountriesWhere([&](const CountryState& country) {
    // The joined event's country passes even while it is locked, and it keeps its place in the map
    // instead of moving to the end. There is no IsEvent test on the second branch, so the unlocked
    // country of another event passes as well.
    return (event && country.CountryId == event->Key) ||
           (country.IsUnlocked && country.CountryId != CountryQueries::TUTORIAL_COUNTRY_ID);
  });
}

EconomyQueries::Plots EconomyQueries::AssignedPlotsNonEventLocations() {
  Plots plots;
  // IsOfMainGame does not look at the lock or at the tutorial, so tables of both are included.
  for (const auto& location : LocationsWhere(IsOfMainGame)) {
    std::ranges::move(location->AssignedPlots(), std::back_inserter(plots));
  }
  return plots;
}

int EconomyQueries::AssignedPlotsNonEventLocationCount() {
  return CountAssignedPlots(LocationsWhere(IsOfMainGame));
}

EconomyQueries::Plots EconomyQueries::AssignedPlotsInCurrentEvent() {
  const Location location = CurrentLocation();
  return location ? location->AssignedPlots() : Plots();
}

int EconomyQueries::AssignedPlotCountNonEventLocations() {
  return CountAssignedPlots(LocationsWhere(IsOpen));
}

int EconomyQueries::LocationAssignedPlotCount(GrowLocationState& location) {
  return location.AssignedPlotCount();
}

// Compares the tables' own Index and not their position in the list: planted tables 1, 4 and 2
// give 4. A result of 0 also stands for no location and for nothing planted.
int EconomyQueries::HighestAssignedPlotIndex() {
  int highest = 0;
  const Location location = CurrentLocation();
  if (!location) return highest;
  for (const auto& plot : location->Plots)
    if (plot && plot->IsAssigned()) highest = std::max(highest, plot->Index);
  return highest;
}

std::string EconomyQueries::HomeTown() {
  if (!State()) return {};
  // Outside an event the current id is returned as it is, without the open town test, so it can be
  // the tutorial.
  if (!EventQueries::IsCurrentLocationEvent()) return State()->CurrentLocationId;
  const auto& previous = State()->FindLocationState(State()->Business->PreviousLocationId);
  // The remembered town counts only if it still is an open town. Otherwise the highest unlocked
  // one takes its place.
  return previous && IsOpenTown(*previous) ? previous->LocationId : HighestUnlockedLocation();
}

std::string EconomyQueries::HighestUnlockedLocation() {
  // The negated order turns the search for the cheapest into one for the highest: orders 1, 2 and
  // 5 become -1, -2 and -5, and -5 is the lowest. A town without a setting gets NoCost and is
  // passed over.
  const Location highest = CheapestWhere(IsOpenTown, [](const GrowLocationState& town) {
    const auto& setting = town.LocationSetting();
    return setting ? -1.0 * setting->Order : NoCost;
  });
  return highest ? highest->LocationId : std::string();
}

std::string EconomyQueries::HighestUnlockedLocationWithActiveAdBoost(int minimumSeconds) {
  Locations locations = AllUnlockedNonEventLocations();
  if (locations.empty()) return {};
  // Must be taken before the list is thinned out, which may remove the front or leave nothing.
  const std::string fallback = locations.front()->LocationId;
  std::erase_if(locations, [&](const Location& location) {
    // A boost with exactly the minimum left is dropped too: for a minimum of 60, 60 goes and 61
    // stays.
    return GlobalAdBoostManager::LocationBoostTimeRemaining(location->LocationId) <= minimumSeconds;
  });
  const std::string highest = FirstInOrder(locations, std::greater());
  return highest.empty() ? fallback : highest;
}

std::string EconomyQueries::HighestLockedLocationAtCurrentCountry() {
  const std::string next = FirstInOrder(AllLockedLocationsAtCurrentCountry(), std::less());
  // The fallback is an unlocked town, so the returned id does not prove that its location is
  // locked.
  return next.empty() ? HighestUnlockedLocation() : next;
}

std::string EconomyQueries::HighestEarningLocationInCountry(std::string_view countryId) {
  const auto country = GameSettingsManager::FindCountry(countryId);
  if (!country || country->Locations.empty()) return {};
  const auto rates = GameStateQuery::Instance();
  // Searching from the end finds the last earner first: if only the first two of three locations
  // earn, the second is returned. Without a rates instance no location passes, and the first one
  // is the answer.
  const auto earning =
      std::find_if(country->Locations.rbegin(), country->Locations.rend(),
                   [&](const auto& id) { return rates && rates->LocationBaseProfitPerSecond(id) > 0; });
  return earning == country->Locations.rend() ? country->Locations.front() : *earning;
}

std::string EconomyQueries::LocationWithCheapestMilestone() {
  const Location cheapest = CheapestWhere(
      IsOpenTown, [](const GrowLocationState& location) { return location.CostForCheapestMilestone(); });
  // The fallback id is also given while no game is loaded.
  return cheapest ? cheapest->LocationId : std::string(FirstLocationId);
}

double EconomyQueries::NextLocationUnlockCostByCountry(std::string_view countryId) {
  const auto country = State() ? State()->FindCountryState(countryId) : Engine::Ptr<CountryState>();
  // A country can only be found in a loaded game, so State() needs no further check below. A
  // locked country has no price for its locations.
  if (!country || !country->IsUnlocked) return NoCost;
  double lowest = NoCost;
  for (const auto& setting : GameSettingsManager::Settings().LocationSettings) {
    if (setting->CountryId != countryId) continue;
    // The settings lead the walk, but a location without a saved record is passed over, so its
    // price does not count.
    const Location location = State()->FindLocationState(setting->LocationId);
    if (location && !location->IsUnlocked) lowest = std::min(lowest, setting->UnlockCost());
  }
  return lowest;
}

// NoCost comes back when no open town of the country has a further prestige.
double EconomyQueries::NextPrestigeCostByCountry(std::string_view countryId) {
  double lowest = NoCost;
  for (const auto& location : AllUnlockedNonEventLocations()) {
    if (location->CountryId() == countryId) lowest = std::min(lowest, RenovationCost(*location));
  }
  return lowest;
}

Location EconomyQueries::CheapestNextAffordableRenovation() { return PlaceOffers::TownToRenovate(); }

Location EconomyQueries::CheapestNextAffordableLocationUnlock() {
  const auto town = PlaceOffers::TownToBuy();
  return town ? State()->FindOrCreateLocationState(town->LocationId) : Location();
}

bool EconomyQueries::GrowRoomUpgradesReady() {
  const Location location = CurrentLocation();
  if (!location || location->Plots.empty()) return false;
  const double cash = location->countryState()->Cash();
  // By index: a price may create records.
  for (std::size_t position = 0; position < location->Plots.size(); position++) {
    // The pointer is copied, not referenced, because a call below that adds to Plots could move
    // its elements.
    const Engine::Ptr<PlotState> plot = location->Plots[position];
    if (!plot || plot->Index < 1 || !plot->plotSetting()) continue;
    if (FloorPurchases::CanPlant(*plot)) return true;
    // Cash equal to the price is enough. The first table that passes ends the search, and the room
    // is asked about only after every table has failed.
    if (plot->IsAssigned() && cash >= plot->GetNextMilestoneUpgradePrice()) return true;
  }
  return RoomExpansion::IsOnOffer(*location);
}

}  // namespace Tovra
