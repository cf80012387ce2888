/*
 * Boots the game and checks what outside services are told about errors, ads, sessions and
 * milestones. The tests drive it through frames and clock jumps, then search the written service
 * log for matching lines. Where attribution itself matters, a scripted service takes its place and
 * records each event with its token. LiveConfig.txt is written before Boot, so that the game
 * starts with it.
 */
#include <sstream>
#include <thread>

#include "bench/samples/ScriptedAds.h"
#include "engine/Routines/Routines.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/AdManager.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/ServiceLog.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Attribution/AttributionService.h"
#include "game/Managers/Attribution/ConversionValueController.h"
#include "game/Managers/Attribution/ConversionValueInputData.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/CPESessionTrackingSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/Ads/ConversionValueStateData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PartnersTest : public GameTest {
 protected:
  // Of the log of all that outside services are told.
  std::vector<std::string> LinesWith(std::string_view text) {
    // The log must be on disk before it is read, or late lines would be missed. The whole file is
    // searched, so counts include matches from earlier steps of a test.
    ServiceLog::Current().WaitUntilWritten();
    std::istringstream file(Engine::Files::Read(dataFolder.Path() / ServiceLog::FileName));
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);) {
      if (line.find(text) != std::string::npos) lines.push_back(line);
    }
    return lines;
  }
  // The clock jumps while the game is paused, after frames that let it notice the pause; the four
  // seconds after the resume let it react.
  void StayAway(double seconds) {
    platform.Events().Pause();
    RunFrames();
    platform.JumpClock(seconds);
    platform.Events().Resume();
    RunFor(4);
  }
  static GameState& State() { return *GameStateManager::State(); }
};

TEST_F(PartnersTest, TheTimeUntilTheGameAppearsIsToldOnceForEachStartOfTheProgram) {
  Boot();
  PreloaderScene::Restart();
  RunUntil([] { return static_cast<bool>(PreloaderScene::Instance()); });
  Boot();
  EXPECT_THAT(LinesWith(R"("service":"product","name":"startup")"),
              ElementsAre(HasSubstr(R"("location_id":"Tutorial")")));
}

TEST_F(PartnersTest, AnErrorReachesTheCrashReportsWithWhoseItIs) {
  Boot();
  // The error comes from another thread; join makes sure it has been logged before the frames run.
  std::thread([] { Quelmar::Dev::LogError("a crate without a lid"); }).join();
  RunFrames(2);
  EXPECT_THAT(LinesWith("a crate without a lid"), ElementsAre(HasSubstr(R"("service":"crashes")")));
  EXPECT_THAT(LinesWith(R"("service":"crashes","name":"user")"),
              ElementsAre(HasSubstr(State().Account->PlayerID())));
  TakeLog();
}

TEST_F(PartnersTest, AVideoThatWasPaidAndWatchedIsToldToThosePartnersWhoMeasureAds) {
  Bench::ScriptedAds ads;
  // The service for apps is ready only where there are other players.
  dataFolder.Write("LiveConfig.txt", "apiUrl=http://server.invalid/api");
  Boot();
  RunUntil(AdManager::HasRewardedVideoAd);
  const Engine::Lifetime owner;
  // The log keeps growing, so each count is a total: 0 after the video closed early, and just 1
  // after the one that rewards twice.
  for (const auto& [mishap, count] : {std::pair(Bench::ScriptedAds::Mishap::IsClosedEarly, 0u),
                                      {Bench::ScriptedAds::Mishap::RewardsTwice, 1u}}) {
    ads.mishap = mishap;
    AdManager::ShowRewardedVideo("test", owner, {});
    RunFor(8);
    EXPECT_EQ(LinesWith("orvik_ad_event").size(), count);
  }
  EXPECT_THAT(LinesWith(R"("name":"ad_impression")"),
              ElementsAre(HasSubstr(R"("currency":"USD","value":0.012)")));
  EXPECT_EQ(LinesWith(R"("name":"ad_revenue")").size(), 2u) << "a view is paid even if it is not rewarded";
  EXPECT_EQ(LinesWith(R"("service":"attribution","name":"ad_view_1")").size(), 1u);
  EXPECT_EQ(LinesWith(R"("service":"app","name":"adj_ad_view_1")").size(), 1u);

  ads.mishap = Bench::ScriptedAds::Mishap::FailsToOpen;
  AdManager::ShowRewardedVideo("test", owner, {});
  RunFor(2);
  // The pattern spans neighbouring fields, so their order is checked as well.
  EXPECT_THAT(LinesWith(R"("service":"product","name":"display_ad_failed")"),
              ElementsAre(HasSubstr(R"("m_network_error":null,"m_network_message":"no message",)"
                                    R"("failure_info":"no info","ad_unit":"unit")")));
}

TEST_F(PartnersTest, AServiceThatIsNotReadyHearsNothing) {
  Bench::ScriptedAds ads;
  Boot();
  RunUntil(AdManager::HasRewardedVideoAd);
  const Engine::Lifetime owner;
  AdManager::ShowRewardedVideo("test", owner, {});
  RunFor(8);
  // The view did count, so the silence below is not due to a video that failed to play.
  EXPECT_EQ(State().Commerce->TotalAdsViewed, 1);
  EXPECT_THAT(LinesWith(R"("service":"app")"), testing::IsEmpty());
}

// Takes the real service's place for as long as it lives, by way of Replacement. Create it before
// Boot; the destructor clears the pointer, so that none is left to a dead object.
struct ScriptedAttribution final : AttributionService {
  ScriptedAttribution() { Replacement = this; }
  ~ScriptedAttribution() override { Replacement = nullptr; }

  void Start(const std::string& appToken, const std::string&, Listener listener) override {
    Account = appToken;
    // Answers from another thread, so the listener must cope with that; join lets it finish before
    // Start returns.
    std::thread(listener, AttributionInfoState{.Network = "posters"}).join();
  }
  void Track(std::string_view name, std::string_view token,
             std::initializer_list<AnalyticsParameter>) override {
    Tracked.push_back(std::string(name) + "=" + std::string(token));
  }

  std::string Account;
  std::vector<std::string> Tracked;
};

TEST_F(PartnersTest, TheAttributionServiceHearsOfMilestonesUnderItsOwnNamesForThem) {
  ScriptedAttribution service;
  dataFolder.Write("LiveConfig.txt", "attributionToken=us\nattributionToken_ad_view_5=abc\n");
  Boot();
  RunFor(1);
  EXPECT_EQ(service.Account, "us");
  EXPECT_EQ(State().Commerce->AttributionInfo->Network, "posters");
  // Of these totals just 5 and 1000 are milestones. The second has no token in LiveConfig.txt and
  // is tracked with an empty one.
  for (const int total : {4, 5, 6, 1000, 1001}) AdjustController::TrackAdView(total);
  EXPECT_THAT(service.Tracked, ElementsAre("ad_view_5=abc", "ad_view_1000="));

  service.Tracked.clear();
  // The installation is 20 seconds short of seven days. After 10 seconds it is still too young; by
  // the second start it is past the mark, and both starts together leave one entry.
  State().Account->InstallTimestamp = TimeManager::Time() - 7 * TimeManager::SecondsOfDay + 20;
  const Engine::Lifetime owner;
  Engine::Routines::Start(owner, AdjustController::CheckForRetainedD7());
  RunFor(10);
  EXPECT_TRUE(service.Tracked.empty());
  RunFor(60);
  Engine::Routines::Start(owner, AdjustController::CheckForRetainedD7());
  RunFor(60);
  EXPECT_THAT(service.Tracked, ElementsAre("retained_d7="));
}

TEST_F(PartnersTest, ASessionIsReportedByItsNumberWhileTheInstallationIsYoungEnough) {
  ScriptedAttribution service;
  Boot();
  // The event is due in the session with this number, as long as the installation is no older than
  // longest, in seconds.
  const auto add = [](const char* name, int number, int longest) {
    const auto session = Engine::MakePtr<CPESessionTrackingSetting>();
    session->AnalyticsEventName = name;
    session->SessionNumber = number;
    session->MaxTimeSinceInstall = longest;
    session->AttributionEventCode = "code";
    GameConfigData::CurrentData()->Settings.CPESessionTrackingSettings.push_back(session);
  };
  add("first", 1, 86'400);
  add("second", 2, 3600);
  add("second_of_a_day", 2, 86'400);
  RunFor(5);
  EXPECT_THAT(service.Tracked, ElementsAre("first=code"));
  StayAway(60);
  EXPECT_EQ(service.Tracked.size(), 1u) << "a moment away does not end a session";
  // Over two hours have passed since the start, so the rule limited to 3600 seconds has lapsed,
  // while the one with 86,400 still holds.
  StayAway(7200);
  EXPECT_THAT(service.Tracked, ElementsAre("first=code", "second_of_a_day=code"));
  EXPECT_THAT(LinesWith(R"("service":"product","name":"second_of_a_day")"),
              ElementsAre(HasSubstr(R"("qm_session_number":"2")")));
  GameConfigData::CurrentData()->Settings.Defaults->DisableCPESessionTracking = true;
  // With tracking off, another long absence leaves the stored number at 2.
  StayAway(7200);
  EXPECT_EQ(Engine::Preferences::Current().GetInt("cpe_asn"), 2);
}

TEST_F(PartnersTest, TheValueOfAnInstallationOnlyRisesAndOnlyAServerRaisesIt) {
  dataFolder.Write("LiveConfig.txt", "conversionValueUrl=https://values.invalid/conversionValue\n");
  std::string reply;
  std::vector<std::string> asked;
  // The game's own handler is copied into the lambda before the assignment replaces it, so other
  // requests are still answered.
  server.Network.Server = [&, game = server.Network.Server](const Engine::HttpRequest& request) {
    if (!request.Url.starts_with("https://values.invalid")) return game(request);
    asked.push_back(request.Body);
    return Engine::HttpResponse{.Status = 200, .Body = reply};
  };
  Boot();
  GameEvents::Trigger_OnPurchase(true, "gems");
  RunFor(0.5);
  EXPECT_TRUE(asked.empty()) << "nothing in the game asks";
  const Engine::Lifetime owner;
  ConversionValueInputData player;
  player.PurchaseCount = 4;
  // Pairs a reply with the value that follows it: 12 is lower and abc no number, so both leave 20
  // in place, while 21 raises it.
  const std::pair<const char*, int> replies[] = {{"20", 20}, {"12", 20}, {"abc", 20}, {"21", 21}};
  for (const auto& [text, value] : replies) {
    reply = text;
    Engine::Routines::Start(owner, ConversionValueController::ProcessConversionValueData(player));
    RunFor(0.5);
    EXPECT_EQ(State().Commerce->ConversionValueData->CurrentConversionValue, value) << text;
  }
  EXPECT_EQ(LinesWith("updateConversionValue").size(), 2u);
  // The body is percent-encoded: this is "PurchaseCount":4.
  EXPECT_THAT(asked.back(), HasSubstr("%22PurchaseCount%22%3A4"));
  TakeLog();
}

}  // namespace
}  // namespace Tovra
