/*
 * Turns the boosts of a location's managers into factors and counts for its business. A lookup
 * finds the managers by role, row or table, a filter keeps the boosts that are running, and the
 * effects of the wanted type are multiplied or summed. The cost factors and a table's duration
 * then turn the product into the share that is left. Nothing is stored here, so an answer holds
 * for the moment of the call. The loot-drop count differs in that it skips the filter.
 */
#include "game/State/Cards/ManagerBoostQuery.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra::ManagerBoostQuery {
namespace {

using Manager = Engine::Ptr<ManagerLocationState>;
using Type = BoosterTypes;

// The factors and sums below pass through this filter. A manager who is missing or whose boost is
// not running gives an empty pair, whose product is 1 and whose sum is 0.
BoosterPair RunningBoosts(const Manager& manager) {
  return manager && manager->IsBoostActive() ? manager->AllBoosts() : BoosterPair();
}

// For a manager who was found by his role, and so is known to be configured.
float Product(const Manager& manager, Type type) { return RunningBoosts(manager).Product(type); }

// Visits a missing manager for a room or row that has none.
template <class Visit>
void ForEachManager(const GrowLocationState& location, ManagerRoles role, Visit visit) {
  // A role whose room is missing gets no visit, so products stay 1 and lists stay empty. The stock
  // room and the dispensary name one manager, the grow room one per row.
  if (role == ManagerRoles::StockRoom && location.ProcessingRoom) {
    visit(location.FindManager(location.ProcessingRoom->ManagerId, role));
  } else if (role == ManagerRoles::Dispensary && location.Dispensary) {
    visit(location.FindManager(location.Dispensary->ManagerId, role));
  } else if (role == ManagerRoles::GrowRoom && location.GrowRoom) {
    for (const auto& [id, row] : location.GrowRoom->AllPlotGroups())
      visit(location.FindManager(row->ManagerId, role));
  }
}

// Goes from the configured row to its saved state and on to the manager it names. As a reference
// is returned, a miss needs the shared empty record.
const Manager& ManagerOfRow(const GrowLocationState& location, const Engine::Ptr<PlotGroupSetting>& setting) {
  if (!setting || !location.GrowRoom) return NoRecord<ManagerLocationState>;
  const auto& row = location.GrowRoom->FindPlotGroup(setting->PlotGroupId);
  return row ? location.FindManager(row->ManagerId, ManagerRoles::GrowRoom) : NoRecord<ManagerLocationState>;
}

const Manager& ManagerOfRow(const GrowLocationState& location, std::string_view plotGroupId) {
  return ManagerOfRow(location, GameSettingsManager::FindPlotGroup(plotGroupId));
}

// A table is helped by the manager of its own row and not by those of other rows.
float OfTable(const GrowLocationState& location, std::string_view plotKey, Type type) {
  return Product(ManagerOfRow(location, GameSettingsManager::FindPlotGroupForPlot(plotKey)), type);
}

float OfStockRoom(const GrowLocationState& location, Type type) {
  return ActiveMultiplierForBooster(location, ManagerRoles::StockRoom, type);
}

float OfDispensary(const GrowLocationState& location, Type type) {
  return ActiveMultiplierForBooster(location, ManagerRoles::Dispensary, type);
}

}  // namespace

int Count(float sum) { return SafeConvert::ToInt(sum); }

float ActiveMultiplierForManager(const Manager& manager, Type type) {
  // This manager comes from the caller and may lack a setting, in which case the factor is 1.
  return manager && manager->Setting() ? Product(manager, type) : 1;
}

float ActiveBoostValueForManager(const Manager& manager, Type type) {
  return RunningBoosts(manager).Sum(type);
}

float ActiveMultiplierForBooster(const GrowLocationState& location, ManagerRoles role, Type type) {
  float product = 1;
  // Managers of several rows multiply: grow-room Profit effects of 2 and 3 give 6.
  ForEachManager(location, role, [&](const Manager& manager) { product *= Product(manager, type); });
  return product;
}

std::vector<Booster> ActiveManagerBoosts(const GrowLocationState& location, ManagerRoles role) {
  std::vector<Booster> boosts;
  ForEachManager(location, role, [&](const Manager& manager) {
    // The pair is a temporary that ends with the loop, so the list takes copies.
    for (const Booster& boost : RunningBoosts(manager)) boosts.push_back(boost);
  });
  return boosts;
}

std::vector<Booster> AllActiveManagerBoosts(const GrowLocationState& location) {
  std::vector<Booster> boosts;
  for (const ManagerRoles role :
       {ManagerRoles::Dispensary, ManagerRoles::GrowRoom, ManagerRoles::StockRoom}) {
    std::ranges::copy(ActiveManagerBoosts(location, role), std::back_inserter(boosts));
  }
  return boosts;
}

// Counts boosts and not managers: a manager with two running boosts adds 2.
int CountActiveManagerBoosts(const GrowLocationState& location) {
  return static_cast<int>(AllActiveManagerBoosts(location).size());
}

float ActivePlotProfitMultiplier(const GrowLocationState& location, std::string_view plotKey) {
  return OfTable(location, plotKey, Type::Profit);
}

float ActiveSuperBudsMultiplier(const GrowLocationState& location, std::string_view plotKey) {
  return OfTable(location, plotKey, Type::SuperBuds);
}

// The effect is the share of time to take off, so 0.25 leaves a factor of 0.75. Without a boost
// the product is 1, which Reduction keeps at 1 and does not turn into 0.
float ActivePlotDurationMultiplier(const GrowLocationState& location, std::string_view plotKey) {
  return Reduction(OfTable(location, plotKey, Type::Duration));
}

float ActivePlotCostMultiplier(const GrowLocationState& location, std::string_view plotKey) {
  return Reduction(OfTable(location, plotKey, Type::UpgradeCost));
}

float ActiveSweeperWalkSpeedMultiplier(const GrowLocationState& location, std::string_view plotGroupId) {
  return Product(ManagerOfRow(location, plotGroupId), Type::SweeperSpeed);
}

// Effects are added before rounding: 1.5 and 1 make 2.5, which gives 2 workers, as halves go to
// even.
int ActiveExtraWorkerCount(const GrowLocationState& location, std::string_view plotGroupId) {
  return Count(ActiveBoostValueForManager(ManagerOfRow(location, plotGroupId), Type::AddWorker));
}

int ActiveExtraSweeperCount(const GrowLocationState& location, std::string_view plotGroupId) {
  return Count(ActiveBoostValueForManager(ManagerOfRow(location, plotGroupId), Type::AddSweeper));
}

bool AreAnyPlotProductionMultipliersActive(const GrowLocationState& location) {
  bool isRaised = false;
  ForEachManager(location, ManagerRoles::GrowRoom, [&](const Manager& manager) {
    // Duration is compared before Reduction, as an effect of 0.25 is below 1 just like the 0.75 it
    // leaves. Once true, the flag stays true. A row without a manager gives 1, 1 and 0 and so
    // changes nothing.
    isRaised = isRaised || Product(manager, Type::Profit) > 1 || Product(manager, Type::Duration) < 1 ||
               Count(ActiveBoostValueForManager(manager, Type::AddWorker)) >= 1;
  });
  return isRaised;
}

float ActiveProcessingProductionMultiplier(const GrowLocationState& location) {
  return OfStockRoom(location, Type::Production);
}

float ActiveProcessingTapMultiplier(const GrowLocationState& location) {
  return OfStockRoom(location, Type::TapProduction);
}

float ActiveConveyorSpeedMultiplier(const GrowLocationState& location) {
  return OfStockRoom(location, Type::ConveyorSpeed);
}

// An effect of 0.25 gives 0.25 here, where a table's duration would give 0.75.
float ActiveProcessingDurationMultiplier(const GrowLocationState& location) {
  return OfStockRoom(location, Type::Duration);
}

float ActiveSuperBottlesMultiplier(const GrowLocationState& location) {
  return OfStockRoom(location, Type::SuperBottles);
}

float ActiveStockroomCostMultiplier(const GrowLocationState& location) {
  return Reduction(OfStockRoom(location, Type::UpgradeCost));
}

float ActiveCustomerRateMultiplier(const GrowLocationState& location) {
  return OfDispensary(location, Type::CustomerRate);
}

float ActiveCustomerWalkSpeedMultiplier(const GrowLocationState& location) {
  return OfDispensary(location, Type::CustomerSpeed);
}

// Profit is also the type that raises a table's profit in the grow room; the manager's role
// decides which of the two it changes.
float ActiveSaleVolumeMultiplier(const GrowLocationState& location) {
  return OfDispensary(location, Type::Profit);
}

float ActiveDispensaryCostMultiplier(const GrowLocationState& location) {
  return Reduction(OfDispensary(location, Type::UpgradeCost));
}

Engine::Ptr<PlotGroupState> GetPlotGroupForGrowManager(const GrowLocationState& location, int managerId,
                                                       ManagerRoles role) {
  // The id must belong to a grow-room manager found at this location, so an id that a row merely
  // holds matches nothing.
  if (role != ManagerRoles::GrowRoom || !location.GrowRoom || !location.FindManager(managerId, role))
    return {};
  for (const auto& [id, row] : location.GrowRoom->AllPlotGroups()) {
    if (row->ManagerId == managerId) return row;
  }
  return {};
}

int GetRoomNumberForGrowManager(const GrowLocationState& location, int managerId, ManagerRoles role) {
  const auto row = GetPlotGroupForGrowManager(location, managerId, role);
  return row ? row->RoomNumber() : 0;
}

std::string GetRoomNameForGrowManager(const GrowLocationState& location, int managerId, ManagerRoles role) {
  const int number = GetRoomNumberForGrowManager(location, managerId, role);
  // A number below 1 means that no row was found, so the name stays empty.
  if (number < 1) return {};
  return Strings::Format(Language::Lookup("room-number", "Room {0}"),
                         {"<color=green>" + std::to_string(number) + "</color>"});
}

int LootDropCustomerCount(const ManagerLocationState& manager) {
  int customers = 0;
  for (const Booster& boost : manager.AllBoosts()) {
    // Rounds per boost and then adds, unlike the worker counts: two effects of 1.5 give 2 + 2 = 4
    // and not 3.
    if (boost.BoosterType == Type::VIPCustomers)
      customers = SafeConvert::SaturatingAdd(customers, Count(boost.BoosterEffect));
  }
  return customers;
}

int CountActiveManagers(const GrowLocationState& location) {
  if (!location.IsUnlocked) return 0;
  // Counts managers and not boosts, and passes over empty entries.
  return static_cast<int>(std::ranges::count_if(location.Managers, [](const Manager& manager) {
    return manager && manager->IsBoostActive() && manager->IsUnlocked();
  }));
}

int TotalManagersActiveCount() {
  int count = 0;
  if (!PlayedGame::State()) return count;
  for (const auto& [id, location] : PlayedGame::State()->Business->AllGrowLocationsState) {
    // Adds up the locations of the saved business; an entry without a state adds nothing.
    if (location) count += CountActiveManagers(*location);
  }
  return count;
}

}  // namespace Tovra::ManagerBoostQuery
