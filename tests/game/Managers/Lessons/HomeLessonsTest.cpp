/*
 * Asks single lessons of the first towns when they are due and when they count as known, by
 * changing the saved state that they read. The fixture fixes the clock and unlocks town 1, and the
 * tests then change cash, levels, the place or an event's state and ask again.
 */
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedChallenges.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

// The first town of the shipped world.
class HomeLessonsTest : public EconomyTest {
 protected:
  HomeLessonsTest() {
    SetNow(1'800'000'000);
    town.IsUnlocked = true;
  }

  // This initializer runs before the constructor's body, so the player already stands in town 1
  // when the clock is set. The reference goes on meaning town 1 after a test has moved him.
  GrowLocationState& town = StandAt("1");
};

TEST_F(HomeLessonsTest, TheFirstRenovationIsTaughtWhenItIsPaidAndTwoRowsAreAdded) {
  const Lesson& lesson = LessonCalled("RenovateTutorialManager");
  const double price = town.NextPrestige()->Cost();
  // Both conditions are needed: one row with the full price is not enough, nor are two rows with
  // half of it.
  for (const auto& [rows, cash, isDue] :
       {std::tuple{1, price, false}, {2, price / 2, false}, {2, price, true}}) {
    town.ExpansionsAdded = rows;
    town.countryState()->SetCash(cash);
    EXPECT_EQ(lesson.IsDue(), isDue) << rows << " rows added, " << cash;
  }
  EXPECT_FALSE(lesson.IsKnown());
  town.PrestigeCount = 1;
  EXPECT_TRUE(lesson.IsKnown());
  StandAt("2");
  EXPECT_FALSE(lesson.HasPlace());
}

TEST_F(HomeLessonsTest, ThePickMeUpIsHisOnceHoweverItsLessonEnds) {
  const Lesson& lesson = LessonCalled("BoostTutorialManager");
  // Given twice, as if the lesson had ended in two ways, the item still has to be counted once.
  for (int time = 0; time < 2; time++) lesson.Give();
  EXPECT_EQ(InventoryManager::CountItem(GameSettingsManager::Defaults().TutorialBoostKey), 1);
}

TEST_F(HomeLessonsTest, WhoHasRaisedARoomOnceIsNotTaughtThatInANewTown) {
  const Lesson& lesson = LessonCalled("ProcessingTutorialManager");
  StandAt("2");
  EXPECT_FALSE(lesson.IsKnown());
  // The levels go to town 1 while the player stands in town 2, so what he knows is not read from
  // his present place alone.
  town.ProcessingRoom->AddLevels(9);
  EXPECT_TRUE(lesson.IsKnown());
}

TEST_F(HomeLessonsTest, APowerStationIsTaughtWhereItCanBeChargedAndToNobodyWhoHasDoneSoTwice) {
  const Lesson& lesson = LessonCalled("PowerStationTutorial");
  state->FindOrCreateCountryState("3")->IsUnlocked = true;
  EXPECT_FALSE(lesson.IsDue());
  // Before either payment the lesson is due but not known, so one charge is not enough. After town
  // 1 and then town 2 have paid, two charges make it known.
  for (const char* payer : {"1", "2"}) {
    state->FindOrCreateCountryState(payer)->SetCash(1e60);
    EXPECT_TRUE(lesson.IsDue());
    EXPECT_FALSE(lesson.IsKnown());
    PowerStationManager::TryLevelUpPowerStationGenerator("3", payer);
  }
  EXPECT_TRUE(lesson.IsKnown());
}

TEST_F(HomeLessonsTest, WhoeverHasJoinedHisFirstEventIsLedThereUntilHeHasBeenThere) {
  const Lesson& lesson = LessonCalled("StarterEventManager");
  EventState& event = *state->Challenges->FindOrCreateEventState("eventLemonade");
  event.StartedTimestamp = 1'800'000'000;
  EXPECT_FALSE(lesson.IsKnown());
  // Having started the event does not end the lesson, but any time spent in it does, here 1.
  event.GameTimeSpentInEvent = 1;
  EXPECT_TRUE(lesson.IsKnown());
}

TEST_F(HomeLessonsTest, NobodyLosesHisFirstEventBeforeHeIsDrawnForItsTest) {
  // A configured test alone must not mark the lesson as known.
  Configure(R"("testGroups": [{"k": "starter_event", "o": 100, "sts": 1, "ets": 4000000000}])");
  EXPECT_FALSE(LessonCalled("StarterEventManager").IsKnown());
}

}  // namespace
}  // namespace Tovra
