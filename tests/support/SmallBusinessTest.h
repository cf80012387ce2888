#pragma once

#include "game/Economy/GameStateQuery.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"

// The unlocked locations "1", where the player stands, and "2", in a world of round numbers. Each has a row
// of three tables, which yield 10, 20 and 30 a level and cycle, and double at level 10. A cycle takes 10
// seconds with the strain "Plain" and with "Rich", which is worth three times as much. A room's rate is its
// level.
class SmallBusinessTest : public EconomyTest {
 protected:
  SmallBusinessTest();

  // With further root keys, which may bring strains of their own.
  static void ConfigureWith(std::string_view rootKeys);
  static Tovra::DefaultSettings& Tunables();
  // Without passing its milestones.
  static Tovra::PlotState& Plant(Tovra::GrowLocationState& location, int index, std::string_view strain,
                                 int level);
  static void SetRates(Tovra::GrowLocationState& location, int growRoom, int processingRoom, int dispensary);

  Tovra::GrowLocationState* first = nullptr;
  Tovra::GrowLocationState* second = nullptr;
};
