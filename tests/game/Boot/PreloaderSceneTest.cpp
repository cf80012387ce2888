/*
 * Checks the screen that runs the loaders one after another, shows their texts over a bar and ends
 * either in the game scene or at the error panel. To hold the boot at a known point, a test adds a
 * loader that never completes; time limits, progress and retries are then tried on it. What went
 * wrong is read from the event sent to the services. A retry throws away the scene and its
 * managers, so references taken before it turn empty.
 */
#include "engine/Core/Counters.h"
#include "engine/Core/Random.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Layouts/Scenes.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/GameManagerController.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Text/UILabel.h"
#include "tests/support/FakeServices.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using namespace std::string_literals;
using testing::ElementsAre;

// Starting does nothing, so it neither advances nor completes unless a test triggers that from
// outside.
struct StalledLoader : BaseLoader {
  float Weight() const override { return 1.85f; }
  std::string_view Message() const override { return "Stalled"; }
  void StartLoader() override {}
};

struct ListeningManager : BaseGameManager<ListeningManager> {
  void OnPreloaderConfigComplete() override { Heard += "config "; }
  // Records whether the game scene was already there when the boot was reported complete.
  void OnBootupCompleted() override { Heard += GameScene::Instance() ? "completed" : "too early"; }
  std::string Heard;
};

struct PreloaderSceneTest : GameTest {
  // The limit belongs to a configuration shared with other tests, so the value read at
  // construction is put back, even if a test has failed half way.
  ~PreloaderSceneTest() override { TimeLimit() = shippedTimeLimit; }

  static float& TimeLimit() { return GameConfigData::CurrentData()->Settings.Defaults->MaxWaitPreloaderSecs; }

  // A loader after all the others, with the same weight as they have together.
  StalledLoader& RunToStalledLoader() {
    RunFrames();
    auto& loader = screen->AddLoader<StalledLoader>();
    RunUntil([&] { return loader.HasStarted; });
    return loader;
  }

  void RunToError() {
    RunUntil([&] { return screen->ErrorRoot->IsActive(); });
  }

  void PressRetry() { finger.Tap(Engine::FindBelow<Engine::Button>(*screen->ErrorRoot)->Object()); }

  const float shippedTimeLimit = TimeLimit();
  FakeServices services;
  Service<PreloaderScene> screen = PreloaderScene::Instance();
};

TEST_F(PreloaderSceneTest, ShowsEachLoadersTextOverAGrowingBarAndEndsInTheGameScene) {
  server.Network.Rules = {{.UrlPart = "/config/", .Delay = 0.5}};
  RunFrames();
  float progress = screen->ProgressBar->FillAmount();
  EXPECT_FLOAT_EQ(progress, 0.05f);
  EXPECT_THAT(screen->VersionText->Text(), testing::MatchesRegex("v [0-9.]+"));
  Engine::Preferences::Current().SetString("PlayerId", "p-17");

  std::vector<std::string> texts;
  RunUntil([&] {
    // The reference turns empty when the preloader scene is gone, which is the sign that the boot
    // is over.
    if (!screen) return true;
    EXPECT_EQ(screen->PlayerIDText->Text(), "p-17");
    EXPECT_GE(screen->ProgressBarProgress(), progress);
    progress = screen->ProgressBarProgress();
    const std::string& text = screen->ProgressText->Text();
    // Keeps one entry for each change of text, not one for each frame.
    if (texts.empty() || texts.back() != text) texts.push_back(text);
    return false;
  });

  // A superset, because further texts may appear between these.
  EXPECT_THAT(texts,
              testing::IsSupersetOf({"Opening for business", "Counting your Cash", "Loading Player Data...",
                                     "Loading Assets (0%)", "Counting your Cash ...", "Loading Map"}));
  EXPECT_GT(progress, 0.8f);
  EXPECT_TRUE(GameScene::Instance()->camera);
  RunFor(3);
  EXPECT_EQ(PreloaderScene::TimeSinceBootCompleted(), 3);
}

TEST_F(PreloaderSceneTest, ManagersHearOfTheConfigurationAndThenOfTheOpenGameScene) {
  // The manager can only be added once the scene with the controller is open, and must be there
  // before the configuration is complete.
  Engine::Scenes::Current().Advance();
  GameManagerController::Instance()->Object().AddChild("Listener").Add<ListeningManager>();
  Boot();
  EXPECT_EQ(ListeningManager::Instance()->Heard, "config completed");
}

TEST_F(PreloaderSceneTest, TheBarFollowsTheWeightsAndNeverMovesBack) {
  StalledLoader& loader = RunToStalledLoader();
  // Both halves weigh 1.85, so 0.5 gives (1.85 + 0.925) / 3.7 = 0.75. Going back to 0.2 would give
  // 0.6, and NaN no position at all; the bar stays where it was in both cases.
  for (const float progress : {0.5f, 0.2f, NAN}) {
    loader.TriggerProgress(progress);
    EXPECT_FLOAT_EQ(screen->ProgressBarProgress(), 0.75f);
  }
}

TEST_F(PreloaderSceneTest, TheTimeLimitIsReportedOnceAndZeroIsNoLimit) {
  TimeLimit() = 0;
  RunToStalledLoader();
  // Even 1000 seconds more on the account's clock bring no error while the limit is zero.
  GameStateManager::State()->Account->TrackedTs += 1000;
  RunFrames();
  EXPECT_FALSE(screen->ErrorRoot->IsActive());

  TimeLimit() = 30;
  services.Calls.clear();
  // Starts the count afresh under the new limit, so the time spent before does not use up any of
  // the 30 seconds.
  screen->StartTrackingForTimeout();
  // The player has left and come back.
  GameStateManager::State()->Account->TrackedTs += 1000;
  // The 1000 seconds away are not counted against the limit, or the panel would be up long before
  // the 29 seconds have passed.
  RunFor(29);
  EXPECT_FALSE(screen->ErrorRoot->IsActive());
  RunToError();
  // Well past another 30 seconds, so a second report would show among the calls.
  RunFor(40);
  EXPECT_THAT(services.Calls, ElementsAre("preloader_error"));
  const FakeServices::Parameters expected{
      {"error", "error, preloader timeout"s}, {"preloader_timeout_secs", 30.0}, {"load_time_secs", "30.0"s}};
  EXPECT_EQ(services.LastParameters, expected);
}

TEST_F(PreloaderSceneTest, AServerCannotKeepItsGuestsWaitingForEver) {
  // A server's address in the configuration makes the player its guest, and the boot then ends at
  // the panel after 55 to 61 seconds although the limit is zero.
  dataFolder.Write("LiveConfig.txt", "apiUrl=" + Server::ScriptedServer::Address() + "/api");
  TimeLimit() = 0;
  RunToStalledLoader();
  RunFor(55);
  EXPECT_FALSE(screen->ErrorRoot->IsActive());
  RunFor(6);
  EXPECT_TRUE(screen->ErrorRoot->IsActive());
  bool hasGoneHome = false;
  // The subscription is tied to this object, which lives until the end of the test and so past the
  // tap.
  const Engine::Lifetime listening;
  GameEvents::OnSavedGameReplaced.Subscribe(listening, [&] { hasGoneHome = true; });
  finger.Tap(*Engine::FindNamed(*screen->ErrorRoot, "Alone"));
  EXPECT_TRUE(hasGoneHome);
  // The boot at home completes, as the new scene no longer has the stalled loader.
  Boot();
}

TEST_F(PreloaderSceneTest, WithoutANetworkItStopsAtTheErrorPanelUntilARetry) {
  platform.device().SetReachability(Engine::Reachability::NotReachable);
  RunToError();
  const FakeServices::Parameters expected{{"error", "config, no internet"s},
                                          {"load_time_secs", "0.0"s},
                                          {"internet_rechability", "NotReachable"s},
                                          {"is_internet_connected", false}};
  EXPECT_EQ(services.LastParameters, expected);

  platform.device().SetReachability(Engine::Reachability::CarrierData);
  // The network's return changes nothing by itself; the panel waits for the button.
  RunFor(5);
  EXPECT_FALSE(GameScene::Instance());
  PressRetry();
  Boot();
  EXPECT_TRUE(GameScene::Instance());
}

TEST_F(PreloaderSceneTest, TenRetriesInARowLeaveNothingBehind) {
  TimeLimit() = 5;
  std::vector<Engine::Counters::LiveCounts> counts;
  // Eleven rounds, each counted at the panel before its retry, so the first count comes from a
  // start that no retry preceded.
  for (int retry = 0; retry <= 10; retry++) {
    // The same clouds and passers-by each time.
    Engine::Random::Seed(1);
    const Engine::Ref<BaseLoader> loader = RunToStalledLoader();
    RunToError();
    // Until all screens are built, or one would count in part.
    RunFor(3);
    counts.push_back(Engine::Counters::Live);
    PressRetry();
    // All of these are checked right after the tap: the retry has to clear the old scene at once
    // and not leave it to later frames.
    EXPECT_FALSE(loader || screen || GameScene::Instance() || GameManagerController::Instance());
    EXPECT_EQ(PreloaderScene::TimeWhenBootStarted, 0);
    EXPECT_FALSE(Engine::Application::Current().Drawing().Quads().empty()) << "a black frame";
  }
  // From the first retry on, the time at the panel waits to be shown.
  counts.erase(counts.begin());
  // The ten counts left must equal the first of them exactly, so even one object kept by each
  // retry would fail.
  EXPECT_THAT(counts, testing::Each(counts.front()));
}

}  // namespace
}  // namespace Tovra
