#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/Money.h"
#include "game/Core/PastMoment.h"
#include "game/Setting/Forward.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

// All that the player has built at one location. Without a setting it has no country and sells nothing.
struct GrowLocationState : BaseNonComponent, std::enable_shared_from_this<GrowLocationState> {
  GrowLocationState();
  explicit GrowLocationState(std::string_view locationId);

  const Engine::Ptr<LocationGameSettings>& LocationSetting() const;
  static const DefaultSettings& Defaults() { return defaultSettings(); }
  const std::string& CountryId() const;
  // Creates the record where it is missing.
  Engine::Ptr<CountryState> countryState() const;
  bool IsEventLocation() const;
  bool IsSpaceLocation() const { return CountryId() == "4"; }
  bool IsBritainLocation() const { return CountryId() == "5"; }
  bool IsAustraliaLocation() const { return CountryId() == "6"; }
  bool IsAutomated() const;
  ManagerRoles RoleCausingBottleneck() const;

  // Its floor runs, and earns by what it sells. At all other times and places the passing of time pays the
  // rate, so whatever moves goods has to stand still.
  bool IsPlayed() const;
  // It goes to the country while the location is played, and else waits to be collected.
  void AddCash(double amount);
  // What waits here goes to the country: all of it, or so much.
  void CollectCash(double most = Money::MostCash);
  // From the country.
  bool DeductCash(double amount, const std::function<void()>& deliver = {});

  Engine::Ptr<PlotState> FindPlot(int index) const;
  Engine::Ptr<PlotState> FindOrCreatePlot(int index);
  std::vector<Engine::Ptr<PlotState>> AssignedPlots() const;
  // The first table that is reserved for one strain, and the first that is not. Either may be missing.
  Engine::Ptr<PlotState> FirstRequiredStrainPlot() const;
  Engine::Ptr<PlotState> FirstDefaultPlot() const;
  int AssignedPlotCount() const;
  std::vector<Engine::Ptr<PlotState>> AllNonMaxPlots() const;
  double GetAllPlotMaxCost() const;
  double CostForCheapestMilestone() const;
  Engine::OrderedMap<int, int>& PlotWaterLevelStats() { return mPlotWaterLevelStats; }

  int GrowRoomCount() const;
  int GetMaxAvailableRooms() const { return CountRoomsOpenAfter(0); }
  int GetNextPrestigeMaxAvailableRooms() const { return CountRoomsOpenAfter(1); }
  const Engine::Ptr<PlotGroupSetting>& NextPlotGroupSetting() const;
  std::string ExpansionTimerKey() const { return LocationId + "_Expansion"; }
  // Gives the first row and each expansion its record, without which its tables earn nothing.
  void CreateBuiltPlotGroups();

  // Good until a manager is placed or removed.
  const Engine::Ptr<ManagerLocationState>& FindManager(int managerId, ManagerRoles role) const;
  Engine::Ptr<ManagerLocationState> FindOrCreateManager(const ManagerSetting& setting);
  void RemoveManager(int managerId);
  int ManagerPurchaseCountByRole(ManagerRoles role) const;

  const Engine::Ptr<LocationPrestigeSetting>& PreviousPrestige() const { return PrestigeAfter(-1); }
  const Engine::Ptr<LocationPrestigeSetting>& CurrentPrestige() const { return PrestigeAfter(0); }
  const Engine::Ptr<LocationPrestigeSetting>& NextPrestige() const { return PrestigeAfter(1); }
  bool IsMaxPrestigeLevel() const { return !NextPrestige(); }
  int DisplayPrestigeLevel() const;
  double PrestigeProfitMultiplier() const;
  // What the tables' milestones have paid, and a renovation that keeps the layout pays again.
  int LocationMilestoneCount() const;
  int MilestonePrestigeTokinRewardCount() const;
  int MilestonePrestigeGearRewardCount() const;
  int MilestonePrestigeSkillRewardCount() const;
  int MilestonePrestigeCardRewardCount() const;
  std::vector<Engine::Ptr<PlotMilestoneSetting>> PrestigeMilestoneCards() const;
  // Renovates: tables and rooms start afresh, and the placed managers stay.
  void Prestige();
  // Counts a renovation and keeps the expansions. With isInstant, tables and rooms stay too.
  void InstantPrestige(bool isInstant);

  void Fields(Engine::FieldList& f);

  std::string LocationId;
  // Renovations done.
  int PrestigeCount = 0;
  // Earned while the location was not on screen.
  double UncollectedCash = 0;
  int TotalLocationBoostCount = 0;
  Engine::Ptr<ProcessingRoomState> ProcessingRoom;
  Engine::Ptr<DispensaryState> Dispensary;
  Engine::Ptr<GrowRoomState> GrowRoom;
  std::vector<Engine::Ptr<PlotState>> Plots;
  int ExpansionsAdded = 0;
  // The last placement id that was handed out.
  int NextManagerId = 0;
  std::vector<Engine::Ptr<ManagerLocationState>> Managers;
  bool IsUnlocked = false;
  PastMoment LastVisitTs;
  // Of the time since then: the ends of absences that were too long.
  double UnpaidSeconds = 0;
  float GemProfitMultiplier = 1;
  PastMoment TimeLastAutoSorted;
  std::string CurrentLocationFeaturedDeal;
  double CashSpentUpgradingDispensary = 0;
  double CashSpentUpgradingProcessingRoom = 0;
  double CashSpentUpgradingGrowRoom = 0;
  double DurationMultiplier = 1;
  double mHighestProfitPerSecond = 0;
  Engine::OrderedMap<int, int> mPlotWaterLevelStats;
  double TimeSpentCurrentBottleneck = 0;
  PastMoment TimeBottleneckStallSent;
  Engine::OrderedMap<std::string, PastMoment> HudAlertLastShownTimeLookup;
  int TotalMilestoneTokinsCollected = 0;
  double TotalCashSavedFromDiscountManagers = 0;

 private:
  int CountRoomsOpenAfter(int renovations) const;
  const Engine::Ptr<LocationPrestigeSetting>& PrestigeAfter(int renovations) const;
  void CountRenovation();
  void ClearFloor();
  void ReportRenovation(std::string_view eventName) const;

  RememberedRecord<LocationGameSettings> _setting;
  RememberedRecord<LocationPrestigeSetting> _renovation;
};

}  // namespace Tovra
