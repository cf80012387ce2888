/*
 * Boots the game against a scripted consent service and checks what follows from the player's
 * answer: whether the ads provider starts and whether analytics events reach the service log. A
 * test sets the service's answer before it boots, so that the status is in place when the game
 * starts. Later changes of mind go through ShowConsentPopup or Consent::Choose while the game runs
 * on.
 */
#include "bench/samples/ScriptedConsent.h"
#include "engine/Storage/Files.h"
#include "game/Ads/AdManager.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"
#include "game/Core/ServiceLog.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using enum ConsentService::Status;

class ConsentTest : public GameTest {
 protected:
  void Start(ConsentService::Status status) {
    service.Now = status;
    Boot();
    RunFor(1);
  }

  Bench::ScriptedConsent service{Unknown};
};

TEST_F(ConsentTest, WhereTheLawAsksForItVideosComeOnceThePlayerHasAgreed) {
  Start(Required);
  EXPECT_EQ(service.FormsShown, 1);
  EXPECT_TRUE(AdManager::IsAdsProviderInitialized());
  EXPECT_TRUE(GoogleMobileAdsConsentController::IsInGDPRRegion().value()) << "he may change his mind";
}

TEST_F(ConsentTest, WhoeverRefusesGetsNoVideos) {
  service.PlayerAgrees = false;
  Start(Required);
  EXPECT_EQ(service.FormsShown, 1);
  EXPECT_FALSE(AdManager::IsAdsProviderInitialized());
  // Stays empty until the callback is called, so comparing it with false proves that an answer
  // came, and before any further frame had run.
  std::optional<bool> answer;
  AdManager::ShowRewardedVideo("test", *AdManager::Instance(), [&](bool isPaid) { answer = isPaid; });
  EXPECT_EQ(answer, false) << "he need not wait for one";

  service.PlayerAgrees = true;
  GoogleMobileAdsConsentController::ShowConsentPopup();
  RunFor(0.5);
  EXPECT_TRUE(AdManager::HasRewardedVideoAd()) << "it counts at once";
  service.PlayerAgrees = false;
  GoogleMobileAdsConsentController::ShowConsentPopup();
  EXPECT_FALSE(AdManager::HasRewardedVideoAd());
  TakeLog();
}

TEST_F(ConsentTest, OnlyOfWhoeverAgreesIsAnythingReported) {
  const auto reports = dataFolder.Path() / ServiceLog::FileName;
  service.PlayerAgrees = false;
  Start(Required);
  // Without the wait, a missing file could just mean that the write is still pending.
  ServiceLog::Current().WaitUntilWritten();
  EXPECT_FALSE(exists(reports));

  service.Now = Obtained;
  Consent::Choose(false);
  AnalyticsManager::Send("inventory_open");
  ServiceLog::Current().WaitUntilWritten();
  EXPECT_FALSE(exists(reports)) << "he has switched them off";

  Consent::Choose(true);
  AnalyticsManager::Send("inventory_open");
  ServiceLog::Current().WaitUntilWritten();
  // Looks for a start event with the player's id, although the test itself has sent only
  // inventory_open.
  EXPECT_THAT(Engine::Files::Read(reports),
              testing::HasSubstr(R"("name":"start","parameters":{"user_id":")" +
                                 BaseComponent::gameState()->Account->PlayerID()));
  TakeLog();
}

TEST_F(ConsentTest, AnErrorIsNoRefusal) {
  service.Error = "no connection";
  Start(Required);
  EXPECT_EQ(service.FormsShown, 0);
  EXPECT_FALSE(AdManager::IsAdsProviderInitialized());
  service.Error.clear();
  // Nobody asks for a retry here: with the error gone, time alone is enough for the provider to
  // start.
  RunFor(10);
  EXPECT_TRUE(AdManager::IsAdsProviderInitialized());
  TakeLog();
}

}  // namespace
}  // namespace Tovra
