#pragma once

#include <span>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Economy/CardFactors.h"

namespace Tovra {

// The tables and rows of one location in dense arrays, with their settings looked up once.
class GrowRoomRates {
 public:
  // Each of these answers as of the last Derive. Null for a table that had no record then.
  const PlotProductionInfo* FindTable(int index) const;
  double ProductionPerSecond() const { return _productionPerSecond; }

  // One pass, which allocates only when a table or row has come.
  void Derive(GrowLocationState& location, CardFactors& cards);
  // Which tables and rows there are, what is planted on them, who manages them and whose boost runs.
  void ForgetOccupants() { _hasOccupants = false; }
  void ForgetSettings() { _hasSettings = false; }

 private:
  static constexpr int NoRow = -1;

  struct Table {
    Engine::Ptr<PlotState> State;
    const PlotSetting* Setting = nullptr;
    int Row = NoRow;
    // Null while nothing is planted.
    CardTable<TableFormula::StrainFactors>::Entry* Strain = nullptr;
    PlotProductionInfo Production;
  };
  struct Row {
    Engine::Ptr<PlotGroupState> State;
    Engine::Ptr<ManagerLocationState> Manager;
    // Null while no boost of his runs.
    CardTable<TableFormula::RowFactors>::Entry* Card = nullptr;
    // Its part of the table order.
    int First = 0;
    int Count = 0;
    TableFormula::RowFactors Factors;
  };

  void LookUpOccupants(GrowLocationState& location, CardFactors& cards);
  bool Mirrors(GrowLocationState& location) const;
  void LookUpSettings(GrowLocationState& location);
  std::span<const int> TablesOf(const Row& row) const {
    return std::span(_order).subspan(row.First, row.Count);
  }

  // These two are in the order of the saved game.
  std::vector<Table> _tables;
  std::vector<Row> _rows;
  // The tables' positions, row after row and by index: the order of a sum decides its last digits.
  std::vector<int> _order;
  bool _hasSettings = false;
  bool _hasOccupants = false;
  bool _makesConcentrates = false;
  double _productionPerSecond = 0;
};

}  // namespace Tovra
