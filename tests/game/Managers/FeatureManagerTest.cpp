/*
 * Checks when each feature of the game opens, in a small world with a clock that the tests move
 * on. Time passes, frames run, and the names of the open features are compared as one line of
 * text. A feature can come because it is needed, because its lesson is done or it is opened
 * directly, or because enough time has gone by.
 */
#include "engine/Records/EnumNames.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

constexpr int Day = 86'400;

// In a world where each feature is of use from the start.
struct FeatureManagerTest : SmallWorldTest {
  FeatureManagerTest() {
    EventManager::FindEventSetting("eventA")->SetStartTimestamp(0);
    state->Guidance->HasCompletedTutorial = true;
    // A zero for each feature stands for a game in which they come in turn. An empty list is
    // something else: the last test clears it, and all features are open at once.
    state->Guidance->FeatureOpenings.assign(FeatureCount, 0);
  }

  // The names come in the order of the enum and not in that of opening, so a newcomer can appear
  // in the middle of the text. The time adds up over the calls of one test.
  std::string OpenAfter(int seconds) {
    PassTime(seconds);
    RunFrames();
    std::string open;
    for (int number = 0; number < FeatureCount; number++) {
      const auto feature = static_cast<Feature>(number);
      if (FeatureManager::IsOpen(feature))
        open += (open.empty() ? "" : " ") + std::string(Engine::EnumName(feature));
    }
    return open;
  }

  const TutorialGates::FirstLesson lesson;
};

TEST_F(FeatureManagerTest, NewcomersNeverWaitForWhatTheyNeed) {
  EXPECT_EQ(OpenAfter(1), "LevelsAtATime");
  SetCash("1", 200);
  EXPECT_EQ(OpenAfter(1), "LevelsAtATime Map") << "he can buy the next town";
  SetCash("1", 0);
  EXPECT_EQ(OpenAfter(1), "LevelsAtATime Map") << "and keeps the way there";
}

TEST_F(FeatureManagerTest, TheMapDoesNotComeWithTheWayOutOfTheGarage) {
  StandAt("Tutorial");
  SetCash("1", 200);
  EXPECT_EQ(OpenAfter(1).find("Map"), std::string::npos);
}

TEST_F(FeatureManagerTest, NorDoTheGoalsThoughThatIsARenovation) {
  StandAt("Tutorial").PrestigeCount = 1;
  for (int feature = 0; feature < FeatureCount; feature++) OpenAfter(120);
  EXPECT_EQ(OpenAfter(1).find("Goals"), std::string::npos);
}

TEST_F(FeatureManagerTest, EachComesWithItsLessonOrOnceThatHasFailedToCome) {
  EXPECT_EQ(OpenAfter(1), "LevelsAtATime");
  EXPECT_EQ(OpenAfter(Day / 2), "LevelsAtATime");
  state->Guidance->HasCompletedGoalsTutorial = true;
  FeatureManager::Open(Feature::Tables);
  EXPECT_EQ(OpenAfter(1), "LevelsAtATime Goals Tables");
  // The waits add up to 1 + 43,200 + 1 + 43,200 = 86,402 seconds, just over a day, so Managers
  // comes without its lesson. Boosts then needs a further 120 seconds, of which the first 60 are
  // not enough.
  EXPECT_EQ(OpenAfter(Day / 2), "LevelsAtATime Managers Goals Tables");
  EXPECT_EQ(OpenAfter(60), "LevelsAtATime Managers Goals Tables") << "the next one takes its time";
  EXPECT_EQ(OpenAfter(60), "LevelsAtATime Managers Goals Boosts Tables");
}

TEST_F(FeatureManagerTest, AGameFromBeforeTheyCameInTurnKeepsAllThatItHad) {
  state->Guidance->FeatureOpenings.clear();
  Open("2");
  EXPECT_EQ(OpenAfter(1), "LevelsAtATime Managers Map Goals Boosts Tables");
}

}  // namespace
}  // namespace Tovra
