#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Forward.h"

namespace Tools::Playtest {

// How a town stands.
struct LocationStatsSnapshot {
  static LocationStatsSnapshot FromLocationState(Tovra::GrowLocationState& location);

  // All but its id, which stands in the columns' names.
  void Fields(Engine::FieldList& f);

  std::string LocationId;
  bool IsUnlocked = false;
  int PrestigeLevel = 0;
  int DispensaryLevel = 0;
  int BottlingLevel = 0;
  int GrowRooms = 0;
  int RowsPlanted = 0;
  std::string Bottleneck;
  // This one and the last are columns that are filled in by hand.
  std::string PreviousBottleneck;
  double DispensaryPPS = 0;
  double BottlingPPS = 0;
  double GrowRoomPPS = 0;
  // Seconds.
  double TimeToNextRow = 0;
  double TimeToNextDispensaryMilestone = 0;
  double TimeUntilNextBottlingMilestone = 0;
  double TimeSinceBottleneckSwitch = 0;
};

}  // namespace Tools::Playtest
