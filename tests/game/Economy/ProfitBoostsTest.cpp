/*
 * Checks what multiplies profit and for how long: prestige, skills, friends, the permanent
 * purchase, VIP status, and ads whose time runs down on timers. Tests switch sources on in the
 * game state or extend an ad boost, then read either the multiplier or the resulting rate of a
 * location set to 10 a second. Where time matters, they advance the game by a step and look at the
 * income booked for it.
 */
#include "game/Core/GameEvents.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/VIPState.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;

namespace {

using Ads = GlobalAdBoostManager;

constexpr double Hour = 3600;

struct ProfitBoostsTest : SmallBusinessTest {
  void Learn(std::string_view key, int level) {
    state->Business->AllSkills.Set(key, Engine::MakePtr<SkillState>(key))->Level = level;
  }
  void SubscribeFor(int seconds) {
    // Pins the tracked time to a fixed moment, so that the status ends exactly the given number of
    // seconds after it.
    state->Account->TrackedTs = 1'700'000'000;
    state->vipState()->SubscriptionInfo = Engine::MakePtr<SubscriptionStatus>();
    state->vipState()->SubscriptionInfo->ExpireTs = state->vipState()->SubscriptionInfo->CancelTs =
        1'700'000'000 + seconds;
  }
};

}  // namespace

TEST_F(ProfitBoostsTest, EverySourceMultipliesAndThoseOfTheMainGameStayOutOfEvents) {
  ConfigureWith(R"("prestige": {"2": [{"l": "2", "n": 1, "m": 2}]},
      "skills": [{"Key": "home", "SkillType": "Profit", "SkillTarget": "1"}, {"Key": "all", "SkillType": "Profit", "SkillTarget": "All"}],
      "skillLevels": [{"Key": "home", "Level": 1, "BoostValue": 0.5}, {"Key": "all", "Level": 1, "BoostValue": 0.25},
                      {"Key": "all", "Level": 0, "BoostValue": 9}])");
  Learn("all", 0);
  // At level 0 a skill is not learned, so its configured value of 9 must not show.
  EXPECT_EQ(ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation("2"), 1);

  second->PrestigeCount = 1;
  state->Account->Friends.assign(10, Engine::MakePtr<FriendState>());
  state->Commerce->HasPurchasedPermanentProfitMult = true;
  Learn("home", 1);
  Learn("all", 1);
  Ads::ExtendLocationBoost("2", 60);
  // Prestige gives 2, the skills 1.5 and 1.25, the ten friends 1.2, the permanent purchase 2 and
  // the ad 2, which multiply to 18. Without the ad, the base multiplier is 9.
  EXPECT_NEAR(ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation("2"), 18, 1e-6);
  EXPECT_NEAR(ProfitBoostManager::GetBaseProfitMultiplierForLocation("2"), 9, 1e-6);
  StandAt("eventA");
  // The friends, the skills and the permanent purchase are all still in place and count for
  // nothing in an event.
  EXPECT_EQ(ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation("eventA"), 1);
}

TEST_F(ProfitBoostsTest, AnAdBoostEndsWithItsLastSecond) {
  SetRates(*first, 10, 10, 10);
  Ads::ExtendLocationBoost("1", 1.5);
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 20);
  GameStateManager::Instance()->AddSeconds(0.5, TimestepReason::Ticks);
  // One second of the boost is left by the clock, and that no longer counts.
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 10);
}

TEST_F(ProfitBoostsTest, AVipHasTheAdBoostUntilAJumpOfTheClockEndsHisStatus) {
  SubscribeFor(100);
  SetRates(*first, 10, 10, 10);
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 20);
  // The jump moves the tracked time far past the end of the status. The step of 50 seconds is
  // shorter than the 100 subscribed for, yet it earns the plain 10 a second.
  state->Account->TrackedTs += 30 * 86'400;
  GameStateManager::Instance()->AddSeconds(50, TimestepReason::Sync);
  EXPECT_EQ(GameStateManager::Instance()->CurrentTimeStep.Income, 500);
}

TEST_F(ProfitBoostsTest, AdsAddToALocationsOwnTimeWhileMoreThanAnHourIsMissing) {
  // A timer that has run below zero must not shorten the next boost. The three extensions add up
  // to exactly 14 hours below, so the 30 seconds are not carried over.
  TimerManager::Instance()->SetTimeLeft("1.2xAd", -30);
  Ads::ExtendLocationBoost("1", 7 * Hour - 60);
  EXPECT_TRUE(GameStateQuery::Instance()->IsUnderAdViewLimit("1"));
  Ads::ExtendLocationBoost("1", 60);
  // At 7 hours no further ad is offered, while a minute less still allowed one.
  EXPECT_FALSE(GameStateQuery::Instance()->IsUnderAdViewLimit("1"));
  Ads::ExtendLocationBoost("1", 7 * Hour);
  // The limit governs whether ads are offered; an extension made regardless is added in full.
  EXPECT_EQ(Ads::LocationBoostTimeRemaining("1"), 14 * Hour);
  EXPECT_EQ(Ads::LocationBoostTimeRemaining("2"), 0);
  EXPECT_EQ(first->TotalLocationBoostCount, 3);
}

TEST_F(ProfitBoostsTest, InTheTestGroupAllLocationsShareOneBoundedTime) {
  JoinGroup("2x_ad_test");
  SetRates(*second, 10, 10, 10);
  EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond("2"), 10);
  Ads::ExtendLocationBoost("1", 10 * Hour);
  EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond("2"), 20);
  Ads::ExtendLocationBoost("2", 4 * Hour);
  // 10 and 4 hours would make 14, but the shared time stops at 12.
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("ads_2x_timer"), 12 * Hour);
  StandAt("eventA");
  EXPECT_EQ(Ads::LocationBoostTimeRemaining("1"), 12 * Hour) << "a visit to an event ends nothing at home";
  StandAt("1");

  TimerManager::Instance()->SetTimeLeft("ads_2x_timer", 5);
  SubscribeFor(100);
  // A VIP has the boost already, so the ad adds nothing and the 5 seconds remain as they were.
  Ads::ExtendLocationBoost("1", Hour);
  EXPECT_EQ(Ads::LocationBoostTimeRemaining("1"), 5);
}

TEST_F(ProfitBoostsTest, TheFourfoldDealCountsFromItsPurchase) {
  SetRates(*first, 10, 10, 10);
  RunFrames();
  Ads::ExtendLocationBoost("1", 60);
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 20);
  state->Commerce->HasPurchased4xDeal = true;
  GameEvents::On4xDealPurchased.Raise();
  // The fourfold deal takes the place of the doubling by ads. If both applied, the rate would be
  // 80.
  EXPECT_EQ(GameStateQuery::Instance()->ProfitPerSecond(), 40);

  // A game that starts inside an event reads its configuration there.
  state->CurrentLocationId = "eventFair";
  GameEvents::OnGameConfigReloaded.Raise();
  // The reload happens while the player is in an event, and the deal must still hold for the
  // locations at home.
  EXPECT_EQ(Ads::Instance()->GetProfitMultiplier("1"), 4);
}
