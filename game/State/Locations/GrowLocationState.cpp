/*
 * Runs one location: its three rooms, tables, managers and the cash that waits there. Earnings
 * enter through AddCash, straight to the current country while the player is there and otherwise
 * into UncollectedCash, which CollectCash later pays to the location's country. Payments come from
 * the country's cash. The location's setting is looked up by LocationId and can be missing; what
 * depends on it then answers none, 0 or an empty id. Tables, rows and managers are created on
 * demand, and changes of managers are reported to RateMarks.
 */
#include "game/State/Locations/GrowLocationState.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/Records/FieldList.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Money.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/Core/TravelPresentation.h"
#include "game/Core/TrustedClock.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/Util/SafeConvert.h"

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

const Engine::Ptr<LocationGameSettings>& GrowLocationState::LocationSetting() const {
  const auto search = [this]() -> auto& { return GameSettingsManager::FindLocation(LocationId); };
  // Event locations are searched for on every call; only the others go through the kept _setting.
  return IsEventLocation() ? search() : _setting.Get(search);
}

const std::string& GrowLocationState::CountryId() const {
  static const std::string none;
  const auto& setting = LocationSetting();
  return setting ? setting->CountryId : none;
}

Engine::Ptr<CountryState> GrowLocationState::countryState() const {
  const std::string& id = CountryId();
  // A location without a setting yields null; otherwise a missing country record is created.
  return id.empty() ? nullptr : gameState()->FindOrCreateCountryState(id);
}

bool GrowLocationState::IsEventLocation() const { return GameSettingsManager::IsEventId(LocationId); }

bool GrowLocationState::IsAutomated() const {
  return Dispensary->IsAutomated() && ProcessingRoom->IsAutomated() && GrowRoom->IsAutomated();
}

bool GrowLocationState::IsPlayed() const {
  // With the country map showing, even the current location counts as not played, so its earnings
  // wait for collection.
  return LocationId == gameState()->CurrentLocationId &&
         !Presentation::Current().Travel().IsCountryMapShowing();
}

void GrowLocationState::AddCash(double amount) {
  if (IsPlayed()) return gameState()->CurrentCountryState()->AddCash(amount);
  if (!std::isfinite(amount)) return Quelmar::Dev::LogError("Attempt to add Infinity amount to cash");
  // A negative amount becomes 0, yet the event is still raised.
  amount = std::max(0.0, amount);
  // In this order of arguments, what an older game has spoilt counts as 0.
  UncollectedCash = Money::Sum(std::max(0.0, UncollectedCash), amount);
  GameEvents::Trigger_UncollectedCashAdded(LocationId, amount);
}

void GrowLocationState::CollectCash(double most) {
  const double waiting = std::max(0.0, UncollectedCash);
  const double cash = std::min(waiting, most);
  // Reduced before the payment, so that listeners of the cash events do not find the same money
  // still waiting.
  UncollectedCash = waiting - cash;
  if (!(cash > 0)) return;
  countryState()->AddCash(cash);
  if (LastVisitTs == 0) return;
  // The rest was earned in as much less of the time.
  const double share = UncollectedCash / waiting;
  const std::int64_t now = TrustedClock::Time();
  // Of 100 waiting, taking 25 leaves a share of 0.75: a visit 1000 before now moves to 750 before
  // now, and 40 unpaid seconds become 30. Cash above 0 needs waiting above 0, so the share never
  // divides by 0.
  LastVisitTs = now - std::llround(share * static_cast<double>(now - LastVisitTs));
  UnpaidSeconds *= share;
}

bool GrowLocationState::DeductCash(double amount, const std::function<void()>& deliver) {
  const Engine::Ptr<CountryState> country = countryState();
  return country && country->DeductCash(amount, deliver);
}

Engine::Ptr<PlotState> GrowLocationState::FindPlot(int index) const {
  // Tables mostly come in the order of their indices.
  if (index >= 1 && index <= std::ssize(Plots)) {
    // Index counts from 1, so table 3 is expected at position 2. Checking its own Index catches
    // lists with gaps or another order, which the search below handles.
    if (const auto& plot = Plots[index - 1]; plot && plot->Index == index) return plot;
  }
  return FirstRecord(Plots, [index](const PlotState& plot) { return plot.Index == index; });
}

Engine::Ptr<PlotState> GrowLocationState::FindOrCreatePlot(int index) {
  if (Engine::Ptr<PlotState> plot = FindPlot(index)) return plot;
  // Appended whatever its index: table 7 added to three others lands at position 3, where only the
  // search finds it.
  return Plots.emplace_back(Engine::MakePtr<PlotState>(LocationId, index));
}

std::vector<Engine::Ptr<PlotState>> GrowLocationState::AssignedPlots() const {
  std::vector<Engine::Ptr<PlotState>> plots;
  std::ranges::copy_if(Plots, std::back_inserter(plots),
                       [](const auto& plot) { return plot && plot->IsAssigned(); });
  return plots;
}

Engine::Ptr<PlotState> GrowLocationState::FirstRequiredStrainPlot() const {
  return FirstRecord(Plots, [](const PlotState& table) {
    // A table without a setting counts neither here nor as a default one.
    return table.plotSetting() && !table.plotSetting()->RequiredStrainKey.empty();
  });
}

Engine::Ptr<PlotState> GrowLocationState::FirstDefaultPlot() const {
  return FirstRecord(Plots, [](const PlotState& table) {
    return table.plotSetting() && table.plotSetting()->RequiredStrainKey.empty();
  });
}

int GrowLocationState::AssignedPlotCount() const {
  return static_cast<int>(
      std::ranges::count_if(Plots, [](const auto& plot) { return plot && plot->IsAssigned(); }));
}

std::vector<Engine::Ptr<PlotState>> GrowLocationState::AllNonMaxPlots() const {
  std::vector<Engine::Ptr<PlotState>> plots;
  std::ranges::copy_if(Plots, std::back_inserter(plots),
                       [](const auto& plot) { return plot && !plot->MaxLevelReached(); });
  return plots;
}

double GrowLocationState::GetAllPlotMaxCost() const {
  double cost = 0;
  for (const auto& plot : AllNonMaxPlots()) cost += plot->GetMaxLevelUpgradePrice();
  return Money::SoundPrice(cost);
}

double GrowLocationState::CostForCheapestMilestone() const {
  return std::min({Dispensary->GetNextMilestoneUpgradePrice(), ProcessingRoom->GetNextMilestoneUpgradePrice(),
                   GrowRoom->GetCostForCheapestMilestone()});
}

int GrowLocationState::GrowRoomCount() const {
  return GrowRoom ? static_cast<int>(GrowRoom->AllPlotGroups().size()) : 0;
}

const Engine::Ptr<PlotGroupSetting>& GrowLocationState::NextPlotGroupSetting() const {
  const auto& setting = LocationSetting();
  // Row 0 needs no expansion, so with none added the next is row 1. With four rows configured and
  // three expansions there is no next one. The saturating sum keeps a huge count from wrapping to
  // a negative index.
  const int next = SafeConvert::SaturatingAdd(ExpansionsAdded, 1);
  return setting && next >= 0 && next < std::ssize(setting->PlotGroups()) ? setting->PlotGroups()[next]
                                                                          : NoRecord<PlotGroupSetting>;
}

void GrowLocationState::CreateBuiltPlotGroups() {
  const auto& setting = LocationSetting();
  // Includes the row numbered ExpansionsAdded: two expansions make rows 0, 1 and 2. A count beyond
  // the configuration stops at its last row, and existing rows are found, not doubled.
  for (int row = 0; setting && row <= ExpansionsAdded && row < std::ssize(setting->PlotGroups()); row++) {
    GrowRoom->FindOrCreatePlotGroup(setting->PlotGroups()[row]->PlotGroupId);
  }
}

const Engine::Ptr<ManagerLocationState>& GrowLocationState::FindManager(int managerId,
                                                                        ManagerRoles role) const {
  if (managerId < 1) return NoRecord<ManagerLocationState>;
  return FirstRecord(Managers, [=](const ManagerLocationState& manager) {
    if (manager.ManagerId != managerId) return false;
    const auto& setting = manager.Setting();
    // The role must match too, so the id of a manager for another room finds nothing, nor does one
    // whose setting is gone.
    return setting && setting->Role == role;
  });
}

Engine::Ptr<ManagerLocationState> GrowLocationState::FindOrCreateManager(const ManagerSetting& setting) {
  // One manager per key: asking again returns the placed one without using up a number or marking
  // a change.
  if (const auto& placed = FirstRecord(
          Managers, [&](const ManagerLocationState& manager) { return manager.ManagerKey == setting.Key; }))
    return placed;
  // RemoveManager does not lower this count, so a newcomer is not given the number of a manager
  // who has left.
  NextManagerId = SafeConvert::SaturatingAdd(NextManagerId, 1);
  Managers.push_back(Engine::MakePtr<ManagerLocationState>(LocationId, NextManagerId, setting.Key));
  RateMarks::LocationChanged(LocationId);
  return Managers.back();
}

void GrowLocationState::RemoveManager(int managerId) {
  // Only the list changes; a room's ManagerId is left as it is, and FindManager then answers none
  // for it.
  std::erase_if(Managers, [=](const auto& manager) { return manager && manager->ManagerId == managerId; });
  RateMarks::LocationChanged(LocationId);
}

int GrowLocationState::ManagerPurchaseCountByRole(ManagerRoles role) const {
  if (role == ManagerRoles::GrowRoom) return GrowRoom->ManagerPurchaseCount;
  if (role == ManagerRoles::StockRoom) return ProcessingRoom->ManagerPurchaseCount;
  return role == ManagerRoles::Dispensary ? Dispensary->ManagerPurchaseCount : 0;
}

int GrowLocationState::CountRoomsOpenAfter(int renovations) const {
  const auto& setting = LocationSetting();
  // Renovations come on top of those already done: with a PrestigeCount of 2, asking for 1 looks
  // at 3.
  return setting ? setting->CountPlotGroupsOpenAfter(SafeConvert::SaturatingAdd(PrestigeCount, renovations))
                 : 0;
}

// LastVisitTs and UnpaidSeconds are saved along with UncollectedCash, since CollectCash scales
// them together. The kept _setting is left out, as LocationId is enough to find it again.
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
  f("us", UnpaidSeconds);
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
