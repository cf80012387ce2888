/*
 * Finds and carries out a scripted player's next steps on one location: planting, levels,
 * automation, hiring and shifts. A table's seed is chosen by SeedFor, which NextTable also asks
 * before it offers a table that takes a single strain. Shifts go through FindRelief, which finds a
 * rested manager for an idle place, and Employ, which puts him there and starts his boost.
 * PutToWork goes straight to Employ, so neither rest nor Habit::Shifts holds it back.
 */
#include "tools/lab/Timeline/Floor.h"

#include <algorithm>

#include "game/Core/Money.h"
#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/Purchases/LevelPurchase.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tools/lab/Timeline/Habits.h"

namespace Tools::Lab::Floor {
namespace {

using namespace Tovra;

// The rows above these yield too little to be worth a manager's while.
constexpr int RowsWithManagers = 2;

// The rarest of those who are unlocked and rested.
Engine::Ptr<ManagerLocationState> FindRestedManager(GrowLocationState& location, ManagerRoles role) {
  // Stays null when nobody is unlocked and rested. Among equally rare managers the first in the
  // settings wins, as only a higher weight replaces the best.
  Engine::Ptr<ManagerLocationState> best;
  for (const auto& setting : GameSettingsManager::FindManagersForCountry(role, location.CountryId())) {
    const auto manager = location.FindOrCreateManager(*setting);
    if (!manager->IsUnlocked() || !manager->IsReady()) continue;
    if (!best || setting->RaritySortWeight() > best->Setting()->RaritySortWeight()) best = manager;
  }
  return best;
}

// Who would go to work there, unless somebody is at it already.
Engine::Ptr<ManagerLocationState> FindRelief(GrowLocationState& location, const auto& place,
                                             ManagerRoles role) {
  // A manager whose boost has run out does not hold the place, so he or another may start the next
  // shift there.
  if (const auto placed = place.Manager(); placed && placed->IsBoostActive()) return {};
  return FindRestedManager(location, role);
}

// The unit is buds or, where concentrates apply, their income, so the figures only serve to rank
// rows of the same location.
double BaseIncomeOf(const GrowLocationState& location, const PlotGroupState& row) {
  const double buds = row.BaseProductionPerSecond();
  return ConcentrateIncome::AppliesAt(location) ? ConcentrateIncome::OfRow(location, row, buds) : buds;
}

void Employ(const GrowLocationState& location, auto& place, ManagerLocationState& manager) {
  // Frees the manager's old row before he is placed. The other way round, this loop would clear
  // the new place too when that is a row.
  for (const auto& [id, row] : location.GrowRoom->AllPlotGroups()) {
    if (row->ManagerId == manager.ManagerId) row->SetManagerId(0);
  }
  place.SetManagerId(manager.ManagerId);
  manager.ActivateBoost();
}

bool Staff(GrowLocationState& location, auto& place, ManagerRoles role) {
  const auto manager = FindRelief(location, place, role);
  if (manager) Employ(location, place, *manager);
  return static_cast<bool>(manager);
}

std::vector<PlotGroupState*> RowsByIncome(const GrowLocationState& location) {
  std::vector<std::pair<double, PlotGroupState*>> rows;
  for (const auto& [id, row] : location.GrowRoom->AllPlotGroups())
    rows.emplace_back(BaseIncomeOf(location, *row), row.Get());
  // Compares the income alone, highest first. Being stable, it leaves rows of equal income in the
  // order of the grow room.
  std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return row.first; });
  std::vector<PlotGroupState*> sorted;
  for (const auto& [income, row] : rows) sorted.push_back(row);
  return sorted;
}

}  // namespace

Engine::Ptr<PlotState> NextTable(GrowLocationState& location) {
  const auto& rows = location.LocationSetting()->PlotGroups();
  // ExpansionsAdded is the index of the last built row, so with 0 the first row is searched
  // already. With three rows, 2 searches them all, while 3 would read past the end and returns
  // nothing.
  if (location.ExpansionsAdded >= std::ssize(rows)) return {};
  for (int row = 0; row <= location.ExpansionsAdded; row++) {
    for (int index = rows[row]->Index; rows[row]->Holds(index); index++) {
      // May create the table's record, so even a search that finds nothing can add records to the
      // location.
      const auto table = location.FindOrCreatePlot(index);
      if (table->IsAssigned()) continue;
      // One that takes a single strain is passed over until there is a seed of it.
      if (table->plotSetting()->RequiredStrainKey.empty() || SeedFor(*table, nullptr)) return table;
    }
  }
  return {};
}

// Strains at their placement limit are passed over, so the result can be planted at once. Of
// equally productive ones the first is kept.
const StrainState* SeedForMachine(const PlotState& table) {
  if (!EventManager::CurrentKind().MakesConcentrates) return nullptr;
  const auto& row = GameSettingsManager::FindPlotGroupForPlot(table.PlotKey);
  const auto& concentrate = GameSettingsManager::GetConcentrateSettings(row->AssignedConcentrateType);
  const StrainState* best = nullptr;
  for (const auto& strain : StrainStateQuery::UnlockedStrains()) {
    if (strain->strainSetting()->PlantType != concentrate->ConcentrateBonusStrain) continue;
    if (!strain->IsUnderPlacementLimit()) continue;
    if (!best || strain->BaseProductionPPS() > best->BaseProductionPPS()) best = strain.Get();
  }
  return best;
}

const StrainState* SeedFor(const PlotState& table, const StrainState* bestSeed) {
  const PlotSetting& setting = *table.plotSetting();
  // A table without a required strain takes what its machine likes, even if bestSeed produces
  // more. bestSeed may be null and is then handed back as it is.
  if (setting.RequiredStrainKey.empty()) {
    const StrainState* liked = SeedForMachine(table);
    return liked ? liked : bestSeed;
  }
  // Without the habit, tables that ask for a strain stay empty, except at an event.
  if (!Habits::Has(Habit::GoldenTables) && !EventManager::IsCurrentLocationEvent()) return nullptr;
  const auto strain = GameStateManager::State()->FindStrainState(setting.RequiredStrainKey);
  // An event's table needs no seed, and planting it unlocks the strain.
  if (EventManager::IsCurrentLocationEvent())
    return strain && strain->Level >= setting.RequiredStrainLevel ? strain.Get() : nullptr;
  // Away from events the strain must be unlocked, high enough in level and below its placement
  // limit. At an event the level alone decides.
  const bool isReady = strain && strain->IsUnlocked() && strain->Level >= setting.RequiredStrainLevel;
  return isReady && strain->IsUnderPlacementLimit() ? strain.Get() : nullptr;
}

double RowPrice(GrowLocationState& location) {
  return RoomExpansion::IsForSale(location) ? RoomExpansion::Price(location) : Money::NotForSale;
}

bool BuyLevels(RoomState& room, int levels) {
  GrowLocationState& location = *room.locationState();
  // Told apart by address: the location's own dispensary is bought for as such, and whatever else
  // is passed in counts as the stock room.
  const bool sells = &room == location.Dispensary.Get();
  // As a player does, who buys no further than the next milestone.
  for (int bought = 0; levels > 0; levels -= bought) {
    // With 25 levels wanted and a milestone 10 away, it buys 10 first and then measures again for
    // the other 15. If a later step is refused, the earlier ones stay bought although the answer
    // is false.
    bought = std::min(levels, room.LevelsToNextMilestone());
    if (!LevelPurchase::OfRoom(location, sells ? ManagerRoles::Dispensary : ManagerRoles::StockRoom, bought))
      return false;
  }
  return true;
}

bool BuyAutomation(GrowLocationState& location) {
  for (const auto room : {ManagerRoles::GrowRoom, ManagerRoles::StockRoom, ManagerRoles::Dispensary}) {
    // A price below NotForSale marks a room that can still be automated. The first such room
    // settles the answer: if its purchase fails, the later rooms are not tried.
    if (FloorPurchases::AutomationPrice(location, room) < Money::NotForSale)
      return FloorPurchases::Automate(location, room);
  }
  return false;
}

double HandIncome(GrowLocationState& location) {
  if (location.IsAutomated()) return 0;
  GameStateQuery& query = *GameStateQuery::Instance();
  double grown = 0;
  for (const auto& table : location.AssignedPlots())
    grown += query.GetPlotProductionStats(*table).ProfitPerSecond();
  // Only the part that does not come in by itself: tables that grow 100 a second where the
  // location earns 30 leave 70 for tapping. Never below zero.
  return std::max(0.0, grown - query.LocationProfitPerSecond(location));
}

bool HireManager(GrowLocationState& location, double mostCash) {
  for (const auto& setting : GameSettingsManager::FindManagersForCountry(location.CountryId())) {
    if (!setting->RequiresCashPurchase()) continue;
    const auto manager = location.FindOrCreateManager(*setting);
    if (manager->IsUnlocked()) continue;
    const double price = setting->CostAtLocation(location.LocationId);
    // Takes the first affordable one in the order of the settings, not the cheapest, and passes
    // over dearer ones before him. He is unlocked in the callback of the payment.
    if (price <= mostCash) return location.DeductCash(price, [&] { manager->HasUnlocked = true; });
  }
  return false;
}

bool WaitsForManager(GrowLocationState& location) {
  if (!Habits::Has(Habit::Shifts)) return false;
  // Asks the same question as Staff does but places nobody. Rows are left out, so a false here
  // does not mean that ActivateManager finds nothing to do.
  return FindRelief(location, *location.Dispensary, ManagerRoles::Dispensary) ||
         FindRelief(location, *location.ProcessingRoom, ManagerRoles::StockRoom);
}

bool ActivateManager(GrowLocationState& location) {
  if (!Habits::Has(Habit::Shifts)) return false;
  // Starts one shift at most, since the checks stop at the first place that gets a manager.
  // Several idle places take several calls.
  if (Staff(location, *location.Dispensary, ManagerRoles::Dispensary) ||
      Staff(location, *location.ProcessingRoom, ManagerRoles::StockRoom)) {
    return true;
  }
  auto rows = RowsByIncome(location);
  if (rows.size() > RowsWithManagers) rows.resize(RowsWithManagers);
  return std::ranges::any_of(rows, [&](auto* row) { return Staff(location, *row, ManagerRoles::GrowRoom); });
}

// The manager starts his boost even where another is at work. The role for rows needs at least one
// row in the grow room, as the best one is taken unchecked.
void PutToWork(GrowLocationState& location, ManagerLocationState& manager) {
  if (manager.Role() == ManagerRoles::Dispensary) return Employ(location, *location.Dispensary, manager);
  if (manager.Role() == ManagerRoles::StockRoom) return Employ(location, *location.ProcessingRoom, manager);
  Employ(location, *RowsByIncome(location).front(), manager);
}

}  // namespace Tools::Lab::Floor
