/*
 * Checks how consumable boosts are started, paid for, added up and offered again. Activating one
 * puts a state with a timer into the saved business, and the multipliers are computed from the
 * boosts whose time is not up. An ended boost stops counting at once, but it leaves the saved list
 * and enters the expired ones only when frames run. Tests therefore call AdvanceTimers alone to
 * see the time between, and RunFrames after it to see the clean-up.
 */
#include "bench/samples/Allocations.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

class ConsumableBoostManagerTest : public EconomyTest {
 protected:
  ConsumableBoostManagerTest() {
    Configure(R"("events": [{"k": "event1", "sts": 1, "dd": 1}], "consumableBoosts": [
        {"k": "x2", "t": "ProfitMultiplier", "m": 2, "d": 100, "gc": 10}, {"k": "x5", "t": "ProfitMultiplier", "m": 5, "d": 50},
        {"k": "feed", "t": "GrowthMultiplier", "m": 3, "d": 60}, {"k": "cash", "t": "InstantIncome", "d": 60}])");
    StandAt("1");
  }

  static bool Activate(std::string_view key) {
    return ConsumableBoostManager::ActivateBoost(*Lookups::FindConsumableBoost(key));
  }
  static double Profit() { return ConsumableBoostManager::ActiveProfitMultiplier("1"); }
};

TEST_F(ConsumableBoostManagerTest, BoostsAddUpAndEachStopsCountingTheMomentItsTimeIsUp) {
  Activate("x2");
  Activate("x5");
  // The multipliers are added, 2 + 5 = 7, not multiplied to 10.
  EXPECT_EQ(AllocationsDuring([] { EXPECT_EQ(Profit(), 7); }), 0);
  EXPECT_EQ(ConsumableBoostManager::ActiveProfitMultiplier("event1"), 1);

  TimerManager::Instance()->AdvanceTimers(50);
  EXPECT_EQ(Profit(), 2);
  // The ended x5 is still in the list until the next frames, so its timer key can be read here.
  const std::string endedTimer = state->Business->ActiveConsumableBoosts.at(1)->TimerKey();

  RunFrames(2);
  EXPECT_THAT(ValuesOf(state->Business->ActiveConsumableBoosts, &ConsumableBoostState::BoostKey),
              testing::ElementsAre("x2"));
  EXPECT_FALSE(TimerManager::Instance()->HasTimer(endedTimer));
}

TEST_F(ConsumableBoostManagerTest, UsingABoostAgainAddsItsWholeTimeEvenLongAfterItRanOut) {
  Activate("x2");
  // A second use extends the running boost to 100 + 100 seconds and leaves the multiplier at 2.
  Activate("x2");
  EXPECT_EQ(Profit(), 2);
  EXPECT_EQ(state->Business->ActiveConsumableBoosts.at(0)->TimeLeft(), 200);

  // No frame runs after this, so the ended state is still there when x2 is used again. The new
  // time must start from 0 and not from the 900 seconds overdue.
  TimerManager::Instance()->AdvanceTimers(1000);
  Activate("x2");
  EXPECT_EQ(state->Business->ActiveConsumableBoosts.at(0)->TimeLeft(), 100);
}

TEST_F(ConsumableBoostManagerTest, GrowthIsBoostedOnlyInTheEventWhereItWasStarted) {
  EXPECT_FALSE(Activate("feed"));

  StandAt("event1");
  EXPECT_TRUE(Activate("feed"));
  EXPECT_EQ(ConsumableBoostManager::ActiveGrowthMultiplier("event1"), 3);
  EXPECT_EQ(ConsumableBoostManager::ActiveGrowthMultiplier("event2"), 1);
  EXPECT_EQ(Profit(), 1);
}

TEST_F(ConsumableBoostManagerTest, ABoostIsPaidForWithTheOneHeldFirstAndThenWithGemsOrNotAtAll) {
  // With gems at 0 the boost costs its own price of 10; another number is taken as the price
  // instead.
  const auto buy = [](int gems = 0) {
    return ConsumableBoostManager::BuyBoost(*Lookups::FindConsumableBoost("x2"), gems);
  };
  state->AddGems(17, false, "test");
  InventoryManager::AddItem("x2", 1, "test");
  EXPECT_TRUE(buy());
  EXPECT_EQ(state->Gems(), 17);
  EXPECT_TRUE(buy());
  EXPECT_EQ(state->Gems(), 7);
  EXPECT_FALSE(buy());
  EXPECT_TRUE(buy(7));
  EXPECT_EQ(state->Gems(), 0);
  // Three of the four attempts succeeded, 100 seconds each; the refused one added no time.
  EXPECT_EQ(state->Business->ActiveConsumableBoosts.at(0)->TimeLeft(), 300);
}

TEST_F(ConsumableBoostManagerTest, WhatHasRunOutIsOfferedAgainOnceUnlessItIsPricelessOrRunning) {
  const auto expired = [] {
    return ValuesOf(ConsumableBoostManager::Instance()->ExpiredBoosts(), &ConsumableBoostSetting::Key);
  };
  Activate("x2");
  Activate("x5");
  TimerManager::Instance()->AdvanceTimers(100);
  RunFrames();
  // Both have run out, but x5 has no gem price and none is held, so it is not offered until one is
  // added below.
  EXPECT_THAT(expired(), testing::ElementsAre("x2"));
  InventoryManager::AddItem("x5", 1, "test");
  EXPECT_THAT(expired(), testing::ElementsAre("x2", "x5"));
  // A boost that runs again is no longer offered, even though it had run out before.
  Activate("x2");
  EXPECT_THAT(expired(), testing::ElementsAre("x5"));
  auto& boosts = *ConsumableBoostManager::Instance();
  Lookups::Settings().Defaults->BoostRefillsEnabled = true;
  EXPECT_TRUE(boosts.ShouldTellOfExpired());
  boosts.ForgetExpiredBoosts(boosts.ExpiredBoosts());
  EXPECT_THAT(expired(), testing::IsEmpty());

  // The next one runs out soon after, and waits for the next day.
  TimerManager::Instance()->AdvanceTimers(100);
  RunFrames();
  EXPECT_THAT(expired(), testing::ElementsAre("x2"));
  EXPECT_FALSE(boosts.ShouldTellOfExpired());
  TimerManager::Instance()->AdvanceTimers(86'400);
  EXPECT_TRUE(boosts.ShouldTellOfExpired());
}

}  // namespace
}  // namespace Tovra
