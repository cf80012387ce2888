/*
 * Holds one reading of a live event, taken by FromEventState and written out by ToTabSeparated. It
 * keeps plain values and no link to the event, so it stays as it was while play goes on.
 */
#pragma once

#include <string>

#include "game/Forward.h"

namespace Tools::Playtest {

// How a player stands in a live event: a row of tab-separated values.
struct EventStatsSnapshot {
  static EventStatsSnapshot FromEventState(Tovra::EventState& event);

  std::string ToTabSeparated() const;

  int SessionNumber = 0;
  double HoursSinceEventStart = 0;
  double HoursRemainInEvent = 0;
  int FreeSeedsCount = 0;
  int TotalSeedsCount = 0;
  int RowCount = 0;
  int RenovationLevel = 0;
  int DispensaryLevel = 0;
  int BottlingLevel = 0;
  std::string Bottleneck;
  // These four are clock texts, made when the snapshot is taken, not numbers of seconds.
  std::string TimeToNextRow;
  std::string TimeToNextRoom;
  std::string TimeToNextBottlerMilestone;
  std::string TimeToNextDispensaryMilestone;
  double GromRoomProfitPerSecond = 0;
  double BottlerProfitPerSecond = 0;
  double DispensaryProfitPerSecond = 0;
  double ProfitPerSecond = 0;
  int TokinBalance = 0;
  int GemsSpent = 0;
  double IAPSpent = 0;
  int AdsWatched = 0;
  double EventCashEarned = 0;
  int RewardEarnedCount = 0;
  // Filled in by hand.
  std::string StateSnapshotId;
  std::string Notes;
};

}  // namespace Tools::Playtest
