/*
 * Reduces a game to named figures in which spending moves an amount from one summand to the other,
 * so that only a real loss makes a sum smaller. The constructor gathers them through Add, which
 * refuses impossible balances, and ExpectIn compares two such sets by name.
 */
#include "tools/lab/Wander/Keepsakes.h"

#include <cmath>
#include <stdexcept>

#include "game/Managers/Events/EventManager.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/GemDeposit.h"
#include "tools/lab/TextTable.h"

namespace Tools::Lab {

using namespace Tovra;

Keepsakes::Keepsakes(GameState& game) {
  Add("trusted time", game.Account->TrackedTs);
  Add("gems", game.Gems() + GemDeposit::Held(), game.Totals->TotalGemsSpent);
  Add("research points", game.Business->SkillPoints, game.Totals->TotalSkillPointsSpent);
  Add("purchases", game.Commerce->TotalPurchaseCount);
  // In cents, because ExpectIn forgives a whole unit: in dollars, a lost purchase of $0.99 would
  // go unnoticed.
  Add("cents paid", game.Commerce->TotalMoneySpent * 100);
  Add("goals", game.Totals->TotalGoalsFinished);
  Add("crates", game.Totals->TotalCratesOpened);
  Add("renovations", game.Totals->TotalRenovationCount);
  Add("tables", game.Totals->TotalTablesPurchased);
  Add("cups", static_cast<double>(game.Challenges->AllEventCompletedState.size()));
  for (const auto& [key, strain] : game.Business->AllStrains) Add("level of " + key, strain->Level);
  for (const auto& [key, manager] : game.Business->AllManagers) Add("level of " + key, manager->Level);
  for (const auto& [id, country] : game.Business->AllCountriesState) {
    // What belongs to an event is left out, so its places may end or begin anew without counting
    // as a loss.
    if (EventManager::IsEventId(id)) continue;
    Add("cash of country " + id, country->Cash(), country->LifeTimeSpend);
    Add("opening of country " + id, country->IsUnlocked);
  }
  for (const auto& [id, location] : game.Business->AllGrowLocationsState) {
    if (EventManager::IsEventId(id)) continue;
    Add("opening of location " + id, location->IsUnlocked);
    Add("renovations of location " + id, location->PrestigeCount);
  }
}

void Keepsakes::ExpectIn(const Keepsakes& later) const {
  // Of the largest amounts, a purchase rounds off more than a unit.
  constexpr double Rounding = 1e-9;
  for (const auto& [name, figure] : _figures) {
    const auto kept = later._figures.find(name);
    // A missing figure counts as 0. A strain of level 1 that has vanished passes the first
    // comparison, since 0 is not below 1 - 1, and is caught by the second. Of 1e12, about 1001 may
    // be missing: one unit and a billionth.
    const double now = kept == later._figures.end() ? 0 : kept->second;
    if (now < figure - 1 - figure * Rounding || (figure > 0 && now <= 0))
      throw std::runtime_error("of the " + name + ", " + Amount(figure) + " have become " + Amount(now));
  }
}

void Keepsakes::Add(const std::string& name, double balance, double spent) {
  // Comparisons with NaN are false, so ExpectIn would let one through if it were not stopped here.
  if (!std::isfinite(balance) || !std::isfinite(spent) || balance < 0)
    throw std::runtime_error("the balance of " + name + " is " + std::to_string(balance));
  _figures[name] = balance + spent;
}

}  // namespace Tools::Lab
