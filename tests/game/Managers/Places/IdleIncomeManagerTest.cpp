/*
 * Checks when the income of an absence is shown, how several absences are added up and what
 * survives a restart. A time sync raised through Return reaches the manager, which shows its
 * screens in the frames that follow. The scripted screens can put off or refuse the ad reward and
 * the idle income, and a waiting reward holds back the income behind it. What has not been
 * collected is carried on until MarkCollected is called. The last test looks at the earning
 * itself, for an event that ends during the absence.
 */
#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using enum Presentation::Leave;
using testing::ElementsAre;
using testing::IsEmpty;

struct IdleIncomeManagerTest : SmallWorldTest {
  IdleIncomeManagerTest() { state->Guidance->HasCompletedTutorial = true; }

  void Return(double seconds, double income) {
    // The event only notes the absence; the frames after it are what lets the manager show
    // something.
    GameStateManager::Instance()->OnTimeSync.Raise({seconds, income, TimestepReason::Sync});
    RunFrames(2);
  }

  Engine::Ref<IdleIncomeManager> idleIncome{*IdleIncomeManager::Instance()};
};

TEST_F(IdleIncomeManagerTest, TheRewardComesFirstAndThenAllAbsencesEachWhenNothingIsInTheWay) {
  // Both screens put the manager off, so the two absences gather behind the reward and come out as
  // one, 1 + 2 = 3.
  screens.RewardLeave = screens.IncomeLeave = Later;
  state->Commerce->adRewardInfo = Engine::MakePtr<AdRewardInfo>();
  Return(600, 1);
  Return(600, 2);
  EXPECT_TRUE(state->Commerce->adRewardInfo);
  screens.RewardLeave = Now;
  RunFrames(2);
  EXPECT_FALSE(state->Commerce->adRewardInfo);
  // The reward is gone, but the income has a gate of its own and still waits.
  EXPECT_TRUE(idleIncome->WaitingToShow());
  screens.IncomeLeave = Now;
  RunFrames(2);
  EXPECT_THAT(screens.Seen, ElementsAre("idle income 3"));
  EXPECT_FALSE(idleIncome->WaitingToShow());
}

TEST_F(IdleIncomeManagerTest, ASmallCorrectionOfTheClockLeavesAnAbsenceThatWaits) {
  screens.RewardLeave = Later;
  Return(600, 1);
  // Three seconds are no absence: they neither replace the waiting income nor add their 2 to it.
  Return(3, 2);
  screens.RewardLeave = Now;
  RunFrames(2);
  EXPECT_THAT(screens.Seen, ElementsAre("idle income 1"));
}

TEST_F(IdleIncomeManagerTest, AnAbsenceThatWasNotCollectedIsShownAgainAtTheNextStart) {
  screens.IncomeLeave = Later;
  Return(600, 1);
  // Plays a restart by replacing the manager on the same object, so that only saved data carries
  // over. The frames in between let the new manager start before the time sync reaches it. Returns
  // what was shown and empties the list for the next round.
  const auto startAgain = [this](double seconds, double income) {
    Engine::SceneObject& object = idleIncome->Object();
    idleIncome->Destroy();
    idleIncome = object.Add<IdleIncomeManager>();
    RunFrames(2);
    Return(seconds, income);
    return std::exchange(screens.Seen, {});
  };
  startAgain(3, 0);
  startAgain(600, 4);
  screens.IncomeLeave = Now;
  // The 1 of the first absence and the 4 of the second, both kept across restarts; the short
  // returns added nothing.
  EXPECT_THAT(startAgain(3, 0), ElementsAre("idle income 5"));
  // Nor does it count at another place.
  StandAt("Tutorial");
  EXPECT_THAT(startAgain(600, 8), ElementsAre("idle income 8"));
  IdleIncomeManager::MarkCollected();
  EXPECT_THAT(startAgain(3, 0), IsEmpty());
}

TEST_F(IdleIncomeManagerTest, WhoFallsAsleepOverOneAbsenceIsToldOfTheNightsOnceHeHasCollectedIt) {
  // Shown at once, but not collected until MarkCollected below. The later absences must not be
  // mixed with it: they make 4 + 8 = 12, without the 1.
  Return(600, 1);
  screens.RewardLeave = Later;
  Return(600, 4);
  Return(600, 8);
  IdleIncomeManager::MarkCollected();
  screens.RewardLeave = Now;
  RunFrames(2);
  EXPECT_THAT(screens.Seen, ElementsAre("idle income 1", "idle income 12"));
}

TEST_F(IdleIncomeManagerTest, NothingIsWaitedForWhenNothingWillBeShown) {
  // Each case fails one condition: a second short of 600, no income, an unfinished tutorial, and a
  // screen that will never come. The ad reward is still taken in the first three and stays only in
  // the last.
  const struct {
    double Seconds, Income;
    bool HasCompletedTutorial;
    Presentation::Leave Leave;
  } cases[] = {{599, 5, true, Now}, {600, 0, true, Now}, {600, 5, false, Now}, {600, 5, true, Never}};
  const TutorialGates::FirstLesson lesson;
  for (const auto& test : cases) {
    state->Guidance->HasCompletedTutorial = test.HasCompletedTutorial;
    screens.RewardLeave = screens.IncomeLeave = test.Leave;
    state->Commerce->adRewardInfo = Engine::MakePtr<AdRewardInfo>();
    Return(test.Seconds, test.Income);
    EXPECT_FALSE(idleIncome->WaitingToShow()) << &test - cases;
    EXPECT_EQ(static_cast<bool>(state->Commerce->adRewardInfo), test.Leave == Never);
  }
  EXPECT_THAT(screens.Seen, IsEmpty());
}

TEST_F(IdleIncomeManagerTest, AnEventThatEndsMeanwhileHasEarnedUpToItsEnd) {
  constexpr int Hour = 3600;
  GameConfigData::CurrentData()->Settings.Defaults->MaxSecondsIdleIncome = 24 * Hour;
  EnterEvent("Cash");
  const Engine::Ptr<EventSetting>& event = GameSettingsManager::Settings().Events.front();
  // A day long and begun a day ago, so the event ends at this very moment.
  event->SetStartTimestamp(TimeManager::Time() - 24 * Hour);
  event->DurationDays = 1;
  Plant("eventA", 1);
  // The player leaves the event, so that its income gathers as uncollected cash.
  StandAt("1");
  const double rate = GameStateQuery::Instance()->LocationProfitPerSecond("eventA");
  ASSERT_GT(rate, 0);
  // First the end is one hour back, so a two-hour absence covers one hour of the event. Then two
  // more hours pass, and the whole absence lies after the end and earns nothing.
  for (const int hours : {1, 2}) {
    PassTime(hours * Hour);
    Location("eventA").UncollectedCash = 0;
    GameStateManager::Instance()->AddSeconds(2 * Hour, TimestepReason::Sync);
    EXPECT_NEAR(Location("eventA").UncollectedCash, hours == 1 ? rate * Hour : 0, rate);
  }
}

}  // namespace
}  // namespace Tovra
