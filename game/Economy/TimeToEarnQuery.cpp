/*
 * Turns amounts of money into the seconds that a country needs to earn them. The TimeTo functions
 * each look up the cost of one next goal and hand it to SecondsToEarn, which takes the current
 * country's rate and leaves the division and its limits to AtRate. Cash already in hand is not
 * taken into account.
 */
#include "game/Economy/TimeToEarnQuery.h"

#include <algorithm>
#include <cmath>

#include "game/Economy/EconomyQueries.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/StateWithLevelMilestones.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra::TimeToEarnQuery {
namespace {

// At 50 a second, 6000 takes 120 seconds. An amount that is not a number takes none. A rate of 0
// or less gives MaxTime whatever the amount, even for an amount of 0.
double AtRate(double rate, double amount) {
  if (std::isnan(amount)) return 0;
  return rate > 0 ? std::min(MaxTime, amount / rate) : MaxTime;
}

}  // namespace

double SecondsToEarn(CountryState& country, double amount) {
  return AtRate(country.ProfitPerSecond(), amount);
}

double SecondsToEarnBasePPS(CountryState& country, double amount) {
  return AtRate(country.BaseProfitPerSecond(), amount);
}

// Without a state or a country the rate is 0, which leads to MaxTime.
double SecondsToEarn(double amount) {
  const auto& state = BaseComponent::gameState();
  const auto country = state ? state->CurrentCountryState() : Engine::Ptr<CountryState>();
  return country ? SecondsToEarn(*country, amount) : AtRate(0, amount);
}

std::string Formatted(double amount) {
  const double seconds = SecondsToEarn(amount);
  if (seconds < 60) return "< 1m";
  // A quarter of MaxTime is 7,884,000 seconds, a little over 91 days.
  if (seconds > MaxTime / 4) return "> 3 months";
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds), 2);
}

// With no further room the cost is 0, so the answer is 0 while the country earns and MaxTime while
// it does not.
double TimeToNextGrowRoomExpand(GrowLocationState& location) {
  const auto room = location.NextPlotGroupSetting();
  return SecondsToEarn(room ? room->Cost : 0);
}

// Takes the first location in the list that costs more than the highest unlocked one, so it counts
// on the list running from cheap to dear. Locations of equal cost are passed over.
double TimeToNextLocationUnlock() {
  if (const auto& highest = GameSettingsManager::FindLocation(EconomyQueries::HighestUnlockedLocation())) {
    for (const auto& location : GameSettingsManager::Settings().LocationSettings) {
      if (location->UnlockCost() > highest->UnlockCost()) return SecondsToEarn(location->UnlockCost());
    }
  }
  return SecondsToEarn(0);
}

// The cheapest next prestige among the unlocked locations decides, but the time is reckoned at the
// current country's rate. Without a candidate, NoCost itself is the amount.
double TimeToNextPrestige(const GameState& state) {
  double lowest = EconomyQueries::NoCost;
  for (const auto& [id, location] : state.Business->AllGrowLocationsState) {
    if (!location || !location->IsUnlocked) continue;
    if (const auto next = location->NextPrestige()) lowest = std::min(lowest, next->Cost());
  }
  return SecondsToEarn(lowest);
}

// Relies on the plots being listed by rising Index: with 4 as the highest planted, the first one
// above 4 gives the cost.
double TimeToNextRow(GrowLocationState& location) {
  if (const auto setting = location.LocationSetting(); setting && location.GrowRoom) {
    const int highestPlanted = location.GrowRoom->HighestPlotPlanted();
    for (const auto& plot : setting->Plots()) {
      if (plot->Index > highestPlanted) return SecondsToEarn(plot->UnlockCost());
    }
  }
  return SecondsToEarn(0);
}

// Unlike its neighbours it gives a plain 0 when no milestone is left, even while nothing is
// earned.
double TimeToNextMilestone(StateWithLevelMilestones& room) {
  const auto next = room.NextLevelMilestone();
  return next ? SecondsToEarn(room.GetUpgradeCostToLevel(next->Level)) : 0;
}

}  // namespace Tovra::TimeToEarnQuery
