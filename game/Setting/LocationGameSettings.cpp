#include "game/Setting/LocationGameSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {
namespace {

template <class Setting>
std::vector<Engine::Ptr<Setting>> WithoutVariants(std::vector<Engine::Ptr<Setting>> settings) {
  std::erase_if(settings, [](const auto& setting) { return setting->IsVariant(); });
  return settings;
}

}  // namespace

void LocationGameSettings::Fields(Engine::FieldList& f) {
  f("id", LocationId);
  f("c", CountryId);
  f("pgs", AllPlotGroups, Engine::FieldOption::Required);
  f("ps", AllPlots, Engine::FieldOption::Required);
  f("bpm", TokinsPerMilestone);
  f("c1", Crate1Id);
  f("c2", Crate2Id);
  f("c3", Crate3Id);
  f("c4", Crate4Id);
  f("c5", Crate5Id);
  f("c6", Crate6Id);
  f("mg1", Manager1CrateId);
  f("mg2", Manager2CrateId);
  f("gm", GrowMultiplier);
  f("mcm", ManagerCostMultiplier);
  f("ptm", ProcessingTapMultiplier);
  f("gtm", GrowRoomTapMulitplier);
  f("adc", AutomateDispensaryCost);
  f("apc", AutomateProcessingCost);
  f("agc", AutomateGrowRoomCost);
  f("lndmrk", LandmarkIconName);
  f("tcbs", TopConveyorBeltSpeed);
  f("gtbs", GrowTableBeltSpeed);
  f("bmbs", BottlingMachineBeltSpeed);
  f("bmcs", BottlingMachineClawSpeed);
  f("uc", mUnlockCost);
  f("n", Name);
  f("ico", IconName);
  f("o", Order);
}

const std::vector<Engine::Ptr<PlotGroupSetting>>& LocationGameSettings::PlotGroups() const {
  if (_plotGroups.empty()) _plotGroups = WithoutVariants(AllPlotGroups);
  return _plotGroups;
}

const std::vector<Engine::Ptr<PlotSetting>>& LocationGameSettings::Plots() const {
  if (_plots.empty()) _plots = WithoutVariants(AllPlots);
  return _plots;
}

}  // namespace Tovra
