#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One row of tables. Without a setting it has no location, no tables and no number.
struct PlotGroupState : BaseNonComponent {
  PlotGroupState() = default;
  explicit PlotGroupState(std::string_view plotGroupId) : PlotGroupId(plotGroupId) {}

  const Engine::Ptr<PlotGroupSetting>& Setting() const;
  Engine::Ptr<GrowLocationState> locationState() const;
  // 0 for a row of another location than the current one.
  int RoomNumber() const;

  // In the order of their indices. These two create the row's tables where they are missing.
  std::vector<Engine::Ptr<PlotState>> Plots() const;
  std::vector<Engine::Ptr<PlotState>> ActivePlots() const;
  double ProductionPerSecond() const;
  double BaseProductionPerSecond() const;

  bool HasAssignedManager() const { return ManagerId > 0; }
  Engine::Ptr<ManagerLocationState> Manager() const;
  void SetManagerId(int managerId);

  // Only the tutorial's first row, while it is empty, waits for a tap.
  bool HasTappedToOpenRoom() const;
  void SetHasTappedToOpenRoom(bool value) { _hasTappedToOpenRoom = value; }
  void LoadDefaults() { SetManagerId(0); }

  void Fields(Engine::FieldList& f);

  std::string PlotGroupId;
  // A placement id; 0 or less for none.
  int ManagerId = 0;
  // Only in a concentrate event.
  Engine::Ptr<ConcentrateState> concentrateState;

 private:
  double SumOfTables(double (PlotState::*rate)() const) const;

  bool _hasTappedToOpenRoom = false;
};

}  // namespace Tovra
