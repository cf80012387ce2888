/*
 * Sells levels of tables and rooms through one way of paying. OfTable and OfRoom work out a Bill,
 * and Pay deducts it, books the price and the manager's saving, and runs the delivery within the
 * payment. A table may pass several milestones in one purchase, whose rewards are handed out
 * there, while a room stops at its next one. The two LevelsOfMax only count levels and buy
 * nothing.
 */
#include "game/Economy/Purchases/LevelPurchase.h"

#include <algorithm>
#include <ranges>

#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Money.h"
#include "game/Core/PlayedGame.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra::LevelPurchase {
namespace {

struct Bill {
  double Price = 0;
  // What the manager leaves of a price, which is taken off already. 1 or more takes nothing off.
  double Discount = 1;
  // The location's sum that counts the price.
  double GrowLocationState::*Spent = nullptr;
};

bool Pay(GrowLocationState& location, const Bill& bill, const std::function<void()>& deliver) {
  // The price is the reduced one, so the full price is found by dividing: 80 at a discount of 0.8
  // was 100, which saves 20. The bounds keep a zero out of the division and a saving from turning
  // negative.
  const double saved = bill.Discount > 0 && bill.Discount < 1 ? bill.Price / bill.Discount - bill.Price : 0;
  const bool isPaid = location.DeductCash(bill.Price, [&] {
    const auto count = [](double& sum, double amount) { sum = Money::Sum(sum, amount); };
    count(location.*bill.Spent, bill.Price);
    count(location.TotalCashSavedFromDiscountManagers, saved);
    deliver();
  });
  // Announced only after the payment is through, when the sums, the levels and the rewards are in
  // place.
  if (isPaid && saved > 0) GameEvents::Trigger_CashSaved(location.LocationId, saved);
  return isPaid;
}

// The highest milestone is the top level. The search starts at the table's own level, so the
// result is 0 and not negative where no milestone lies above it.
int LevelsLeft(const PlotState& table) {
  int top = table.Level;
  for (const auto& milestone : table.MilestoneSettings()) top = std::max(top, milestone->Level);
  return top - table.Level;
}

// From milestone to milestone, so that many levels cost no more than a few. Gives those that were reached.
std::vector<Engine::Ptr<PlotMilestoneSetting>> RaiseLevel(PlotState& table, int levels) {
  std::vector<Engine::Ptr<PlotMilestoneSetting>> reached;
  const int target = table.Level + levels;
  // From level 8 with milestones at 10 and 25, 12 levels go to 10 and then to 20, and only the
  // milestone at 10 is reached. The target must not lie beyond the last milestone, or there would
  // be no next one to read; OfTable sees to that with LevelsLeft.
  while (table.Level < target) {
    const auto next = table.NextLevelMilestone();
    table.AddLevels(std::min(target, next->Level) - table.Level);
    // Read after the levels were added, so the current milestone is the one just reached.
    if (table.Level == next->Level) reached.push_back(table.CurrentLevelMilestone());
  }
  return reached;
}

void CountMilestones(int count) {
  GameState& game = *PlayedGame::State();
  game.Totals->GlobalTableMilestonesPurchased += count;
  if (EventQueries::CurrentKind().IsCardBased) {
    EventQueries::CurrentLocationEventState()->TotalTableMilestonesPurchased += count;
  } else {
    game.Totals->TotalTableMilestonesPurchased += count;
  }
}

}  // namespace

PlotUpgradeResult OfTable(const Engine::Ptr<PlotState>& table, int levels, const Reward& reward) {
  if (!table || levels < 1 || !table->IsAssigned()) return {};
  const auto location = PlayedGame::State()->FindLocationState(table->LocationId);
  // A button may still hold a table that a renovation has cleared away.
  if (!location || std::ranges::find(location->Plots, table) == location->Plots.end()) return {};
  if (table->MaxLevelReached()) return {.Result = EUpgradePlotResult::MAX_LEVEL};

  // Cut down before the price is asked, so that only levels which are delivered are paid for.
  levels = std::min(levels, LevelsLeft(*table));
  const Bill bill{.Price = table->GetUpgradePriceForNextLevels(levels),
                  .Discount = ManagerBoostQuery::ActivePlotCostMultiplier(*location, table->PlotKey),
                  .Spent = &GrowLocationState::CashSpentUpgradingGrowRoom};
  // The reward is called even when no milestone was reached, with an empty list. It must hold a
  // function, since calling an empty std::function throws.
  const bool isPaid = Pay(*location, bill, [&] {
    const auto reached = RaiseLevel(*table, levels);
    PlayedGame::State()->Totals->TotalTablesUpgraded += levels;
    CountMilestones(static_cast<int>(reached.size()));
    reward(reached);
  });
  if (!isPaid) return {.Result = EUpgradePlotResult::NOT_ENOUGH_CASH};
  return {.Result = EUpgradePlotResult::SUCCESS, .LevelsBought = levels, .Cost = bill.Price};
}

// At level 8 with the next milestone at 10, cash for 7 levels still gives 2. Without cash, or past
// the last milestone, it is 1.
int LevelsOfMax(const PlotState& table) {
  const auto& next = table.NextLevelMilestone();
  return next ? std::max(1, std::min(table.CountUpgradesCanAfford(), next->Level - table.Level)) : 1;
}

int LevelsOfMax(const RoomState& room) {
  // The candidates start at 2 because 1 is the answer in any case. The lower bound of 1 keeps the
  // end of the range from falling below its start when no levels are left.
  const auto more = std::views::iota(2, std::max(1, room.LevelsToNextMilestone()) + 1);
  // A binary search, which relies on a higher level never being affordable when a lower one is
  // not. With 10 levels to the milestone and cash for 4, it stops at candidate 5, the fourth in
  // the list, and the result is 1 + 3 = 4.
  const auto tooMany = std::ranges::partition_point(
      more, [&](int levels) { return room.CanAffordUpgradeToLevel(room.Level + levels); });
  return 1 + static_cast<int>(tooMany - more.begin());
}

bool OfRoom(GrowLocationState& location, ManagerRoles room, int levels) {
  const bool sells = room == ManagerRoles::Dispensary;
  RoomState& state = sells ? static_cast<RoomState&>(*location.Dispensary) : *location.ProcessingRoom;
  // Kept from before the payment, since AddLevels moves the room on and the comparison below needs
  // the old distance.
  const int levelsToMilestone = state.LevelsToNextMilestone();
  if (levels < 1 || levels > levelsToMilestone) return false;
  const Bill bill{.Price = state.GetUpgradeCostToLevel(state.Level + levels),
                  .Discount = sells ? ManagerBoostQuery::ActiveDispensaryCostMultiplier(location)
                                    : ManagerBoostQuery::ActiveStockroomCostMultiplier(location),
                  .Spent = sells ? &GrowLocationState::CashSpentUpgradingDispensary
                                 : &GrowLocationState::CashSpentUpgradingProcessingRoom};
  if (!Pay(location, bill, [&] { state.AddLevels(levels); })) return false;
  if (levels == levelsToMilestone && sells) GameEvents::Trigger_DispensaryMilestoneReached();
  if (levels == levelsToMilestone && !sells) GameEvents::Trigger_ProcessingMilestoneReached();
  return true;
}

}  // namespace Tovra::LevelPurchase
