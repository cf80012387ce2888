/*
 * Picks the one town that the player should be pointed to. FindLocation walks the country's towns
 * in the order of their profit and stops at the first one that CanRelieve accepts. Only when there
 * is none, and the country needs no battery, does it fall back to the renovation offer.
 */
#include "game/Economy/NextActionQuery.h"

#include <algorithm>

#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/PowerStation/PowerStationQueries.h"

namespace Tovra {
namespace {

// True when the town's production is unbalanced and the room that holds it back can be improved
// with the cash in hand. For a grow room that means planting the next table, and expanding the
// room only once no table is left to unlock.
bool CanRelieve(const GrowLocationState& location) {
  const double cash = location.countryState()->Cash();
  if (!GameStateQuery::Instance()->IsProductionUnbalanced(location.LocationId)) return false;
  switch (location.RoleCausingBottleneck()) {
    case ManagerRoles::Dispensary:
      return cash >= location.Dispensary->GetUpgradeCost();
    case ManagerRoles::StockRoom:
      return cash >= location.ProcessingRoom->GetUpgradeCost();
    case ManagerRoles::GrowRoom: {
      const auto table = location.GrowRoom->FindNextPlotToUnlock();
      return table ? FloorPurchases::CanPlant(*table) : RoomExpansion::IsOnOffer(location);
    }
    default:
      return false;
  }
}

}  // namespace

std::string NextActionQuery::FindLocation(std::string_view countryId) {
  const auto country = CountryQueries::FindCountryState(countryId);
  // The cooldown is tested before the towns are gathered, so a silent marker costs little.
  if (!country || Presentation::Current().Floor().IsActionMarkerInCooldown()) return {};
  const auto locations = CountryQueries::FindUnlockedLocationsInCountryOrderedByProfitPerSecond(countryId);
  const auto first = [&](auto test) {
    const auto found = std::ranges::find_if(locations, [&](const auto& location) { return test(*location); });
    return found == locations.end() ? std::string() : (*found)->LocationId;
  };
  const std::string found = first(CanRelieve);
  // Where there is a power station, the cash has better uses.
  if (!found.empty() || PowerStationQueries::DoesCurrentLocationRequireBattery(countryId)) return found;
  const auto town = PlaceOffers::TownToRenovate();
  // An offer for a town in another country is dropped, as the answer must lie in the country asked
  // about.
  return town && town->CountryId() == countryId ? town->LocationId : std::string();
}

}  // namespace Tovra
