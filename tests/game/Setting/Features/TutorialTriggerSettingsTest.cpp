/*
 * Checks when a tutorial trigger fires, as the player's tables, renovations and current location
 * change. StandAt moves the player and returns that location's state, so its calls are steps of
 * the test and their order matters.
 */
#include <gmock/gmock.h>

#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

struct TutorialTrigger : EconomyTest {
  TutorialTriggerSettings trigger{.LocationId = "1", .TableNumber = 1, .MilestoneNumber = 1};
};

TEST_F(TutorialTrigger, WaitsForAPlantedTableToPassItsMilestone) {
  EXPECT_FALSE(trigger.AreConditionsMet());
  // Asking the trigger must not create a state for a location that has none.
  EXPECT_FALSE(state->FindLocationState("1"));

  const auto table = StandAt("1").FindOrCreatePlot(1);
  table->StrainKey = "Strain1";
  // MilestoneNumber 1 is met at the entry with index 1, the second milestone, and exactly at its
  // level, not one below.
  const int secondMilestone = table->MilestoneSettings()[1]->Level;
  table->Level = secondMilestone - 1;
  EXPECT_FALSE(trigger.AreConditionsMet());
  table->Level = secondMilestone;
  EXPECT_TRUE(trigger.AreConditionsMet());
  table->StrainKey.clear();
  EXPECT_FALSE(trigger.AreConditionsMet());
}

TEST_F(TutorialTrigger, IsMetByTheSecondRenovationAndAwayFromALocationThatThePlayerHasPassed) {
  StandAt("1").PrestigeCount = 2;
  EXPECT_TRUE(trigger.AreConditionsMet());
  // One renovation is not enough by itself. From elsewhere the trigger is met only once location 2
  // is unlocked, and going back to location 1 undoes that.
  StandAt("1").PrestigeCount = 1;
  StandAt("2");
  EXPECT_FALSE(trigger.AreConditionsMet());
  StandAt("2").IsUnlocked = true;
  EXPECT_TRUE(trigger.AreConditionsMet());
  StandAt("1");
  EXPECT_FALSE(trigger.AreConditionsMet());
}

}  // namespace
}  // namespace Tovra
