/*
 * Answers what a table makes, as it stands or at another level or with another strain. Each answer
 * gathers factors of the strain, the row's manager and the location and hands them to Produce.
 * Full stats first look for a figure kept by the rate engine, while base stats leave out the
 * manager and use the location's base factors. The overloads that take a plot key turn it into an
 * index and give empty stats for an unknown key.
 */
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/ReportOnce.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {

using namespace TableFormula;

namespace {

// A copy of the table as it would be at that level.
PlotState AtLevel(PlotState plot, int level) {
  if (level <= 0) return plot;
  // Levels can only be added here, so a lower level starts again from the defaults. The difference
  // below is taken after that reset: from level 30 to 40 it adds 10, but from 30 to 10 it adds
  // what the default level lacks.
  if (level < plot.Level) plot.LoadDefaults();
  plot.AddLevelsUnmarked(level - plot.Level);
  return plot;
}

std::optional<int> IndexOf(std::string_view plotKey) {
  const auto& setting = GameSettingsManager::FindPlot(plotKey);
  return setting ? std::optional(setting->Index) : std::nullopt;
}

LocationFactors BeltOf(const PlotState& plot) { return LocationFactors::BaseOf(*plot.locationState()); }

}  // namespace

// A level of 0 or less means the table's own level, and an empty strain key its own strain. An
// unassigned table gives empty stats.
PlotProductionInfo GameStateQuery::GetPlotProductionStats(GrowLocationState& location, int index, int level,
                                                          std::string_view strainKey) {
  const PlotState& own = *location.FindOrCreatePlot(index);
  if (!own.IsAssigned()) return {};
  if (strainKey.empty()) strainKey = own.StrainKey;
  // The kept figure describes the table as it really is, so it can answer only when neither level
  // nor strain differs. The empty key must be filled in before this test.
  if ((level <= 0 || level == own.Level) && strainKey == own.StrainKey) {
    if (const PlotProductionInfo* kept = _rates->FindTable(location.LocationId, index)) return *kept;
  }
  const PlotSetting* setting = own.plotSetting().Get();
  const PlotGroupState* row = RowOf(location, setting);
  const auto manager = row ? row->Manager() : nullptr;
  // A manager counts only while his boost runs; otherwise default row factors apply.
  return Produce(AtLevel(own, level), setting, StrainFactors::Of(strainKey, location.LocationId),
                 manager && manager->IsBoostActive() ? RowFactors::Of(*manager) : RowFactors(),
                 LocationFactors::Of(location));
}

PlotProductionInfo GameStateQuery::GetPlotProductionStats(GrowLocationState& location,
                                                          std::string_view plotKey) {
  const std::optional<int> index = IndexOf(plotKey);
  return index ? GetPlotProductionStats(location, *index) : PlotProductionInfo();
}

// The location is looked up only when no figure is kept for this table.
PlotProductionInfo GameStateQuery::GetPlotProductionStats(const PlotState& plot) {
  const PlotProductionInfo* kept = _rates->FindTable(plot.LocationId, plot.Index);
  return kept ? *kept : GetPlotProductionStats(*plot.locationState(), plot.Index);
}

double GameStateQuery::PlotProfitPerSecond(GrowLocationState& location, std::string_view plotKey) {
  return GetPlotProductionStats(location, plotKey).ProfitPerSecond();
}

// Kept figures are not used here, because they include the boosts that this answer leaves out.
PlotProductionInfo GameStateQuery::GetPlotBaseProductionStats(GrowLocationState& location, int index,
                                                              int level, std::string_view strainKey) {
  const PlotState& own = *location.FindOrCreatePlot(index);
  if (!own.IsAssigned()) return {};
  if (strainKey.empty()) strainKey = own.StrainKey;
  const StrainFactors strain = StrainFactors::Of(strainKey, location.LocationId);
  // A strain needs both a state and a duration to produce. If either is missing, the report below
  // names the table and strain, and the stats stay empty.
  if (strain.HasState && strain.Duration) {
    const auto produce = [&](const PlotState& plot) {
      return Produce(plot, own.plotSetting().Get(), strain, {}, LocationFactors::BaseOf(location));
    };
    // The HUD asks this for every table, and a copy may need memory for its keys.
    return level > 0 ? produce(AtLevel(own, level)) : produce(own);
  }
  const std::string planting = "Plot: " + own.PlotKey + " assigned strain: " + std::string(strainKey);
  if (!strain.HasState) ReportOnce(planting + ", State Not Found?");
  if (!strain.Duration) ReportOnce(planting + ", Setting Not Found?");
  return {};
}

PlotProductionInfo GameStateQuery::GetPlotBaseProductionStats(GrowLocationState& location,
                                                              std::string_view plotKey) {
  const std::optional<int> index = IndexOf(plotKey);
  return index ? GetPlotBaseProductionStats(location, *index) : PlotProductionInfo();
}

double GameStateQuery::PlotBaseProfitPerSecond(GrowLocationState& location, std::string_view plotKey) {
  return GetPlotBaseProductionStats(location, plotKey).ProfitPerSecond();
}

// Default strain factors with a duration of 1 make tables comparable whatever is planted on them.
// Unlike the stats above, this does not ask whether the table is assigned.
double GameStateQuery::GetPlotOutputWithoutStrain(GrowLocationState& location, int index, int level) {
  const PlotState plot = AtLevel(*location.FindOrCreatePlot(index), level);
  return Produce(plot, plot.plotSetting().Get(), {.Duration = 1}, {}, LocationFactors::BaseOf(location))
      .ProfitPerSecond();
}

// Takes the table itself into account, whereas the next two give the location's base figures
// alone.
float GameStateQuery::GetPlotConveyorSpeed(const PlotState& plot) const {
  return BeltOf(plot).ConveyorSpeed(plot);
}

float GameStateQuery::GetBasePlotConveyorSpeed(const PlotState& plot) const { return BeltOf(plot).BeltSpeed; }

float GameStateQuery::GetPowerStationConveyorSpeedBoost(const PlotState& plot) const {
  return BeltOf(plot).BeltBoost;
}

}  // namespace Tovra
