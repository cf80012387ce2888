/*
 * Answers what a purchase of a country, a town or a renovation would meet right now, and changes
 * nothing itself. The checks by id rule out errors and gates first and compare the price with the
 * purse last. For countries and towns, CanGather then gives a mere lack of cash a second look
 * against the cash at hand, while renovations are judged by the purse alone. The two searches for
 * a town put such a check to one open country after another through FirstInCountries and stop at
 * the first answer.
 */
#include "game/Economy/Purchases/PlaceOffers.h"

#include <ranges>
#include <utility>

#include "game/Core/PlayedGame.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/PowerStation/PowerStationQueries.h"

namespace Tovra {
namespace {

using Renovation = EPrestigeGrowLocationResult;

// The price comes last, so a town behind a power station gate reports the gate even when the cash
// is missing too. A missing country is an error, since there is no purse to compare with.
Renovation OutlookOf(const GrowLocationState& location) {
  const auto& renovation = location.NextPrestige();
  if (!renovation) return Renovation::MAX_LEVEL;
  const auto country = location.countryState();
  if (!country) return Renovation::ERROR;
  // The tutorial location skips the gate altogether, and only its price can hold it back.
  if (location.LocationId != TutorialLocationId &&
      PowerStationQueries::IsRenovationBlockedByPowerStation(country->CountryId, location.LocationId,
                                                             std::to_string(renovation->Number))) {
    return Renovation::BLOCKED_BY_POWER_STATION;
  }
  return renovation->Cost() <= country->Cash() ? Renovation::SUCCESS : Renovation::NOT_ENOUGH_CASH;
}

// By the answer of a purchase from the purse alone.
template <class Answer>
bool CanGather(Answer answer, std::string_view payerId, double price) {
  // Only a lack of cash can be overturned; errors and gates stay a no however much could be
  // gathered. With a price of 500, 300 in the purse and 600 at hand, the answer turns from
  // NOT_ENOUGH_CASH to true.
  if (answer != Answer::NOT_ENOUGH_CASH) return answer == Answer::SUCCESS;
  const auto payer = PlayedGame::State()->FindCountryState(payerId);
  return payer && CashAtHand::In(*payer) >= price;
}

// Where nothing grows, there is nothing to multiply.
bool IsWorthRenovating(const GrowLocationState& town) {
  return town.IsUnlocked && PlaceOffers::CanRenovate(town) && town.AssignedPlotCount() > 0;
}

Engine::Ptr<GrowLocationState> HighestEarnerToRenovate(const CountrySetting& country) {
  const auto rates = GameStateQuery::Instance();
  Engine::Ptr<GrowLocationState> best;
  double most = 0;
  for (const std::string& id : country.Locations) {
    const auto& town = PlayedGame::State()->FindLocationState(id);
    if (!town || !IsWorthRenovating(*town)) continue;
    const double profit = rates ? rates->LocationProfitPerSecond(*town) : 0;
    // The first candidate is taken even at a profit of 0, and a tie keeps the earlier town: of 0,
    // 40 and 40 the second wins. Without rates all count as 0, so the first town worth renovating
    // is the answer.
    if (best && profit <= most) continue;
    best = town;
    most = profit;
  }
  return best;
}

// The first answer of an open country: the player's own, then the others from the last to the first. It is
// asked often, so it makes no list.
template <class Find>
auto FirstInCountries(Find find) {
  // Takes the type that the search returns, which must start out empty and be testable as a
  // condition.
  decltype(find(std::declval<const CountrySetting&>())) found;
  if (!PlayedGame::State()) return found;
  const auto& here = GameSettingsManager::FindLocation(PlayedGame::State()->CurrentLocationId);
  const bool isInCountry = here && !here->CountryId.empty();
  const auto& own = isInCountry ? GameSettingsManager::FindCountry(here->CountryId) : nullptr;
  // The player's own country is asked without the checks for open countries below. With countries
  // A, B and C and the player in B, the order is B, C, A.
  if (own) found = find(*own);
  for (const auto& country : GameSettingsManager::Settings().Countries | std::views::reverse) {
    // Stands at the head of the loop so that an answer from the player's own country already ends
    // the search.
    if (found) break;
    const auto state = CountryQueries::FindCountryState(country->Id);
    // Leaves out the player's own country, which has had its turn. Where he is in none, own is
    // null and this excludes nobody.
    const bool isOpenElsewhere = country != own && !EventQueries::IsEventId(country->Id) && state &&
                                 state->IsUnlocked && state->IsCountryConfigEnabled();
    if (isOpenElsewhere) found = find(*country);
  }
  return found;
}

}  // namespace

ECountryUnlockResult PlaceOffers::CanUnlockCountry(std::string_view countryId) {
  using enum ECountryUnlockResult;
  const auto& setting = GameSettingsManager::FindCountry(countryId);
  const auto& game = PlayedGame::State();
  if (countryId.empty() || !setting || !game) return ERROR;
  const auto country = game->FindCountryState(countryId);
  // A country that is open already answers ERROR, as there is nothing left to buy; one without a
  // state yet counts as locked.
  if (country && country->IsUnlocked) return ERROR;
  // The price is paid from the purse of another country, named by the setting. If that one has no
  // state, the answer is NOT_ENOUGH_CASH, and IsWithinReach still says no because CanGather finds
  // no payer either.
  const auto payer = game->FindCountryState(setting->UnlockCostCountryCurrency);
  return payer && payer->Cash() >= setting->UnlockCost() ? SUCCESS : NOT_ENOUGH_CASH;
}

bool PlaceOffers::IsWithinReach(const CountrySetting& country) {
  return CanGather(CanUnlockCountry(country.Id), country.UnlockCostCountryCurrency, country.UnlockCost());
}

EUnlockGrowLocationResult PlaceOffers::CanUnlockGrowLocation(std::string_view locationId) {
  using enum EUnlockGrowLocationResult;
  const auto& setting = GameSettingsManager::FindLocation(locationId);
  const auto& game = PlayedGame::State();
  if (locationId.empty() || !setting || !game) return ERROR;
  const auto country = game->FindCountryState(setting->CountryId);
  const auto location = game->FindLocationState(locationId);
  // The country must have a state, since its purse pays, but the location needs none: without one
  // it counts as locked.
  if (!country || (location && location->IsUnlocked)) return ERROR;
  if (PowerStationQueries::IsLocationBlockedByPowerStation(setting->CountryId, locationId))
    return BLOCKED_BY_POWER_STATION;
  return country->Cash() >= setting->UnlockCost() ? SUCCESS : NOT_ENOUGH_CASH;
}

Engine::Ptr<LocationGameSettings> PlaceOffers::TownToBuy() {
  return FirstInCountries([](const CountrySetting& country) {
    // Only the first locked town of a country is considered. If it is gated or too dear, the
    // search moves on to the next country, not to a later town of the same one.
    const auto town = CountryQueries::FindFirstLockedLocationInCountry(country.Id);
    const bool canBeHad =
        town && CanGather(CanUnlockGrowLocation(town->LocationId), country.Id, town->UnlockCost());
    return canBeHad ? town : Engine::Ptr<LocationGameSettings>();
  });
}

Engine::Ptr<GrowLocationState> PlaceOffers::TownToRenovate() {
  if (!PlayedGame::State()) return {};
  // Profits are compared within one country only. The first country with a town worth renovating
  // settles it, even if a later one has a higher earner.
  if (!EventQueries::IsCurrentLocationEvent()) return FirstInCountries(HighestEarnerToRenovate);
  const auto& here = PlayedGame::State()->CurrentLocationState();
  return here && IsWorthRenovating(*here) ? here : nullptr;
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
