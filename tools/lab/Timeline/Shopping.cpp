/*
 * Spends a scripted player's gems and tokins in the store, and keeps a weekly account of both.
 * WalkThrough buys deals, uses boosts and then works through the wishes; PassBy calls it at
 * intervals during a visit. NoteWeek stores what is left and what was spent since the last note,
 * which PrintWeeks and FindFaults read later.
 */
#include "tools/lab/Timeline/Shopping.h"

#include <algorithm>

#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Timeline/Habits.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// The list needs its chests: without the boost habit each boost answers true in Buy, and boosts
// alone would keep the loop in WalkThrough going for ever.
constexpr std::string_view Wishes[] = {"chest-Crate2",   "boost_profit_2x_12h", "chest-Manager1",
                                       "boost_cash_12h", "chest-Crate3",        "boost_profit_2x_4h"};
// Of his tokins, what a deal may take: the rest is for the cards that he has.
constexpr int TokinShare = 2;
constexpr double SecondsBetweenWalks = SecondsPerHour / 4;

void BuyDeals() {
  for (const auto& slot : DailyDealManager::GetSlotStateList()) {
    const auto deal = DailyDeal::In(slot);
    if (deal && deal->GemCost() > 0 && !Habits::Has(Habit::Gems)) continue;
    // A deal for 300 tokins needs a balance of 600. The balance is read anew for each slot.
    if (deal && deal->TokinCost() * TokinShare <= State().Tokins()) deal->Buy();
  }
}

void UseBoosts() {
  for (const auto& boost : HeldItems::Boosts()) {
    // A boost whose key is already active stays held for a later walk.
    if (!ConsumableBoostManager::IsBoostActive(boost->Key)) HeldItems::UseBoost(*boost);
  }
}

// True lets the turn pass on to the next wish, even where a boost was skipped; a wish that is
// neither boost nor chest gives false.
bool Buy(std::string_view wish) {
  // Who uses no boosts buys none, and passes on to the next wish.
  if (const auto& boost = GameSettingsManager::FindConsumableBoost(wish))
    return !Habits::Has(Habit::Boosts) || ConsumableBoostManager::BuyBoost(*boost);
  const auto crate = GameSettingsManager::FindStoreChest(wish);
  return crate && GemPurchases::BuyCrate(*crate);
}

int CountCardsWaitingForTokins() {
  const auto waits = [](const auto& pair) {
    return pair.second->IsUnlocked() && pair.second->HasCardsForLevelUp() && !pair.second->CanAffordLevelUp();
  };
  return static_cast<int>(std::ranges::count_if(State().Business->AllStrains, waits) +
                          std::ranges::count_if(State().Business->AllManagers, waits));
}

}  // namespace

// The loop stops at the first wish that Buy refuses, and _wish stays there, so the player saves up
// for it instead of skipping to a cheaper one.
void Shopping::WalkThrough() {
  if (Habits::Has(Habit::Deals)) BuyDeals();
  if (Habits::Has(Habit::Boosts)) UseBoosts();
  while (Habits::Has(Habit::Gems) && Buy(Wishes[_wish])) _wish = (_wish + 1) % std::size(Wishes);
}

void Shopping::PassBy(const Visit& visit, const Moment& now) {
  // A visit from 8:00 has no walk of this kind before 8:15, and one made at 8:16 puts the next at
  // 8:31.
  _nextWalk = std::max(_nextWalk, visit.Start + SecondsBetweenWalks);
  if (now.Seconds < _nextWalk) return;
  _nextWalk = now.Seconds + SecondsBetweenWalks;
  WalkThrough();
}

void Shopping::NoteWeek(const Visit& next) {
  if (next.Start < static_cast<double>(_weeks.size() + 1) * SecondsPerWeek) return;
  // The totals run on from week to week, so a week's spending is their growth: 500 now and 320 at
  // the last note make 180.
  _weeks.push_back({{State().Gems(), State().Totals->TotalGemsSpent - _gemsSpent},
                    {State().Tokins(), State().TotalTokinsSpent() - _tokinsSpent},
                    CountCardsWaitingForTokins()});
  _gemsSpent = State().Totals->TotalGemsSpent;
  _tokinsSpent = State().TotalTokinsSpent();
}

void Shopping::PrintWeeks() const {
  TextTable table({"", ">Gems spent", ">left", ">Tokins spent", ">left", ">Cards without"});
  for (std::size_t week = 0; week < _weeks.size(); week++) {
    const auto& [gems, tokins, waitingCards] = _weeks[week];
    table.AddRow({"Week " + std::to_string(week + 1), std::to_string(gems.Spent), std::to_string(gems.Left),
                  std::to_string(tokins.Spent), std::to_string(tokins.Left), std::to_string(waitingCards)});
  }
  std::puts("");
  table.Print();
}

std::vector<std::string> Shopping::FindFaults() const {
  std::vector<std::string> faults;
  for (std::size_t week = 0; week < _weeks.size(); week++) {
    for (const auto& [currency, balance] :
         {std::pair{"gems", _weeks[week].Gems}, {"tokins", _weeks[week].Tokins}}) {
      // Spending nothing counts as dry, whatever is left. With 200 spent, 201 left is a pile and
      // 200 is not.
      const char* fault = balance.Spent < 1              ? " run dry."
                          : balance.Left > balance.Spent ? " pile up."
                                                         : nullptr;
      if (fault) faults.push_back("In week " + std::to_string(week + 1) + " the " + currency + fault);
    }
  }
  return faults;
}

}  // namespace Tools::Lab
