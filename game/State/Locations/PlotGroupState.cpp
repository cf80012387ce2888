/*
 * Resolves one row of tables, through its configured setting, to a location and the range of table
 * indices it covers. None of this is stored: the setting is looked up by PlotGroupId on each call,
 * and the location by the setting. Listing the tables creates missing ones, while summing their
 * rates reads only those that exist.
 */
#include "game/State/Locations/PlotGroupState.h"

#include <utility>

#include "engine/Records/FieldList.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SoundRate.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

const Engine::Ptr<PlotGroupSetting>& PlotGroupState::Setting() const {
  return GameSettingsManager::FindPlotGroup(PlotGroupId);
}

Engine::Ptr<GrowLocationState> PlotGroupState::locationState() const {
  const auto& setting = Setting();
  // Finds without creating, so callers have to handle null even where the setting exists.
  return setting ? gameState()->FindLocationState(setting->LocationId) : nullptr;
}

int PlotGroupState::RoomNumber() const {
  const auto& setting = Setting();
  return setting ? setting->RoomNumber() : 0;
}

std::vector<Engine::Ptr<PlotState>> PlotGroupState::Plots() const {
  std::vector<Engine::Ptr<PlotState>> plots;
  const Engine::Ptr<GrowLocationState> location = locationState();
  if (!location) return plots;
  // A location was found, so the setting exists too. Index 5 with a PlotCount of 4 gives the
  // tables 5, 6, 7 and 8.
  const PlotGroupSetting& row = *Setting();
  for (int place = 0; place < row.PlotCount; place++)
    plots.push_back(location->FindOrCreatePlot(SafeConvert::SaturatingAdd(row.Index, place)));
  return plots;
}

std::vector<Engine::Ptr<PlotState>> PlotGroupState::ActivePlots() const {
  std::vector<Engine::Ptr<PlotState>> plots = Plots();
  std::erase_if(plots, [](const auto& plot) { return !plot->IsAssigned(); });
  return plots;
}

double PlotGroupState::ProductionPerSecond() const { return SumOfTables(&PlotState::ProfitPerSecond); }

double PlotGroupState::BaseProductionPerSecond() const {
  return SumOfTables(&PlotState::BaseProfitPerSecond);
}

Engine::Ptr<ManagerLocationState> PlotGroupState::Manager() const {
  const Engine::Ptr<GrowLocationState> location = locationState();
  return location ? location->FindManager(ManagerId, ManagerRoles::GrowRoom) : nullptr;
}

void PlotGroupState::SetManagerId(int managerId) {
  // An unchanged id marks nothing. Without a setting the new id is still stored, but there is no
  // location to mark.
  if (std::exchange(ManagerId, managerId) == managerId) return;
  if (const auto& setting = Setting()) RateMarks::LocationChanged(setting->LocationId);
}

bool PlotGroupState::HasTappedToOpenRoom() const {
  const auto& setting = Setting();
  // ActivePlots() comes last because it can create tables; the tests before it spare that where
  // they already decide.
  return _hasTappedToOpenRoom || !setting || setting->LocationId != TutorialLocationId || RoomNumber() > 1 ||
         !ActivePlots().empty();
}

double PlotGroupState::SumOfTables(double (PlotState::*rate)() const) const {
  const Engine::Ptr<GrowLocationState> location = locationState();
  // Without automation the row yields 0, whatever its tables could earn.
  if (!location || !location->GrowRoom || !location->GrowRoom->IsAutomated()) return 0;
  const PlotGroupSetting& row = *Setting();
  double sum = 0;
  for (int place = 0; place < row.PlotCount; place++) {
    // A table that does not exist yet is skipped, so asking for a rate adds none to the location.
    if (const auto plot = location->FindPlot(SafeConvert::SaturatingAdd(row.Index, place)))
      sum += ((*plot).*rate)();
  }
  return SoundRate(sum);
}

void PlotGroupState::Fields(Engine::FieldList& f) {
  f("pgi", PlotGroupId);
  f("mid", ManagerId);
  f("con", concentrateState);
  f("hto", _hasTappedToOpenRoom);
}

}  // namespace Tovra
