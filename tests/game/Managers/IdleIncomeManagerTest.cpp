/*
 * Raises the time sync that follows an absence and checks what the player gets to see: first the
 * ad reward, then the income of the last absence. Both wait until their screens can leave, and
 * WaitingToShow tells whether income is still held back.
 */
#include "game/Managers/GameStateManager.h"
#include "game/Managers/IdleIncomeManager.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using enum Presentation::Leave;
using testing::ElementsAre;
using testing::IsEmpty;

struct IdleIncomeManagerTest : SmallWorldTest {
  IdleIncomeManagerTest() { state->HasCompletedTutorial = true; }

  void Return(double seconds, double income) {
    gameStateManager()->OnTimeSync.Raise({seconds, income, TimestepReason::Sync});
    RunFrames(2);
  }

  IdleIncomeManager& idleIncome = *IdleIncomeManager::Instance();
};

TEST_F(IdleIncomeManagerTest, TheRewardComesFirstAndThenTheLastAbsenceEachWhenNothingIsInTheWay) {
  screens.RewardLeave = screens.IncomeLeave = Later;
  Return(600, 1);
  // The second absence replaces the first one, so "idle income 2" is all that is shown in the end.
  Return(600, 2);
  EXPECT_THAT(services.Calls, IsEmpty());
  screens.RewardLeave = Now;
  RunFrames(2);
  EXPECT_THAT(services.Calls, ElementsAre("ad reward"));
  EXPECT_TRUE(idleIncome.WaitingToShow());
  screens.IncomeLeave = Now;
  RunFrames(2);
  EXPECT_THAT(screens.Seen, ElementsAre("idle income 2"));
  EXPECT_FALSE(idleIncome.WaitingToShow());
}

TEST_F(IdleIncomeManagerTest, NothingIsWaitedForWhenNothingWillBeShown) {
  // Each case misses one condition: one second short of 600, no income, no finished tutorial, or a
  // screen that will never come.
  const struct {
    double Seconds, Income;
    bool HasCompletedTutorial;
    Presentation::Leave Leave;
  } cases[] = {{599, 5, true, Now}, {600, 0, true, Now}, {600, 5, false, Now}, {600, 5, true, Never}};
  services.HasTutorials = true;
  for (const auto& test : cases) {
    state->HasCompletedTutorial = test.HasCompletedTutorial;
    screens.RewardLeave = screens.IncomeLeave = test.Leave;
    Return(test.Seconds, test.Income);
    EXPECT_FALSE(idleIncome.WaitingToShow()) << &test - cases;
  }
  EXPECT_THAT(screens.Seen, IsEmpty());
  // The reward does not depend on the income, so the three cases that may show it get it, and only
  // Never holds it back.
  EXPECT_EQ(CountCalls("ad reward"), 3);
}

}  // namespace
}  // namespace Tovra
