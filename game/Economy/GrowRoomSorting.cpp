/*
 * Sorts tables and strains from weakest to strongest and decides whether to offer auto sort. The
 * sorts share WeakestFirst and differ in their measure: the strain's base rate, or the table's
 * output without a strain. ShouldShowAutoSort compares the best output that GameStateQuery
 * estimates with the present one and keeps its answer for a while.
 */
#include <algorithm>
#include <utility>

#include "game/Core/TrustedClock.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {
namespace {

constexpr std::int64_t AutoSortRefreshSeconds = 30;

// Asks for each strength once. Equals keep their order.
template <class Record, class Strength>
std::vector<Record> WeakestFirst(std::vector<Record> records, Strength strengthOf) {
  std::vector<std::pair<double, Record>> rated;
  for (const Record& record : records) rated.emplace_back(strengthOf(*record), record);
  // Only the strength is compared, so records need no order of their own.
  std::ranges::stable_sort(rated, {}, &std::pair<double, Record>::first);
  std::ranges::transform(rated, records.begin(), &std::pair<double, Record>::second);
  return records;
}

}  // namespace

GrowRoomState::Tables GrowRoomState::SortedPlots() const {
  Tables tables = TablesOfRows();
  std::erase_if(tables, [](const auto& plot) { return !plot->IsAssigned(); });
  return WeakestFirst(std::move(tables), [](const PlotState& plot) {
    const Engine::Ptr<StrainState> strain = plot.strainState();
    // A table whose strain has no record counts as 0 and so comes among the weakest.
    return strain ? strain->BaseProductionPPS() : 0;
  });
}

bool GrowRoomState::ShouldShowAutoSort(bool forceRefresh) {
  // The kept answer still holds at exactly 30 seconds. The two early returns below store neither
  // answer nor time, so they are tested again on the next call.
  if (_showsAutoSort && !forceRefresh &&
      TrustedClock::TimeSince(TimeLastAutoSortImbalanceCheck) <= AutoSortRefreshSeconds)
    return *_showsAutoSort;
  if (locationState()->RoleCausingBottleneck() != ManagerRoles::GrowRoom) return false;
  if (HighestPlotPlanted() < defaultSettings().ReplantTutorialUnlockRow) return false;

  const double current = ProductionPerSecond();
  // A room that makes nothing gets ratio 0 instead of a division by zero. With 120 possible and
  // 100 made, the ratio is 1.2.
  const double ratio =
      current > 0 ? GameStateQuery::Instance()->GetOptimizedGrowRoomOutput(forceRefresh) / current : 0;
  TimeLastAutoSortImbalanceCheck = TrustedClock::Time();
  return _showsAutoSort.emplace(ratio >= defaultSettings().AutoSortRatio);
}

GrowRoomState::Tables GrowRoomState::PlantedTables(Required required) const {
  Tables tables = gameState() ? locationState()->AssignedPlots() : Tables();
  if (required == Required::Either) return tables;
  std::erase_if(tables, [=](const auto& plot) {
    const auto& setting = plot->plotSetting();
    // Erases tables whose need differs from the one asked for: Yes keeps those with a required
    // strain, No the rest. A table without a setting counts as needing none.
    return (setting && !setting->RequiredStrainKey.empty()) != (required == Required::Yes);
  });
  return tables;
}

// A strain planted on three tables comes three times. Strains without a record are left out, so
// this list can be shorter than that of the tables.
GrowRoomState::Strains GrowRoomState::SortStrains(Required required) const {
  Strains strains;
  for (const auto& plot : PlantedTables(required)) {
    if (auto strain = gameState()->FindStrainState(plot->StrainKey, LocationId))
      strains.push_back(std::move(strain));
  }
  return WeakestFirst(std::move(strains),
                      [](const StrainState& strain) { return strain.BaseProductionPPS(); });
}

GrowRoomState::Tables GrowRoomState::SortTables(Required required) const {
  return WeakestFirst(PlantedTables(required), [this](const PlotState& plot) {
    // Without a GameStateQuery all tables rate 0 and keep their order.
    return GameStateQuery::Instance() ? GameStateQuery::Instance()->GetPlotOutputWithoutStrain(
                                            *locationState(), plot.Index, plot.Level)
                                      : 0;
  });
}

}  // namespace Tovra
