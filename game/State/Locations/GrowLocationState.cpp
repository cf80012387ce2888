#include "game/State/Locations/GrowLocationState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/LocationIds.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {

GrowLocationState::GrowLocationState()
    : ProcessingRoom(Engine::MakePtr<ProcessingRoomState>()),
      Dispensary(Engine::MakePtr<DispensaryState>()),
      GrowRoom(Engine::MakePtr<GrowRoomState>()) {}

GrowLocationState::GrowLocationState(std::string_view locationId)
    : LocationId(locationId),
      ProcessingRoom(Engine::MakePtr<ProcessingRoomState>(locationId)),
      Dispensary(Engine::MakePtr<DispensaryState>(locationId)),
      GrowRoom(Engine::MakePtr<GrowRoomState>(locationId)),
      IsUnlocked(locationId == FirstLocationId || locationId == TutorialLocationId) {}

void GrowLocationState::Fields(Engine::FieldList& f) {
  f("i", LocationId);
  f("pc", PrestigeCount);
  f("c", UncollectedCash);
  f("tlbc", TotalLocationBoostCount);
  f("sr", ProcessingRoom);
  f("d", Dispensary);
  f("gr", GrowRoom);
  f("p", Plots);
  f("ea", ExpansionsAdded);
  f("mid", NextManagerId);
  f("ms", Managers);
  f("u", IsUnlocked);
  f("tlv", LastVisitTs);
  f("gpx", GemProfitMultiplier);
  f("tlas", TimeLastAutoSorted);
  f("clfd", CurrentLocationFeaturedDeal);
  f("csud", CashSpentUpgradingDispensary);
  f("csup", CashSpentUpgradingProcessingRoom);
  f("csug", CashSpentUpgradingGrowRoom);
  f("dx", DurationMultiplier);
  f("mpps", mHighestProfitPerSecond);
  f("pws", mPlotWaterLevelStats);
  f("tscb", TimeSpentCurrentBottleneck);
  f("tbss", TimeBottleneckStallSent);
  f("hals", HudAlertLastShownTimeLookup);
  f("tmtc", TotalMilestoneTokinsCollected);
  f("tcsdm", TotalCashSavedFromDiscountManagers);
}

}  // namespace Tovra
