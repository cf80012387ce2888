/*
 * Checks the countdown timers of a saved game: how they advance, which one ends next and what it
 * costs in gems to skip the wait. The timers live in the game state, so the tests write them there
 * directly, and without a state nothing is kept.
 */
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"

using namespace Tovra;

namespace {

struct TimerManagerTest : EconomyTest {
  TimerManager& timers = *TimerManager::Instance();
};

}  // namespace

TEST_F(TimerManagerTest, TimersRunOnBelowZeroAndOnlyRunningOnesAreNext) {
  EXPECT_EQ(timers.TimeUntilNextTimerFinishes(), -1);
  state->Business->CountdownTimers = {{"a", 102}, {"b", 0}, {"c", -5}, {"d", 12}};
  // "b" and "c" are at or below zero and no longer run, so "d" is next. After 12 seconds "d" has
  // ended, "a" has 90 left and "c" goes on to -17.
  EXPECT_EQ(timers.TimeUntilNextTimerFinishes(), 12);
  timers.AdvanceTimers(12);
  EXPECT_EQ(timers.TimeUntilNextTimerFinishes(), 90);
  EXPECT_EQ(timers.GetTimeLeft("c"), -17);
  EXPECT_EQ(timers.GetTimeLeftFormatted("a", 2), "1m 30s");
  EXPECT_TRUE(timers.HasFinished("d", false));
  EXPECT_FALSE(timers.HasFinished("a", true));

  timers.RemoveTimer("d");
  EXPECT_FALSE(timers.HasFinished("d", false));
  // A removed timer has not finished; it does not exist, and asking for its time gives the
  // fallback.
  EXPECT_EQ(timers.GetTimeLeft("d", 7), 7);
}

TEST_F(TimerManagerTest, WithoutAGameThereAreNoTimers) {
  GameStateManager::SetState(nullptr);
  // This is dropped quietly instead of failing for lack of a state.
  timers.SetTimeLeft("a", 5);
  timers.AdvanceTimers(1);
  EXPECT_FALSE(timers.HasTimer("a"));
}

TEST_F(TimerManagerTest, ASkipIsNeverFreeWhateverTheRows) {
  Configure(R"("timeSkipCosts": [{"miS": 60, "maS": 3600, "miG": 2, "maG": 20},
      {"miS": 5000, "maS": 5000, "miG": 30, "maG": 40}, {"miS": 6000, "maS": 6002, "miG": 50, "maG": 51}])");
  // 1830 lies halfway between 60 and 3600, so it costs halfway between 2 and 20, which is 11. 6001
  // comes to 50.5 and is rounded up to 51. A wait of no time still costs one gem, and an endless
  // one stops at two billion, which an int can hold.
  for (const auto& [seconds, gems] : {std::pair(0.0, 1),
                                      {60, 1},
                                      {1830, 11},
                                      {3800, 21},
                                      {4900, 30},
                                      {6001, 51},
                                      {5700, 50},
                                      {1e300, 2'000'000'000}}) {
    EXPECT_EQ(timers.GemCostToSkip(seconds), gems) << seconds;
  }
}
