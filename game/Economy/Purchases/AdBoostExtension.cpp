/*
 * Lengthens the profit boost of an event or of a country's unlocked locations. IsPossible and
 * Extend start from the same list of locations still under their limit, so both agree on whether
 * anything can be done. GemPrice stands apart and only works out a price.
 */
#include "game/Economy/Purchases/AdBoostExtension.h"

#include <algorithm>
#include <cmath>

#include "game/Economy/CountryQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra::AdBoostExtension {
namespace {

std::vector<std::string> LocationsWithRoom(std::string_view countryId) {
  std::vector<std::string> ids;
  if (EventQueries::IsEventId(countryId)) {
    ids.emplace_back(countryId);
  } else {
    for (const auto& location : CountryQueries::FindUnlockedLocationsInCountry(countryId))
      ids.push_back(location->LocationId);
    // They share one timer.
    if (GlobalAdBoostManager::IsIn2xAdTestGroup() && !ids.empty()) ids.resize(1);
  }
  // This comes after the cut to one location, so with a shared timer the first location alone
  // decides.
  std::erase_if(ids,
                [](const std::string& id) { return !GameStateQuery::Instance()->IsUnderAdViewLimit(id); });
  return ids;
}

}  // namespace

bool IsPossible(std::string_view countryId) { return !LocationsWithRoom(countryId).empty(); }

bool Extend(std::string_view countryId) {
  const std::vector<std::string> locations = LocationsWithRoom(countryId);
  if (locations.empty()) return false;
  // A location at its limit is left out without keeping the others from being extended.
  for (const std::string& id : locations)
    GlobalAdBoostManager::ExtendLocationBoost(id, GlobalAdBoostManager::GetTimeToExtendPerAdView(id));
  // Counts once for each call, however many locations were extended.
  if (!EventQueries::IsEventId(countryId))
    BaseNonComponent::gameState()->FindOrCreateCountryState(countryId)->TotalCountryBoostCount++;
  return true;
}

int GemPrice(std::string_view countryId) {
  const DefaultSettings& defaults = BaseNonComponent::defaultSettings();
  const auto& event = EventQueries::FindEventState(countryId);
  const float usual = event ? event->UsualAdBoostMultiplier() : defaults.AdViewMultiplierBoost(true);
  const float bought = event ? event->AdBoostMultiplier() : defaults.AdViewMultiplierBoost(false);
  // Compares what the boosts add beyond the plain income: with 2 as usual and 3 as bought, (3 - 1)
  // / (2 - 1) doubles the price. A usual boost of 1 or less would make the divisor zero or
  // negative, so the price then stays as it is.
  const float worth = usual > 1 ? std::max(1.0f, (bought - 1) / (usual - 1)) : 1;
  return static_cast<int>(std::lround(static_cast<float>(defaults.GemCostProfitBoost(countryId)) * worth));
}

}  // namespace Tovra::AdBoostExtension
