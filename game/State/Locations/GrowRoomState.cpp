/*
 * Keeps the rows built at a location and answers questions about their tables. Row lookups start
 * from AllPlotGroups(), which leaves out saved rows that do not belong here, and TablesOfRows()
 * joins the tables of the remaining rows into one list. The milestone questions walk the
 * location's assigned tables instead. A change to the rows has to drop the cached view and mark
 * the location's rates.
 */
#include "game/State/Locations/GrowRoomState.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/Records/FieldList.h"
#include "game/Core/Money.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SoundRate.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

Engine::Ptr<GrowLocationState> GrowRoomState::locationState() const {
  return gameState()->FindOrCreateLocationState(LocationId);
}

// Only a real change marks the rates; a second call with the same value does nothing.
void GrowRoomState::SetIsAutomated(bool value) {
  if (std::exchange(_hasPurchasedAutomation, value) != value) RateMarks::LocationChanged(LocationId);
}

// Returns mPlotGroups itself while no row is hidden, and else a filtered copy: with 3 saved rows,
// 1 of them hidden, a view of 2. The reference follows later changes to the rows, so do not hold
// it across one.
const GrowRoomState::Rows& GrowRoomState::AllPlotGroups() const {
  const ViewStamp stamp{GameConfigData::CurrentData()->Number(), mPlotGroups.size()};
  // The stamp knows only the configuration's number and the count of rows. A row replaced at the
  // same count goes unseen until ClearPlotGroupCache() is called.
  if (std::exchange(_viewStamp, stamp) != stamp) {
    _view.Clear();
    _hidesRows = std::any_of(mPlotGroups.begin(), mPlotGroups.end(),
                             [this](const auto& row) { return !Shows(row.first, row.second); });
    for (const auto& [id, row] : mPlotGroups) {
      if (_hidesRows && Shows(id, row)) _view.Set(id, row);
    }
  }
  return _hidesRows ? _view : mPlotGroups;
}

const Engine::Ptr<PlotGroupState>& GrowRoomState::FindPlotGroup(std::string_view plotGroupId) const {
  return FindRecord(AllPlotGroups(), plotGroupId);
}

Engine::Ptr<PlotGroupState> GrowRoomState::FindOrCreatePlotGroup(std::string_view plotGroupId) {
  if (plotGroupId.empty()) return {};
  if (const auto& row = FindPlotGroup(plotGroupId)) return row;
  const auto& setting = GameSettingsManager::FindPlotGroup(plotGroupId);
  if (!setting || setting->LocationId != LocationId) return Engine::MakePtr<PlotGroupState>(plotGroupId);

  Engine::Ptr<PlotGroupState>& row = mPlotGroups.FindOrAdd(plotGroupId);
  // A saved entry can be null. Shows() hides it, so the search above misses it and it is filled
  // here; the count then stays the same, which is why the view is dropped by hand.
  if (!row) row = Engine::MakePtr<PlotGroupState>(plotGroupId);
  ClearPlotGroupCache();
  RateMarks::LocationChanged(LocationId);
  return row;
}

Engine::Ptr<PlotGroupState> GrowRoomState::FindRoomNumber(int roomNumber) const {
  for (const auto& [id, row] : AllPlotGroups()) {
    if (row->RoomNumber() == roomNumber) return row;
  }
  return {};
}

Engine::Ptr<PlotState> GrowRoomState::FindPlot(int plotNumber) const {
  return FirstRecord(TablesOfRows(), [=](const PlotState& plot) { return plot.Index == plotNumber; });
}

Engine::Ptr<PlotState> GrowRoomState::FindNextPlotToUnlock() const {
  return FirstRecord(TablesOfRows(), std::not_fn(&PlotState::IsAssigned));
}

int GrowRoomState::HighestPlotPlanted() const {
  int highest = 0;
  for (const auto& plot : TablesOfRows()) {
    if (plot->IsAssigned()) highest = std::max(highest, plot->Index);
  }
  return highest;
}

bool GrowRoomState::MaxLevelReached() const {
  // Empty tables below the highest planted one do not count against it: if 10 is the highest
  // index, with 10 planted and 4 empty, only the planted ones have to be at their top.
  return HighestPlotPlanted() >= MaxPlotIndex() && std::ranges::all_of(TablesOfRows(), [](const auto& plot) {
           return !plot->IsAssigned() || plot->MaxLevelReached();
         });
}

int GrowRoomState::MaxPlotIndex() const {
  int highest = 0;
  if (const auto& location = GameSettingsManager::FindLocation(LocationId)) {
    for (const auto& plot : location->Plots()) highest = std::max(highest, plot->Index);
  }
  return highest;
}

double GrowRoomState::ProductionPerSecond() const { return SumOfRows(&PlotGroupState::ProductionPerSecond); }

double GrowRoomState::BaseProductionPerSecond() const {
  return SumOfRows(&PlotGroupState::BaseProductionPerSecond);
}

double GrowRoomState::GetCostForCheapestMilestone() const {
  const Engine::Ptr<GrowLocationState> location = locationState();
  const Engine::Ptr<CountryState> country = location->countryState();
  // Stays the result when no planted table qualifies.
  double cheapest = Money::NotForSale;
  for (const auto& plot : location->AssignedPlots()) {
    // The cash is tested against the next level, but the milestone prices are compared. With 50 in
    // cash, a table at 40 for the level and 900 for the milestone counts, one at 60 and 300 does
    // not, and the result is 900.
    if (country && country->HasCash(plot->GetNextLevelUpgradePrice()))
      cheapest = std::min(cheapest, plot->GetNextMilestoneUpgradePrice());
  }
  return cheapest;
}

int GrowRoomState::GetCompletedLocationMilestoneCount() const {
  std::size_t count = 0;
  for (const auto& plot : locationState()->AssignedPlots()) count += plot->CompletedMilestones().size();
  return static_cast<int>(count);
}

int GrowRoomState::GetMilestoneRewardCount(std::string_view rewardType) const {
  using namespace MilestoneDropTypes;
  if (rewardType != Tokin && rewardType != LootTable && rewardType != EventSkillPoint && rewardType != Gear)
    return 0;
  int total = 0;
  for (const auto& plot : locationState()->AssignedPlots())
    total = SafeConvert::SaturatingAdd(total, plot->GetTotalRewardCount(rewardType));
  return total;
}

std::vector<Engine::Ptr<PlotMilestoneSetting>> GrowRoomState::PrestigeMilestoneCards() const {
  std::vector<Engine::Ptr<PlotMilestoneSetting>> cards;
  for (const auto& plot : locationState()->AssignedPlots())
    std::ranges::move(plot->GetPrestigeCards(), std::back_inserter(cards));
  return cards;
}

void GrowRoomState::LoadDefaults() {
  ManagerPurchaseCount = 0;
  mPlotGroups.Clear();
  ClearPlotGroupCache();
  _showsAutoSort.reset();
  RateMarks::LocationChanged(LocationId);
}

bool GrowRoomState::Shows(std::string_view plotGroupId, const Engine::Ptr<PlotGroupState>& row) const {
  // Null rows are hidden, so whoever walks AllPlotGroups() may dereference each row. An event's
  // row is hidden at an ordinary location whatever its setting says; otherwise a row without a
  // setting stays visible.
  if (!row || (GameSettingsManager::IsEventId(plotGroupId) && !GameSettingsManager::IsEventId(LocationId)))
    return false;
  const auto& setting = GameSettingsManager::FindPlotGroup(plotGroupId);
  return !setting || setting->LocationId == LocationId;
}

GrowRoomState::Tables GrowRoomState::TablesOfRows() const {
  Tables tables;
  for (const auto& [id, row] : AllPlotGroups()) std::ranges::move(row->Plots(), std::back_inserter(tables));
  return tables;
}

// The view, its stamp and the auto-sort answer are left out, since they are worked out again on
// demand.
void GrowRoomState::Fields(Engine::FieldList& f) {
  f("l", LocationId);
  f("pg", mPlotGroups);
  f("hpa", _hasPurchasedAutomation);
  f("tbc", TapBudsCreatedCount);
  f("mpc", ManagerPurchaseCount);
}

}  // namespace Tovra
