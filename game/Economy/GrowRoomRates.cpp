/*
 * Derives what each table of a location makes and the sum for its grow room. Derive looks up
 * records and settings again only after one of the Forget calls, then works out the factors, the
 * tables and the sum in that order, since each step reads the one before. FindTable and
 * ProductionPerSecond read the stored results.
 */
#include "game/Economy/GrowRoomRates.h"

#include <algorithm>

#include "game/Economy/ConcentrateIncome.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {

using namespace TableFormula;

const PlotProductionInfo* GrowRoomRates::FindTable(int index) const {
  const auto table = std::ranges::find(_tables, index, [](const Table& each) { return each.State->Index; });
  // This points into _tables, so it must not be held across a Derive, which may rebuild them.
  return table == _tables.end() ? nullptr : &table->Production;
}

void GrowRoomRates::Derive(GrowLocationState& location, CardFactors& cards) {
  // Forgetting the settings also renews the occupants, because their entries are stored in the
  // tables and rows being rebuilt.
  if (!_hasSettings || !_hasOccupants) LookUpOccupants(location, cards);

  const LocationFactors shared = LocationFactors::Of(location);
  for (Row& row : _rows) {
    row.Factors = row.Card ? row.Card->Get([&] { return RowFactors::Of(*row.Manager); }) : RowFactors();
  }
  static constexpr RowFactors Unmanaged;
  for (Table& table : _tables) {
    const PlotState& plot = *table.State;
    const auto derive = [&] { return StrainFactors::Of(plot.StrainKey, location.LocationId); };
    const RowFactors& row = table.Row == NoRow ? Unmanaged : _rows[table.Row].Factors;
    table.Production = table.Strain ? Produce(plot, table.Setting, table.Strain->Get(derive), row, shared)
                                    : PlotProductionInfo();
  }

  // The sum is cleared before the early return, so a room that is not automated makes 0 while its
  // tables still have their own figures.
  _productionPerSecond = 0;
  if (!location.GrowRoom->IsAutomated()) return;
  for (const Row& row : _rows) {
    double production = 0;
    // Concentrate income is worked out from a row's total, so each row is summed before it joins
    // the room.
    for (const int position : TablesOf(row)) production += _tables[position].Production.ProfitPerSecond();
    _productionPerSecond +=
        _makesConcentrates ? ConcentrateIncome::OfRow(location, *row.State, production) : production;
  }
  _productionPerSecond = SoundRate(_productionPerSecond);
}

void GrowRoomRates::LookUpOccupants(GrowLocationState& location, CardFactors& cards) {
  // New or lost records show up here even if nobody forgot the settings.
  if (!_hasSettings || !Mirrors(location)) LookUpSettings(location);
  _hasOccupants = true;
  for (Row& row : _rows) {
    row.Manager = location.FindManager(row.State->ManagerId, ManagerRoles::GrowRoom);
    const bool isBoosted = row.Manager && row.Manager->IsBoostActive();
    row.Card = isBoosted ? cards.Managers.Find(row.Manager->ManagerKey, row.Card) : nullptr;
  }
  for (Table& table : _tables) table.Strain = cards.Strains.Find(table.State->StrainKey, table.Strain);
}

// Compares which records there are and their order, not what is in them. A changed setting
// therefore goes unnoticed and needs ForgetSettings.
bool GrowRoomRates::Mirrors(GrowLocationState& location) const {
  const auto& rows = location.GrowRoom->AllPlotGroups();
  return std::ranges::equal(_tables, location.Plots, {}, &Table::State) &&
         std::equal(_rows.begin(), _rows.end(), rows.begin(), rows.end(),
                    [](const Row& row, const auto& saved) { return row.State == saved.second; });
}

void GrowRoomRates::LookUpSettings(GrowLocationState& location) {
  _hasSettings = true;
  _makesConcentrates = ConcentrateIncome::AppliesAt(location);
  _tables.clear();
  _rows.clear();
  _order.clear();

  // The rows must be complete before the tables, which store their row as a position in _rows. A
  // table without a matching row keeps NoRow.
  for (const auto& [id, row] : location.GrowRoom->AllPlotGroups()) _rows.push_back({row});
  for (const auto& plot : location.Plots) {
    Table& table = _tables.emplace_back(plot, GameSettingsManager::FindPlot(plot->PlotKey).Get());
    const auto row = std::ranges::find(_rows, RowOf(location, table.Setting),
                                       [](const Row& each) { return each.State.Get(); });
    if (row != _rows.end()) table.Row = static_cast<int>(row - _rows.begin());
  }

  const auto indexAt = [this](int position) { return _tables[position].State->Index; };
  for (Row& row : _rows) {
    // Rows of 2 and 3 tables get First 0, Count 2 and First 2, Count 3. A row without a setting
    // gets Count 0.
    row.First = static_cast<int>(_order.size());
    const auto& setting = GameSettingsManager::FindPlotGroup(row.State->PlotGroupId);
    for (int position = 0; setting && position < std::ssize(_tables); position++) {
      // If two records share an index, only the one that FindPlot returns is counted, so the sum
      // does not take both.
      const bool counts = setting->Holds(indexAt(position)) &&
                          location.FindPlot(indexAt(position)) == _tables[position].State;
      if (counts) _order.push_back(position);
    }
    row.Count = static_cast<int>(_order.size()) - row.First;
    // Sorts only the part just added; earlier rows keep their places.
    std::ranges::sort(_order.begin() + row.First, _order.end(), {}, indexAt);
  }
}

}  // namespace Tovra
