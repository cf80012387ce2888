/*
 * Binds a location's record to its document fields and derives the lists that the game works with:
 * rows and tables without variants, and the milestones that apply to the place. The derived lists
 * are made inside const getters and kept in mutable members, so later calls return a reference to
 * the same vector. Milestones come from the country that CountryId names, except for the tables of
 * a card event that brings its own.
 */
#include "game/Setting/LocationGameSettings.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {
namespace {

// Takes the list by value and erases from that copy, so AllPlotGroups and AllPlots keep their
// variants.
template <class Setting>
std::vector<Engine::Ptr<Setting>> WithoutVariants(std::vector<Engine::Ptr<Setting>> settings) {
  std::erase_if(settings, [](const auto& setting) { return setting->IsVariant(); });
  return settings;
}

// The pointer to member says which of the country's lists to filter, and kept is the location's
// own member that stores the result. One function thus serves all three kinds of milestone.
template <class List>
const List& KeepShare(const LocationGameSettings& location, List CountrySetting::*milestones, List& kept) {
  // Emptiness stands for "not found yet". A location without a country or without matching
  // milestones therefore searches again at each call.
  if (!kept.empty()) return kept;
  if (const auto country = location.countrySetting())
    kept = location.FindLocationMilestones((*country).*milestones);
  return kept;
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
  f("uc", _unlockCost);
  f("n", Name.English);
  f("ico", IconName);
  f("o", Order);
}

const std::vector<Engine::Ptr<PlotGroupSetting>>& LocationGameSettings::PlotGroups() const {
  // Once this list has entries it is not made again, so later changes to AllPlotGroups do not show
  // in it.
  if (_plotGroups.empty()) _plotGroups = WithoutVariants(AllPlotGroups);
  return _plotGroups;
}

const std::vector<Engine::Ptr<PlotSetting>>& LocationGameSettings::Plots() const {
  if (_plots.empty()) _plots = WithoutVariants(AllPlots);
  return _plots;
}

// After 2 renovations, the rows that require 3 or fewer are counted. The sum is made in 64 bits,
// so that the largest int does not overflow.
int LocationGameSettings::CountPlotGroupsOpenAfter(int renovations) const {
  return static_cast<int>(std::ranges::count_if(
      PlotGroups(), [=](const auto& row) { return row->RenoUnlockReq <= std::int64_t{renovations} + 1; }));
}

Engine::Ptr<CountrySetting> LocationGameSettings::countrySetting() const {
  return GameSettingsManager::FindCountry(CountryId);
}

const std::vector<Engine::Ptr<PlotMilestoneSetting>>& LocationGameSettings::PlotMilestones() const {
  if (GameSettingsManager::IsEventId(LocationId)) {
    const auto& event = GameSettingsManager::FindEvent(LocationId);
    // If any of these conditions fails, the event's location falls through to its country's
    // milestones. The event's own list is returned whole, neither filtered by location nor kept in
    // _plotMilestones.
    if (event && event->Kind().IsCardBased && !event->BalanceSettings()->CardEventPlotMilestones.empty()) {
      return event->BalanceSettings()->CardEventPlotMilestones;
    }
  }
  return KeepShare(*this, &CountrySetting::PlotMilestones, _plotMilestones);
}

const std::vector<Engine::Ptr<MilestoneSetting>>& LocationGameSettings::DispensaryMilestones() const {
  return KeepShare(*this, &CountrySetting::DispensaryMilestones, _dispensaryMilestones);
}

const std::vector<Engine::Ptr<MilestoneSetting>>& LocationGameSettings::ProcessingMilestones() const {
  return KeepShare(*this, &CountrySetting::ProcessingMilestones, _processingMilestones);
}

}  // namespace Tovra
