#pragma once

#include "game/Core/Money.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

// The player stands at "1", whose rows "near" and "far" have two tables each; "2" and the tutorial have one
// row. A table's first level costs 100, and each level twice the one before. A room's level costs 100, and
// yields ten times its number. Tables and rooms have milestones at the levels 1, 10, 25 and 50.
class PlacesTest : public EconomyTest {
 protected:
  PlacesTest();

  // These root keys take the place of the usual ones.
  static void ConfigureWith(std::string_view rootKeys);
  Tovra::PlotState& Plant(int index, std::string_view strain, int level = 1);
  void Learn(std::string_view skill);
  // Gives the placement id of the manager, whose boost runs.
  int Activate(std::string_view manager);

  FakeServices services;
  Engine::Lifetime listener;
  Tovra::GrowLocationState& location = StandAt("1");
  Tovra::CountryState& country = *state->FindOrCreateCountryState("1");
};
