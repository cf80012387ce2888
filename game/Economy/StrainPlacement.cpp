/*
 * Answers where a strain is planted, how often, and what it yields there. Helpers first gather the
 * assigned tables of a location, or those of the main game or the current card event, and may
 * narrow them to a country. Then they count the tables with the strain's key or add up their
 * production. The counts for the current place and the main game skip these lists and walk the
 * locations' tables directly.
 */
#include <algorithm>

#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/TableFormula.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

using Plots = EconomyQueries::Plots;

Plots PlantedWhereSeedsCount() {
  return EventQueries::CurrentKind().IsCardBased ? EconomyQueries::AssignedPlotsInCurrentEvent()
                                                 : EconomyQueries::AssignedPlotsNonEventLocations();
}

Plots PlantedAt(std::string_view locationId) {
  const auto& game = BaseNonComponent::gameState();
  if (!game) return {};
  const auto& location = game->FindLocationState(locationId);
  return location ? location->AssignedPlots() : Plots();
}

// The list is taken by value, so the caller's own stays whole. Each table in it must have a
// location.
Plots InCountry(Plots plots, std::string_view countryId) {
  std::erase_if(plots, [=](const auto& plot) { return plot->locationState()->CountryId() != countryId; });
  return plots;
}

int CountOf(std::string_view strainKey, const Plots& plots) {
  return static_cast<int>(
      std::ranges::count_if(plots, [=](const auto& plot) { return plot->StrainKey == strainKey; }));
}

// The floor asks with every sale, so it makes no list.
int CountAt(std::string_view strainKey, const GrowLocationState& location) {
  // An empty table has an empty key, too, and would otherwise be counted as planted with this
  // strain.
  if (strainKey.empty()) return 0;
  return static_cast<int>(std::ranges::count_if(
      location.Plots, [=](const auto& plot) { return plot && plot->StrainKey == strainKey; }));
}

double ProductionOf(std::string_view strainKey, const Plots& plots) {
  double sum = 0;
  if (!GameStateQuery::Instance()) return sum;
  for (const auto& plot : plots) {
    if (plot->StrainKey != strainKey) continue;
    const double buds = GameStateQuery::Instance()->GetPlotProductionStats(*plot).ProfitPerSecond();
    GrowLocationState& location = *plot->locationState();
    // Without a row the buds count as they are; with one, they are turned into the row's
    // concentrate income.
    const PlotGroupState* row = ConcentrateIncome::AppliesAt(location)
                                    ? TableFormula::RowOf(location, plot->plotSetting().Get())
                                    : nullptr;
    sum += row ? ConcentrateIncome::OfRow(location, *row, buds) : buds;
  }
  return sum;
}

}  // namespace

int StrainState::CurrentPlacementCount() const {
  const auto& game = gameState();
  // Outside a card event a strain's seeds are shared by all main locations, so the count spans
  // them; in one, only the current location matters.
  if (!game || !EventQueries::CurrentKind().IsCardBased) return PlacementCountInMainGame();
  return CountAt(Key, *game->CurrentLocationState());
}

int StrainState::PlacementCountInMainGame() const {
  const auto& game = gameState();
  int count = 0;
  if (!game) return count;
  for (const auto& [id, location] : game->Business->AllGrowLocationsState) {
    // Event locations lie in the same map and must be left out here.
    if (location && !location->IsEventLocation()) count += CountAt(Key, *location);
  }
  return count;
}

int StrainState::CurrentPlacementCountByCountry(std::string_view countryId) const {
  return CountOf(Key, InCountry(PlantedWhereSeedsCount(), countryId));
}

int StrainState::CurrentPlacementCountByLocation(std::string_view locationId) const {
  return CountOf(Key, PlantedAt(locationId));
}

double StrainState::CurrentProductionByCountry(std::string_view countryId) const {
  // Unlike the count by country, this stays with the main game even during a card event.
  return ProductionOf(Key, InCountry(EconomyQueries::AssignedPlotsNonEventLocations(), countryId));
}

double StrainState::CurrentProductionByLocation(std::string_view locationId) const {
  return ProductionOf(Key, PlantedAt(locationId));
}

}  // namespace Tovra
