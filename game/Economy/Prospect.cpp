/*
 * Foretells what an upgrade, a boost or a replanting would do to a town's income. Each forecast
 * copies the present LocationRates, changes the rate of one room and gives both sets to Between,
 * which counts only what the slowest room lets through. WouldWaste, RoomToRaise and PaysSoon turn
 * such figures into advice. Nothing is bought or changed in the saved game here.
 */
#include "game/Economy/Prospect.h"

#include <algorithm>

#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/LocationRates.h"
#include "game/Economy/RateEngine.h"
#include "game/Economy/TableFormula.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/ConsumableBoostQueries.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// Rooms of equal levels differ by rounding alone, and less than this share of an upgrade is none to a player.
constexpr double LeastShare = 0.01;

// Low, as each level costs a tenth more than the one before: whoever holds the button until one costs this
// share of his cash, or this much of the income, has paid about ten times as much by then.
constexpr double ShareToMiss = 0.01;
constexpr double SecondsToMiss = 30;

// A day in seconds. In a town that runs by itself, an upgrade that takes longer to earn back does
// not pay soon.
constexpr double LongestPayback = 86'400;
// Whoever has this soon back need not ask where the cash would do more.
constexpr double QuickPayback = 3600;

// Only for the two rooms that are raised by levels: anything but the dispensary is answered with
// the processing room, so the grow room must not be passed.
const StateWithLevelMilestones& LevelsOf(const GrowLocationState& location, ManagerRoles room) {
  if (room == ManagerRoles::Dispensary) return *location.Dispensary;
  return *location.ProcessingRoom;
}

// Looks for another town of the same country, as they share its cash, where an affordable
// milestone is earned back in less than the given seconds. Comparing the price with seconds times
// gain avoids dividing by a gain of 0, which simply fails the test.
bool PaysSoonerElsewhere(const GrowLocationState& location, double seconds) {
  const auto isSooner = [seconds](const GrowLocationState& town, ManagerRoles room) {
    const StateWithLevelMilestones& levels = LevelsOf(town, room);
    return levels.CanAffordNextMilestone() &&
           levels.GetNextMilestoneUpgradePrice() <
               seconds * Prospect::OfRoomLevels(town, room, levels.LevelsToNextMilestone()).Gain;
  };
  return std::ranges::any_of(EconomyQueries::AllUnlockedNonEventLocations(), [&](const auto& town) {
    return town->LocationId != location.LocationId && town->CountryId() == location.CountryId() &&
           (isSooner(*town, ManagerRoles::StockRoom) || isSooner(*town, ManagerRoles::Dispensary));
  });
}

}  // namespace

// Only a purchase that brings nothing, can be paid and would be felt is a waste. With 100,000 cash
// and an income of 50 the limit is the larger of 1,000 and 1,500, so a price of 1,200 passes and
// 2,000 does not.
bool Prospect::WouldWaste(double price, double cash) const {
  return !Helps() && price <= cash && price > std::max(cash * ShareToMiss, Now * SecondsToMiss);
}

// Rates of 10 in the grow room, 20 in the processing room and 15 in the dispensary: raising the
// grow room to 30 lifts the slowest rate only from 10 to 15. With a multiplier of 2 the gain is
// 10, and the dispensary is then the slowest.
Prospect Prospect::Between(const LocationRates& now, const LocationRates& then, ManagerRoles room) {
  const double comesThrough = then.Slowest() - now.Slowest();
  // Compares what comes through with the room's own improvement, so a sliver left by rounding is
  // no gain. The strict comparison also makes an unchanged room count as none.
  const bool counts = comesThrough > LeastShare * (then.Of(room) - now.Of(room));
  const double gain = counts ? SoundRate(comesThrough * now.Multiplier) : 0;
  // Without a gain, IsHeldUp says that the room did get faster but another one stops it. NeedsBoth
  // says that the room is itself among the slowest, as when two rooms tie at 10 and raising one
  // leaves the other at 10.
  return {.Now = now.Profit,
          .Gain = gain,
          .IsHeldUp = !(gain > 0) && then.Of(room) > now.Of(room),
          .NeedsBoth = !(gain > 0) && now.Of(room) == now.Slowest(),
          .Slowest = then.SlowestRoom()};
}

Prospect Prospect::OfTableLevels(const PlotState& table, int levels) {
  GameStateQuery& query = *GameStateQuery::Instance();
  GrowLocationState& location = *table.locationState();
  const LocationRates now = query.Rates().RatesOf(table.LocationId);
  LocationRates then = now;
  const PlotGroupState* row = TableFormula::RowOf(location, table.plotSetting().Get());
  // With both sets equal, the answer is the present income and no gain.
  if (!row || !location.GrowRoom->IsAutomated()) return Between(now, then, ManagerRoles::GrowRoom);

  const int level = SafeConvert::SaturatingAdd(table.Level, levels);
  // Only the difference is needed, because the row's production already contains what the table
  // makes today.
  const double more = query.GetPlotProductionStats(location, table.Index, level).ProfitPerSecond() -
                      query.GetPlotProductionStats(table).ProfitPerSecond();
  const double buds = row->ProductionPerSecond();
  const auto income = [&](double production) {
    return ConcentrateIncome::AppliesAt(location) ? ConcentrateIncome::OfRow(location, *row, production)
                                                  : production;
  };
  // The row's income is worked out before and after and only the difference is added, so the other
  // rows keep their share of the room's rate.
  then.GrowRoom = SoundRate(now.GrowRoom + (income(buds + more) - income(buds)));
  return Between(now, then, ManagerRoles::GrowRoom);
}

// Any room but the dispensary is treated as the processing room. The level added to is capped at
// the limit of its type.
Prospect Prospect::OfRoomLevels(const GrowLocationState& location, ManagerRoles room, int levels) {
  GameStateQuery& query = *GameStateQuery::Instance();
  const LocationRates now = query.Rates().RatesOf(location.LocationId);
  LocationRates then = now;
  if (room == ManagerRoles::Dispensary) {
    const int level = SafeConvert::SaturatingAdd(location.Dispensary->Level, levels);
    then.Dispensary = query.GetDispensaryStats(location, level)->ProfitPerSecond();
  } else {
    const int level = SafeConvert::SaturatingAdd(location.ProcessingRoom->Level, levels);
    then.ProcessingRoom = query.GetProcessingRoomState(location, level)->TransportationPerSecond();
  }
  return Between(now, then, room);
}

// Other kinds of boost get an empty Prospect.
Prospect Prospect::OfBoost(const GrowLocationState& location, const ConsumableBoostSetting& boost) {
  if (boost.BoostType != ConsumableBoostType::GrowthMultiplier) return {};
  LocationRates without = GameStateQuery::Instance()->Rates().RatesOf(location.LocationId);
  // Takes out the growth boost that is already running, so the new one is measured from the plain
  // rate: 30 under a triple boost is 10, and a double boost then gives 20, not 60.
  without.GrowRoom /= ConsumableBoostQueries::ActiveGrowthMultiplier(location.LocationId);
  // Worked out anew because Between reports Profit as the present income, and the copied one still
  // contains the running boost.
  without.Profit = SoundRate(without.Slowest() * without.Multiplier);
  LocationRates with = without;
  with.GrowRoom = SoundRate(without.GrowRoom * boost.Multiplier);
  return Between(without, with, ManagerRoles::GrowRoom);
}

// None unless one room is clearly the slowest. At 100 against 100.5 the margin of 1% is not
// reached, while at 100 against 102 the slower room is named.
ManagerRoles Prospect::RoomToRaise(const GrowLocationState& location) {
  const LocationRates rates = GameStateQuery::Instance()->Rates().RatesOf(location.LocationId);
  const ManagerRoles slowest = rates.SlowestRoom();
  return rates.WaitsFor(slowest, LeastShare) ? slowest : ManagerRoles::None;
}

// Judges the step to the next milestone, not a single level, by the time it takes to earn back its
// price.
bool Prospect::PaysSoon(const GrowLocationState& location, ManagerRoles room) {
  const StateWithLevelMilestones& levels = LevelsOf(location, room);
  const Prospect prospect = OfRoomLevels(location, room, levels.LevelsToNextMilestone());
  if (!prospect.RunsByItself()) return true;
  // An upgrade without a gain of its own is measured against the whole present income instead.
  const double gain = prospect.Gain > 0 ? prospect.Gain : prospect.Now;
  const double seconds = levels.GetNextMilestoneUpgradePrice() / gain;
  // Up to an hour is soon enough without looking further. Between an hour and a day the other
  // towns are searched, which takes a forecast for their rooms, so this test comes last.
  return seconds <= QuickPayback || (seconds <= LongestPayback && !PaysSoonerElsewhere(location, seconds));
}

Prospect Prospect::OfReplanting(const GrowLocationState& location) {
  GameStateQuery& query = *GameStateQuery::Instance();
  const LocationRates now = query.Rates().RatesOf(location.LocationId);
  LocationRates then = now;
  // The best output divided by this one scales the room's rate: 40 now and 60 at best turn a rate
  // of 100 into 150. The factor is at least 1, so replanting is not shown as a loss, and a room
  // that makes nothing keeps its rate.
  const double current = location.GrowRoom->ProductionPerSecond();
  // A share, since what a grow room makes is not always what it earns.
  if (current > 0)
    then.GrowRoom = SoundRate(now.GrowRoom * std::max(1.0, query.GetOptimizedGrowRoomOutput(true) / current));
  return Between(now, then, ManagerRoles::GrowRoom);
}

}  // namespace Tovra
