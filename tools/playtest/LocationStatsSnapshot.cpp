/*
 * Reads one town's levels, rates and waiting times into plain values and lists them as named
 * fields. PlayerStatsSnapshot takes one for each town of the first country and, through AddFields,
 * turns the fields into columns behind the player's own.
 */
#include "tools/playtest/LocationStatsSnapshot.h"

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Economy/TimeToEarnQuery.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tools::Playtest {

using namespace Tovra;

LocationStatsSnapshot LocationStatsSnapshot::FromLocationState(GrowLocationState& location) {
  // Held as a copy that serves the bottleneck and the three PPS figures alike, so these four agree
  // with each other.
  const LocationRates rates = GameStateQuery::Instance()->Rates().RatesOf(location.LocationId);
  LocationStatsSnapshot snapshot;
  snapshot.LocationId = location.LocationId;
  snapshot.IsUnlocked = location.IsUnlocked;
  snapshot.PrestigeLevel = location.PrestigeCount;
  snapshot.DispensaryLevel = location.Dispensary->Level;
  snapshot.BottlingLevel = location.ProcessingRoom->Level;
  // One room is counted beyond the expansions: none added gives 1, two give 3.
  snapshot.GrowRooms = location.ExpansionsAdded + 1;
  snapshot.RowsPlanted = location.AssignedPlotCount();
  snapshot.Bottleneck = Engine::EnumName(rates.Bottleneck());
  snapshot.DispensaryPPS = rates.Dispensary;
  snapshot.BottlingPPS = rates.ProcessingRoom;
  snapshot.GrowRoomPPS = rates.GrowRoom;
  // The waiting times stay numbers here, where EventStatsSnapshot makes clock texts of them.
  snapshot.TimeToNextRow = TimeToEarnQuery::TimeToNextRow(location);
  snapshot.TimeToNextDispensaryMilestone = TimeToEarnQuery::TimeToNextMilestone(*location.Dispensary);
  snapshot.TimeUntilNextBottlingMilestone = TimeToEarnQuery::TimeToNextMilestone(*location.ProcessingRoom);
  return snapshot;
}

// The order here is that of the columns. PreviousBottleneck and TimeSinceBottleneckSwitch are
// listed although FromLocationState does not set them, which keeps their places in the row.
void LocationStatsSnapshot::Fields(Engine::FieldList& f) {
  f("IsUnlocked", IsUnlocked);
  f("PrestigeLevel", PrestigeLevel);
  f("DispensaryLevel", DispensaryLevel);
  f("BottlingLevel", BottlingLevel);
  f("GrowRooms", GrowRooms);
  f("RowsPlanted", RowsPlanted);
  f("Bottleneck", Bottleneck);
  f("PreviousBottleneck", PreviousBottleneck);
  f("DispensaryPPS", DispensaryPPS);
  f("BottlingPPS", BottlingPPS);
  f("GrowRoomPPS", GrowRoomPPS);
  f("TimeToNextRow", TimeToNextRow);
  f("TimeToNextDispensaryMilestone", TimeToNextDispensaryMilestone);
  f("TimeUntilNextBottlingMilestone", TimeUntilNextBottlingMilestone);
  f("TimeSinceBottleneckSwitch", TimeSinceBottleneckSwitch);
}

}  // namespace Tools::Playtest
