/*
 * Checks how rewarded videos are asked for, played, paid and recorded, with a scripted ad provider
 * whose mishaps stand for what can go wrong. Ask requests a video and notes the answers in order,
 * and RunFor lets simulated time pass so that the video can load, play and close. The saved state,
 * recorded service calls and active ad show what happened meanwhile. Some tests destroy the
 * manager and call Start again, as if the game had been launched anew.
 */
#include "bench/samples/ScriptedAds.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/World.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/ActiveAdController.h"
#include "game/Ads/AdConsent.h"
#include "game/Ads/AdManager.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/SelectiveInitSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Widgets/VideoReward.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using Engine::FramesPerSecond;
using testing::ElementsAre;
using testing::HasSubstr;
using enum Bench::ScriptedAds::Mishap;

class AdManagerTest : public SmallWorldTest {
 protected:
  // The members exist before this body runs, so the scripted ads are there when the manager
  // starts.
  AdManagerTest() { Start(); }

  void Start() {
    manager = Engine::World::Current().Root().AddChild("Ads").Add<AdManager>();
    RunFrames(5);
  }
  void Ask(Engine::Ptr<AdRewardInfo> reward = {}) {
    AdManager::ShowRewardedVideo(
        "test", *manager, [this](bool isPaid) { answers.push_back(isPaid); }, reward);
  }
  void RunFor(double seconds) { RunFrames(static_cast<int>(seconds * FramesPerSecond)); }
  static DefaultSettings& Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }

  Bench::ScriptedAds ads;
  Engine::Ref<AdManager> manager;
  std::vector<bool> answers;
};

TEST_F(AdManagerTest, ARecordedRewardCostsOneSaveBeforeItsVideoAndOneWithTheReward) {
  // Drops what starting up recorded, so that the counts below belong to this request.
  services.Calls.clear();
  Ask(Engine::MakePtr<AdRewardInfo>());
  EXPECT_EQ(CountCalls("local save"), 1);
  RunFor(3);
  // The video is still running. The reward stays recorded until it is paid, and the second save
  // comes with its removal.
  EXPECT_TRUE(state->Commerce->adRewardInfo);
  RunFor(2);
  EXPECT_FALSE(state->Commerce->adRewardInfo);
  EXPECT_EQ(CountCalls("local save"), 2);
  EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(AdManagerTest, WhatCannotBePlayedIsPaidUpToTheDaysLimit) {
  Tunables().AdViewFailRewardLimit = 2;
  for (const auto mishap : {CannotShow, FailsToOpen, BreaksOff, CannotShow}) {
    ads.mishap = mishap;
    Ask();
    RunFor(5);
  }
  // The first two failures use up the limit of 2, whatever their kind; the next two go unpaid.
  EXPECT_THAT(answers, ElementsAre(true, true, false, false));
  EXPECT_EQ(state->Commerce->TotalAdFailRewardsLast24, 2);
  TimerManager::Instance()->AdvanceTimers(86'400);
  Ask();
  // The last answer was false so far, so true must be the new one. It comes without running a
  // frame, and a day of timers has freed the limit.
  EXPECT_TRUE(answers.back());
}

TEST_F(AdManagerTest, OnADeviceWithoutAdsNobodyWaitsForAVideo) {
  Tunables().AdViewFailRewardLimit = 2;
  const auto devices = Engine::MakePtr<SelectiveInitSettings>();
  devices->Enabled = true;
  devices->Models = {Engine::Platform::Current().device().Facts().Model};
  GameConfigData::CurrentData()->Settings.ExplicitlyDisabledAdsDevices = devices;
  for (int requests = 0; requests < 3; requests++) Ask();
  // No frame runs between the requests, so the answers are given at once. The daily limit holds
  // here too.
  EXPECT_THAT(answers, ElementsAre(true, true, false));
  EXPECT_TRUE(ads.HasVideo());
}

TEST_F(AdManagerTest, AFailingCallerLeavesNoMarkOfHavingLeftTheGame) {
  AdManager::ShowRewardedVideo("test", *manager, [](bool) { throw std::runtime_error("no such reward"); });
  RunFor(1);
  // While the video plays, leaving the game is put down to it. The mark has to be gone afterwards
  // even though the callback throws, or a later loss of focus would be blamed on a video.
  EXPECT_EQ(GameStateManager::LostFocusReason, GameStateManager::AppBackgroundReason::VideoAd);
  RunFor(5);
  EXPECT_EQ(GameStateManager::LostFocusReason, GameStateManager::AppBackgroundReason::Unknown);
  EXPECT_FALSE(ActiveAdController::GetActiveAd());
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("no such reward")));
  Ask();
  RunFor(5);
  EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(AdManagerTest, ALateRewardIsNotTakenForThatOfTheNextVideo) {
  ads.mishap = RewardsFarTooLate;
  Ask();
  RunFor(8);
  EXPECT_THAT(answers, ElementsAre(false));
  ads.mishap = IsClosedEarly;
  // The second video runs for 30 seconds so that a reward still due from the first one has time to
  // arrive during it.
  ads.VideoSeconds = 30;
  Ask();
  RunFor(25);
  EXPECT_THAT(answers, ElementsAre(false, false));
}

TEST_F(AdManagerTest, AVideoThatStillLoadsDoesNotBeginOnceItsScreenHasGone) {
  ads.mishap = LoadsLate;
  Ask();
  RunFor(5);
  ads.mishap = LoadsLate;
  Ask();
  RunFor(1);
  // Without a request still waiting, the cancellation below would test nothing.
  ASSERT_TRUE(AdManager::IsWaitingForRewardedVideo());
  AdManager::CancelShowRewardedVideo(*manager);
  EXPECT_FALSE(answers.back());
  RunFor(20);
  // The one video counted is that of the first request; the cancelled one must not start even
  // after its loading ends.
  EXPECT_EQ(state->Commerce->TotalAdsViewed, 1);
}

TEST_F(AdManagerTest, OnlyDevelopersCanHoldAVideoBack) {
  Engine::Preferences::Current().SetFloat(AdManager::DelayKey, 2);
  Ask();
  RunFor(1);
  // Compares with the build's mode instead of a fixed value, so the test holds in both. After one
  // second the delay of 2 is still holding the video back in development, while elsewhere it
  // already plays.
  EXPECT_EQ(!ActiveAdController::GetActiveAd(), BuildInfoManager::DevelopmentMode());
  RunFor(2);
  EXPECT_TRUE(ActiveAdController::GetActiveAd());
}

TEST_F(AdManagerTest, LoadingIsTriedAgainAfterLongerAndLongerPauses) {
  ads.mishap = HasNoVideo;
  Ask();
  std::vector<int> pauses;
  for (int seconds = 0, failures = CountCalls("ad_error"); seconds < 200; seconds++) {
    RunFor(1);
    // Looks once a second for a new failure, hence the tolerance of 1 below.
    if (CountCalls("ad_error") == failures) continue;
    failures = CountCalls("ad_error");
    pauses.push_back(seconds);
  }
  // Turns points in time into pauses. Going from back to front, each subtraction still finds its
  // predecessor untouched: 1, 3, 7 becomes 1, 2, 4. The first entry stays a point in time and is
  // left out of the comparison.
  for (std::size_t index = pauses.size() - 1; index > 0; index--) pauses[index] -= pauses[index - 1];
  ASSERT_GE(pauses.size(), 7u);
  const int expected[] = {2, 4, 8, 16, 32, 64};
  for (std::size_t index = 0; index < std::size(expected); index++)
    EXPECT_NEAR(pauses[index + 1], expected[index], 1);
}

TEST_F(AdManagerTest, TheNextStartReportsAVideoDuringWhichTheGameEnded) {
  Ask();
  RunFor(3);
  const int before = CountCalls("unawarded_ad_view");
  // Ends the manager in the middle of the video, before an answer. What the next start reports
  // must therefore come from what was kept outside it.
  manager->Object().Destroy();
  RunFrames();
  Start();
  EXPECT_EQ(CountCalls("unawarded_ad_view"), before + 1);
  EXPECT_EQ(services.LastParameters["was_paid"], FakeServices::Value(std::string("True")));
  EXPECT_EQ(services.LastParameters["admob_revenue"], FakeServices::Value(0.012));
  EXPECT_FALSE(ActiveAdController::GetActiveAd());
}

TEST_F(AdManagerTest, WhoeverTapsAnotherOfferMeanwhileIsToldNoNonsense) {
  Ask();
  VideoReward& other = Engine::World::Current().Root().AddChild("Other").Add<VideoReward>();
  const auto show = [](const Engine::Mortal& owner, AdManager::Callback callback) {
    AdManager::ShowRewardedVideo("other", owner, std::move(callback));
  };
  // This reward notes false and Ask notes true, so the answers tell who was paid.
  other.Begin(*manager, {.Show = show, .Reward = [this](bool) { answers.push_back(false); }});
  other.Play();
  RunFor(8);
  // The tap during the running video brings up no screen and no reward. Once that video is over,
  // the same offer works.
  EXPECT_THAT(screens.Seen, testing::IsEmpty());
  EXPECT_THAT(answers, ElementsAre(true));
  other.Play();
  RunFor(8);
  EXPECT_THAT(answers, ElementsAre(true, false));
}

struct ReluctantConsent final : AdConsent, Engine::Mortal {
  ReluctantConsent() { Service<AdConsent>::Register({*this, *this}); }

  // Refuses three times and agrees at the fourth attempt. The answer comes from within
  // GatherConsent, so the manager must cope with being called back at once.
  bool CanRequestAds() const override { return Attempts > 3; }
  void GatherConsent(std::function<void(const std::string&)> onComplete) override {
    Attempts++;
    onComplete(CanRequestAds() ? "" : "no form");
  }

  int Attempts = 0;
};

TEST_F(AdManagerTest, TheNetworkStartsOnceConsentIsGatheredWhichIsTriedAgain) {
  ReluctantConsent consent;
  // The fixture's manager started before this consent existed, so it is replaced by one that finds
  // it.
  manager->Object().Destroy();
  RunFrames();
  Start();
  // Seconds to run further and the attempts made by then, so the checks fall at about 1, 4 and 12
  // seconds. The growing gaps show that the pauses lengthen.
  const std::pair<double, int> attempts[] = {{1, 1}, {3, 2}, {8, 3}};
  for (const auto& [seconds, count] : attempts) {
    RunFor(seconds);
    EXPECT_EQ(consent.Attempts, count);
    EXPECT_FALSE(AdManager::IsAdsProviderInitialized());
  }
  RunFor(20);
  EXPECT_TRUE(AdManager::IsAdsProviderInitialized());
  // One line for each of the three refusals.
  EXPECT_EQ(TakeLog().size(), 3u);
}

}  // namespace
}  // namespace Tovra
