#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/PastMoment.h"
#include "game/Setting/Forward.h"
#include "game/Setting/LocationIds.h"

namespace Tovra {

// The rows of tables that are built at a location; the tables themselves are in the location's list.
struct GrowRoomState : BaseNonComponent {
  using Rows = Engine::OrderedMap<std::string, Engine::Ptr<PlotGroupState>>;
  using Tables = std::vector<Engine::Ptr<PlotState>>;
  using Strains = std::vector<Engine::Ptr<StrainState>>;

  GrowRoomState() = default;
  explicit GrowRoomState(std::string_view locationId) : LocationId(locationId) {}

  // Creates the record where it is missing.
  Engine::Ptr<GrowLocationState> locationState() const;
  bool IsAutomated() const { return _hasPurchasedAutomation || LocationId != TutorialLocationId; }
  void SetIsAutomated(bool value);

  // The saved rows but for those that the configuration places elsewhere, which wait for one that does not.
  const Rows& AllPlotGroups() const;
  void ClearPlotGroupCache() { _viewStamp = {}; }
  const Engine::Ptr<PlotGroupState>& FindPlotGroup(std::string_view plotGroupId) const;
  // A row that the configuration does not place here is handed out, but not kept.
  Engine::Ptr<PlotGroupState> FindOrCreatePlotGroup(std::string_view plotGroupId);
  Engine::Ptr<PlotGroupState> FindRoomNumber(int roomNumber) const;

  // All of these but the last create the rows' tables where they are missing.
  Engine::Ptr<PlotState> FindPlot(int plotNumber) const;
  Engine::Ptr<PlotState> FindNextPlotToUnlock() const;
  int HighestPlotPlanted() const;
  bool MaxLevelReached() const;
  int MaxPlotIndex() const;

  double ProductionPerSecond() const;
  double BaseProductionPerSecond() const;

  // Of the planted tables, the weakest first: here by their strains, which are listed once for each table.
  Tables SortedPlots() const;
  Strains StrainsSortedByBasePPS() const { return SortStrains(Required::Either); }
  Strains StrainsSortedByBasePPSIgnoreRequireStrain() const { return SortStrains(Required::No); }
  Strains StrainsSortedByBasePPSOnlyRequireStrain() const { return SortStrains(Required::Yes); }
  // Here by what they yield without a strain.
  Tables PlotStatesSortedByBasePPS() const { return SortTables(Required::Either); }
  Tables PlotStatesSortedByBasePPSIgnoreRequireStrain() const { return SortTables(Required::No); }
  Tables PlotStatesSortedByBasePPSOnlyRequireStrain() const { return SortTables(Required::Yes); }
  // Whether replanting would pay. An answer is good for half a minute.
  bool ShouldShowAutoSort(bool forceRefresh = false);

  // Among the planted tables whose next level the cash covers.
  double GetCostForCheapestMilestone() const;
  int GetCompletedLocationMilestoneCount() const;
  // 0 for gems, which a renovation does not pay again.
  int GetMilestoneRewardCount(std::string_view rewardType) const;
  std::vector<Engine::Ptr<PlotMilestoneSetting>> PrestigeMilestoneCards() const;

  // As after a renovation: the count of taps and the automation stay.
  void LoadDefaults();

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  Rows mPlotGroups;
  int TapBudsCreatedCount = 0;
  int ManagerPurchaseCount = 0;
  // Not saved.
  PastMoment TimeLastAutoSortImbalanceCheck;

 private:
  // Whether a table takes one strain only.
  enum class Required { No, Yes, Either };
  struct ViewStamp {
    bool operator==(const ViewStamp&) const = default;

    int Document = 0;
    std::size_t SavedRows = 0;
  };

  bool Shows(std::string_view plotGroupId, const Engine::Ptr<PlotGroupState>& row) const;
  Tables TablesOfRows() const;
  double SumOfRows(double (PlotGroupState::*rate)() const) const;
  Tables PlantedTables(Required required) const;
  Strains SortStrains(Required required) const;
  Tables SortTables(Required required) const;

  bool _hasPurchasedAutomation = false;
  std::optional<bool> _showsAutoSort;
  mutable ViewStamp _viewStamp;
  // In use only while a saved row is left out.
  mutable Rows _view;
  mutable bool _hidesRows = false;
};

}  // namespace Tovra
