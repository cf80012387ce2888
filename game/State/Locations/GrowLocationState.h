#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// All that the player has built at one location.
struct GrowLocationState : BaseNonComponent {
  GrowLocationState();
  explicit GrowLocationState(std::string_view locationId);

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
  std::int64_t LastVisitTs = 0;
  float GemProfitMultiplier = 1;
  std::int64_t TimeLastAutoSorted = 0;
  std::string CurrentLocationFeaturedDeal;
  double CashSpentUpgradingDispensary = 0;
  double CashSpentUpgradingProcessingRoom = 0;
  double CashSpentUpgradingGrowRoom = 0;
  double DurationMultiplier = 1;
  double mHighestProfitPerSecond = 0;
  Engine::OrderedMap<int, int> mPlotWaterLevelStats;
  double TimeSpentCurrentBottleneck = 0;
  std::int64_t TimeBottleneckStallSent = 0;
  Engine::OrderedMap<std::string, std::int64_t> HudAlertLastShownTimeLookup;
  int TotalMilestoneTokinsCollected = 0;
  double TotalCashSavedFromDiscountManagers = 0;
};

}  // namespace Tovra
