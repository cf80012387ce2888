#include "game/Economy/NextActionQuery.h"

#include <algorithm>

#include "game/Core/Presentation.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Countdowns.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/PowerStation/PowerStationQueries.h"

namespace Tovra {
namespace {

bool CanExpand(const GrowLocationState& location, double cash) {
  const auto& row = location.NextPlotGroupSetting();
  return row && cash >= row->Cost &&
         !PowerStationQueries::IsRoomBlockedByPowerStation(location.CountryId(), location.LocationId,
                                                           row->PlotGroupId) &&
         Countdowns::HasFinished(location.ExpansionTimerKey(), true);
}

bool CanRelieve(const GrowLocationState& location, double cash) {
  if (!GameStateQuery::Instance()->IsProductionUnbalanced(location.LocationId)) return false;
  switch (location.RoleCausingBottleneck()) {
    case ManagerRoles::Dispensary:
      return cash >= location.Dispensary->GetUpgradeCost();
    case ManagerRoles::StockRoom:
      return cash >= location.ProcessingRoom->GetUpgradeCost();
    case ManagerRoles::GrowRoom: {
      const auto table = location.GrowRoom->FindNextPlotToUnlock();
      return table ? NextActionQuery::CanPlant(*table->plotSetting(), cash) : CanExpand(location, cash);
    }
    default:
      return false;
  }
}

bool CanRenovate(const GrowLocationState& location, double cash) {
  return location.NextPrestige() && cash >= location.NextPrestige()->DefaultCost;
}

}  // namespace

bool NextActionQuery::CanPlant(const PlotSetting& table, double cash) {
  if (cash < table.UnlockCost) return false;
  if (table.RequiredStrainKey.empty()) return StrainStateQuery::TotalSeedsAvailable() > 0;
  const auto strain = BaseComponent::gameState()->FindStrainState(table.RequiredStrainKey);
  return strain && strain->Level >= table.RequiredStrainLevel && strain->CurrentSeedsAvailable() > 0;
}

std::string NextActionQuery::FindLocation(std::string_view countryId) {
  const auto country = CountryQueries::FindCountryState(countryId);
  if (!country || Presentation::Current().IsActionMarkerInCooldown()) return {};
  const auto locations = CountryQueries::FindUnlockedLocationsInCountryOrderedByProfitPerSecond(countryId);
  const auto first = [&](auto test) {
    const auto found = std::ranges::find_if(
        locations, [&](const auto& location) { return test(*location, country->Cash()); });
    return found == locations.end() ? std::string() : (*found)->LocationId;
  };
  std::string found = first(CanRelieve);
  // Where there is a power station, the cash has better uses.
  if (found.empty() && !PowerStationQueries::DoesCurrentLocationRequireBattery(countryId))
    found = first(CanRenovate);
  return found;
}

}  // namespace Tovra
