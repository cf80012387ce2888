/*
 * Checks what a step of time does to cash, timers, play time and announcements, depending on its
 * length and its reason. The fixture gives two locations fixed rates of 10 and 7 a second, so the
 * expected sums can be worked out by hand. Steps are fed straight into the manager, and a listener
 * collects the seconds of those it announces.
 */
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/VIPState.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;
using namespace std::chrono;
using enum TimestepReason;

namespace {

struct GameStateManagerTest : SmallBusinessTest {
  GameStateManagerTest() {
    SetRates(*first, 10, 10, 10);
    SetRates(*second, 7, 7, 7);
    manager.OnTimeSync.Subscribe(listener,
                                 [this](const Timestep& step) { announced.push_back(step.Seconds); });
  }
  // A test may have put a local object in here, which is gone once its body ends.
  ~GameStateManagerTest() override { Presentation::Replacement = nullptr; }

  double Cash() const { return first->countryState()->Cash(); }

  GameStateManager& manager = *GameStateManager::Instance();
  Engine::Lifetime listener;
  std::vector<double> announced;
};

}  // namespace

TEST_F(GameStateManagerTest, AnAbsencePaysUpToTheLimitAndABoostForAsLongAsItLasted) {
  GlobalAdBoostManager::ExtendLocationBoost("1", 600);
  TimerManager::Instance()->SetTimeLeft("late", 9000);
  manager.AddSeconds(10'800, Sync);
  // Three hours pass but two are paid, 7200 seconds. The boost doubles the first 600 of them: 600
  // * 20 + 6600 * 10 = 78,000.
  EXPECT_EQ(Cash(), 600 * 20 + 6600 * 10);
  EXPECT_EQ(manager.CurrentTimeStep.Income, Cash());
  EXPECT_EQ(second->UncollectedCash, 7200 * 7);
  // Timers are not subject to the limit: 9000 - 10,800 = -1800.
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("late"), -1800);
  EXPECT_EQ(state->Totals->TimeSpentInGame, 0);
  EXPECT_EQ(manager.CurrentTimeStep.ToString(), "[Timestep Seconds=3h, Income=78 K, Reason=Sync]");
}

TEST_F(GameStateManagerTest, AVipWhoseStatusEndedWhileHeWasAwayEarnedAsOneUntilThen) {
  SetNow(10'000);
  state->vipState()->SubscriptionInfo = Engine::MakePtr<SubscriptionStatus>();
  // The step of 200 seconds runs from 9,800 to 10,000, so the status covers its first half. The
  // rate asked for now is already the plain 10, and the pay has to be split: 100 * 20 + 100 * 10 =
  // 3000.
  state->vipState()->SubscriptionInfo->ExpireTs = 9'900;
  EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond("1"), 10);
  manager.AddSeconds(200, Sync);
  EXPECT_NEAR(Cash(), 100 * 20 + 100 * 10, 0.1);
}

TEST_F(GameStateManagerTest, FramesLeaveTheFloorInViewToEarnItsOwnCash) {
  manager.AddSeconds(0.5, Ticks);
  EXPECT_EQ(manager.CurrentTimeStep.Income, 5);
  // The 5 counts as income of the step but is not credited here, since the floor in view brings in
  // its own cash; crediting it as well would pay twice.
  EXPECT_EQ(Cash() + first->UncollectedCash, 0);
  EXPECT_EQ(second->UncollectedCash, 3.5);

  struct : Presentation, TravelPresentation {
    TravelPresentation& Travel() override { return *this; }
    bool IsCountryMapShowing() const override { return true; }
  } map;
  Presentation::Replacement = &map;
  // Locked, the second location earns nothing more and stays at 3.5, while the first now collects
  // its 5 because the map hides its floor.
  second->IsUnlocked = false;
  manager.AddSeconds(0.5, Ticks);
  EXPECT_EQ(manager.CurrentTimeStep.Income, 0);
  EXPECT_EQ(first->UncollectedCash, 5);
  EXPECT_EQ(second->UncollectedCash, 3.5);

  // Who leaves the game with the map open is welcomed back like everybody else.
  manager.AddSeconds(100, Sync);
  EXPECT_EQ(manager.CurrentTimeStep.Income, 1000);
  EXPECT_EQ(Cash(), 1000);
  EXPECT_EQ(first->UncollectedCash, 5);
}

TEST_F(GameStateManagerTest, AStepThatIsNoStretchOfTimeChangesNothing) {
  TimerManager::Instance()->SetTimeLeft("wait", 5);
  // Infinity and NaN are tried too, as either would spoil every sum it is added to.
  for (const double seconds : {0.0, -3.0, std::nan(""), HUGE_VAL}) manager.AddSeconds(seconds, Sync);
  EXPECT_EQ(Cash(), 0);
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("wait"), 5);
}

TEST_F(GameStateManagerTest, JumpsOfMoreThanASecondAreAnnouncedAndHeldBackUntilTheBootTakesThem) {
  // A jump must be longer than one second, so the 1 is neither announced nor held, which leaves 40
  // + 20 = 60 seconds and 600 in income. The boost step is not announced, and the bootup step is
  // announced without joining the held sum.
  for (const double seconds : {40, 1, 20}) manager.AddSeconds(seconds, Sync);
  manager.AddSeconds(5, Boost);
  manager.AddSeconds(6, Bootup);
  const std::optional<Timestep> held = manager.ConsumePendingSync();
  ASSERT_TRUE(held);
  EXPECT_EQ(held->Seconds, 60);
  EXPECT_EQ(held->Income, 600);

  manager.AddSeconds(1.5, Sync);
  // Once the held steps have been taken, a later jump is announced but no longer kept for anyone.
  EXPECT_FALSE(manager.ConsumePendingSync());
  EXPECT_THAT(announced, testing::ElementsAre(40, 20, 6, 1.5));
}

TEST_F(GameStateManagerTest, TodaysPlayTimeStartsAnewAfterMidnight) {
  // The day turns at local midnight, so the offset is taken off to get the UTC time at which the
  // local clock shows 23:59.
  platform.SetUtcNow(sys_days(2031y / March / 9) + 23h + 59min - platform.LocalOffset());
  manager.AddSeconds(2, Ticks);
  manager.AddSeconds(3, Ticks);
  EXPECT_EQ(state->Totals->TimeSpentInGameToday, 5);
  platform.SetUtcNow(platform.UtcNow() + 1min);
  manager.AddSeconds(4, Ticks);
  EXPECT_EQ(state->Totals->TodayDate, "3/10/2031");
  // Today's count restarts with the first step of the new day, while the total runs on: 2 + 3 + 4
  // = 9.
  EXPECT_EQ(state->Totals->TimeSpentInGameToday, 4);
  EXPECT_EQ(state->Totals->TimeSpentInGame, 9);
  EXPECT_EQ(first->TimeSpentCurrentBottleneck, 9);
}
