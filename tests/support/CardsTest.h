#pragma once

#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/FakeServices.h"
#include "tests/support/SmallBusinessTest.h"

// The small business with cards to collect; the rules have started. Level 2 of any card costs 10 cards and 30
// tokins, and level 3, the top, 20 and 50. The strains are "Plain" and "Rich" (rare), at level 1 with 2 and 1
// seeds, and the locked "Mild"; they are worth 1, 3 and 0.25 times their level. The managers "Grower",
// "Bottler" (rare), "Seller" (bought with cash, reused for gems) and "Stranger" (of a locked country) are
// locked; they boost for 60 seconds and cool down for 600, and "Grower" raises profit to one more than his
// level.
class CardsTest : public SmallBusinessTest {
 protected:
  CardsTest();

  // With further root keys.
  static void ConfigureCards(std::string_view rootKeys = R"("trades": [])");
  // Joins "eventA", whose balance file has that type and those keys, without going there.
  Tovra::EventState& StartEvent(std::string_view type, std::string_view keys = R"("trades": [])");
  // A card event with the strain "Guest" and the manager "Host", both rare, whose level 2 costs 3 cards.
  Tovra::EventState& StartCardEvent(std::string_view keys = R"("trades": [])");

  Tovra::StrainState& Strain(std::string_view key) { return *state->FindOrCreateStrainState(key, {}); }
  Tovra::ManagerState& Manager(std::string_view key) { return *state->FindOrCreateManagerState(key, {}); }
  // In the first row or the room of the manager's role.
  static Tovra::ManagerLocationState& Place(Tovra::GrowLocationState& location, std::string_view key);
  // The manager's row of level 1, to be changed by the test.
  static Tovra::ManagerUpgradeSettings& FirstUpgradeOf(std::string_view key);
  static void Wait(double seconds) {
    Tovra::GameStateManager::Instance()->AddSeconds(seconds, Tovra::TimestepReason::Sync);
  }

  FakeServices services;
  FakeScreens screens;
  Engine::Lifetime listener;
};
