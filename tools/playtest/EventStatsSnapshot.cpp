/*
 * Takes the figures of a live event at one moment and lays them out as one tab-separated row.
 * FromEventState gathers them from the event's own counters, its location, and the rate, strain
 * and time queries; ToTabSeparated then turns the numbers into text through the helpers. Waiting
 * times and the bottleneck become text already when the snapshot is taken, the other figures only
 * when the row is made.
 */
#include "tools/playtest/EventStatsSnapshot.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Records/EnumNames.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Economy/TimeToEarnQuery.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/Util/NumberFormat.h"

namespace Tools::Playtest {
namespace {

using namespace Tovra;

constexpr double SecondsPerHour = 3600;

std::string Clock(double seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(seconds));
}

// "1,234.50"
std::string WithCommas(double value) {
  std::string text = Engine::FixedText(value, 2);
  const std::size_t first = text.front() == '-' ? 1 : 0;
  // "1234567.50" has its point at 7, so commas go in at 4 and then at 1, giving "1,234,567.50".
  // With a minus sign first is 1, which keeps "-123.00" from becoming "-,123.00". A text without a
  // point is left as it is.
  for (std::size_t place = text.find('.'); place != std::string::npos && place > first + 3;)
    text.insert(place -= 3, 1, ',');
  return text;
}

std::string Amount(double value) {
  std::string text = NumberFormat::LetterSuffix(value, 2);
  std::erase(text, ' ');
  return text;
}

}  // namespace

EventStatsSnapshot EventStatsSnapshot::FromEventState(EventState& event) {
  // The event must have a location state with a dispensary and a processing room, and a country
  // state, as all of them are dereferenced below.
  GrowLocationState& location = *event.locationState();
  RateEngine& rates = GameStateQuery::Instance()->Rates();
  const auto& setting = event.eventSetting();
  const std::string_view type = setting ? setting->EventType() : "";

  EventStatsSnapshot snapshot;
  snapshot.SessionNumber = event.EventSessionNumber();
  // 5400 seconds become 1.5, which the row shows as "1.50".
  snapshot.HoursSinceEventStart =
      static_cast<double>(TimeManager::Time() - event.StartedTimestamp) / SecondsPerHour;
  snapshot.HoursRemainInEvent = static_cast<double>(event.TimeRemaining()) / SecondsPerHour;
  snapshot.FreeSeedsCount = StrainStateQuery::TotalSeedsAvailable();
  snapshot.TotalSeedsCount = StrainStateQuery::MaxSeedsAvailable();
  snapshot.RowCount = location.AssignedPlotCount();
  snapshot.RenovationLevel = location.DisplayPrestigeLevel();
  snapshot.DispensaryLevel = location.Dispensary->Level;
  snapshot.BottlingLevel = location.ProcessingRoom->Level;
  // The bottleneck is judged by RatesOf, while the three profits below come from BaseRatesOf, so
  // they need not point to the same one.
  snapshot.Bottleneck = Engine::EnumName(rates.RatesOf(location.LocationId).Bottleneck());
  snapshot.TimeToNextRow = Clock(TimeToEarnQuery::TimeToNextRow(location));
  snapshot.TimeToNextRoom = Clock(TimeToEarnQuery::TimeToNextGrowRoomExpand(location));
  snapshot.TimeToNextBottlerMilestone = Clock(TimeToEarnQuery::TimeToNextMilestone(*location.ProcessingRoom));
  snapshot.TimeToNextDispensaryMilestone = Clock(TimeToEarnQuery::TimeToNextMilestone(*location.Dispensary));
  // The names are bound by position, so they have to keep the order in which BaseRatesOf gives its
  // values.
  const auto [growRoom, bottling, shop] = rates.BaseRatesOf(location);
  snapshot.GromRoomProfitPerSecond = growRoom;
  snapshot.BottlerProfitPerSecond = bottling;
  snapshot.DispensaryProfitPerSecond = shop;
  snapshot.ProfitPerSecond = GameStateQuery::Instance()->LocationBaseProfitPerSecond(location);
  // For any other type the column keeps its zero, so a zero here does not tell what EventTokins
  // holds.
  if (type == EventTypes::Card || type == EventTypes::StrainLock) snapshot.TokinBalance = event.EventTokins;
  snapshot.GemsSpent = event.GemsSpentInEvent;
  snapshot.IAPSpent = event.MoneySpentInEvent;
  snapshot.AdsWatched = event.AdsWatchedInEvent;
  snapshot.EventCashEarned = event.countryState()->LifeTimeEarning;
  snapshot.RewardEarnedCount = event.TotalRewardsEarned();
  return snapshot;
}

std::string EventStatsSnapshot::ToTabSeparated() const {
  // The order here is the order of the cells, and nothing in the row names them. A column that is
  // added or moved shifts those behind it, also against rows that are already recorded.
  const std::string columns[] = {std::to_string(SessionNumber),
                                 WithCommas(HoursSinceEventStart),
                                 WithCommas(HoursRemainInEvent),
                                 std::to_string(FreeSeedsCount),
                                 std::to_string(TotalSeedsCount),
                                 std::to_string(RowCount),
                                 std::to_string(RenovationLevel),
                                 std::to_string(DispensaryLevel),
                                 std::to_string(BottlingLevel),
                                 Bottleneck,
                                 TimeToNextRow,
                                 TimeToNextRoom,
                                 TimeToNextBottlerMilestone,
                                 TimeToNextDispensaryMilestone,
                                 Amount(GromRoomProfitPerSecond),
                                 Amount(BottlerProfitPerSecond),
                                 Amount(DispensaryProfitPerSecond),
                                 Amount(ProfitPerSecond),
                                 std::to_string(TokinBalance),
                                 std::to_string(GemsSpent),
                                 WithCommas(IAPSpent),
                                 std::to_string(AdsWatched),
                                 Amount(EventCashEarned),
                                 std::to_string(RewardEarnedCount),
                                 StateSnapshotId,
                                 Notes};
  std::string row;
  for (const std::string& column : columns) {
    // The address tells the first column from the rest, so an empty cell still keeps its tab: 26
    // columns are joined by 25 tabs. No line end is added here; RecordSnapshot puts one behind the
    // stored row.
    if (&column != columns) row += '\t';
    row += column;
  }
  return row;
}

}  // namespace Tools::Playtest
