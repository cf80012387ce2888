#pragma once

#include "game/Managers/Places/GrowLocationManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/FakeServices.h"

// The rules in a world of round numbers. Country "1" has the locations "1" to "3", country "2" has "6" to
// "8", and country "3" is switched off. The player stands at "1" and has no cash. A table's first level costs
// 1, and each level twice the one before.
class SmallWorldTest : public EconomyTest {
 protected:
  SmallWorldTest();

  // With these root keys besides.
  void ConfigureWith(std::string_view rootKeys);
  // Joins "eventA", of that type, and stands there. Its milestones are those of the main game.
  Tovra::EventState& EnterEvent(std::string_view type);
  void PutEventBalance(std::string_view type);

  Tovra::GrowLocationState& Location(std::string_view id);
  // Unlocks it and its country without paying.
  Tovra::GrowLocationState& Open(std::string_view id);
  double Cash(std::string_view countryId);
  void SetCash(std::string_view countryId, double cash);
  Engine::Ptr<Tovra::PlotState> Plant(std::string_view locationId, int index, int level = 1);
  // Moves the trusted clock and nothing else.
  void PassTime(std::int64_t seconds);
  int CountCalls(std::string_view call) const;

  Tovra::GrowLocationManager& locations = *Tovra::GrowLocationManager::Instance();
  FakeServices services;
  FakeScreens screens;
  Engine::Lifetime listener;
};
