/*
 * Boots the game against a scripted server and checks which world document ends up in use, what is
 * stored, what is logged and which requests went out. A test first serves a document and sets the
 * network rules, since the boot asks for it while it runs, then boots, resumes or restarts and
 * looks at the result. Requests and log lines pile up until they are taken, so each take covers
 * what has happened since the one before. The group tests at the end add a second file, which is
 * chosen by a name in the saved account.
 */
#include "engine/Layouts/Scenes.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/Documents/GameConfigGroupManager.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"
#include "tests/support/DownloadTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

using GameConfigLoadManagerTest = DownloadTest;

TEST_F(GameConfigLoadManagerTest, TheBootWaitsForANewDocumentWhichIsStoredAndAnnouncedOnce) {
  const std::string world = WorldNamed("new");
  Serve("/Config.json", world);
  // The answer comes late on purpose. A boot that did not wait for it would end with the world it
  // started with, and the next expectation would fail.
  server.Network.Rules = {{.UrlPart = "/Config.json", .Delay = 8}};
  Boot();
  EXPECT_EQ(CurrentWorldName(), "new");
  EXPECT_EQ(reloads, 1);
  EXPECT_EQ(preferences.GetString("ConfigData"), world);
  EXPECT_EQ(preferences.GetString("ConfigDataModified"), "Monday");
  // The folder in the address is a number of at least three digits followed by the platform, and
  // the salt in the query starts with 0 or 1.
  EXPECT_THAT(server.Network.Requests,
              Contains(testing::Field(
                  &Engine::HttpRequest::Url,
                  testing::MatchesRegex(".*/config/[0-9]+[0-9]{2}\\.android/Config\\.json\\?salt=[01].*"))));
}

TEST_F(GameConfigLoadManagerTest, AnUnchangedDocumentIsNeitherParsedAgainNorAnnounced) {
  // The number is read before the first boot, so that the last expectation covers the whole test:
  // one boot, a resume and two restarts may raise it by 1 altogether.
  const int builtIn = GameConfigData::CurrentData()->Number();
  Boot();
  // The first start fetches the document with a GET straight away. The resume below gets by with a
  // HEAD, because the date it brings is the known one.
  EXPECT_EQ(TakeRequests("/Config.json"), "GET ");
  EXPECT_EQ(reloads, 0);
  PauseAndResume();
  EXPECT_EQ(TakeRequests("/Config.json"), "HEAD ");

  Serve("/Config.json", WorldNamed("new"));
  // Two starts follow the change, yet only one of them may announce it.
  for (int start = 0; start < 2; start++) {
    PreloaderScene::Restart();
    Boot();
  }
  EXPECT_EQ(reloads, 1);
  EXPECT_EQ(GameConfigData::CurrentData()->Number(), builtIn + 1);
}

TEST_F(GameConfigLoadManagerTest, AResumeDownloadsAfterAnyChangeOfTheDateButNotAfterAnAd) {
  // The dates run backwards here, from Tuesday to Monday, so a test for a later date would miss
  // the second document. Any difference has to count.
  Serve("/Config.json", WorldNamed("first"), "Tuesday");
  Boot();
  TakeRequests("/Config.json");
  Serve("/Config.json", WorldNamed("second"), "Monday");
  // The reason is set once and holds for one resume: the first asks for nothing, while the second,
  // with nothing set anew, asks and downloads.
  GameStateManager::LostFocusReason = GameStateManager::AppBackgroundReason::VideoAd;
  PauseAndResume();
  EXPECT_EQ(TakeRequests("/Config.json"), "");
  PauseAndResume();
  EXPECT_EQ(TakeRequests("/Config.json"), "HEAD GET ");
  EXPECT_EQ(CurrentWorldName(), "second");
}

TEST_F(GameConfigLoadManagerTest, ARefusedDownloadIsLoggedWithItsReasonAndChangesNothing) {
  const std::string good = WorldNamed("good");
  const std::string next = WorldNamed("next");
  Serve("/Config.json", good);
  Boot();
  // Each row holds a body, what the network does to it and a text the log must contain. Where a
  // fault is given the body itself is good, so the damage on the way has to be noticed. The last
  // row puts 1000 in front of the digits of each such value, so that a 5 would read 10005 and
  // break the limit of 20.
  const std::tuple<std::string, Fault, std::string> cases[] = {
      {next, Fault::CaptivePortal, "Invalid json, exception while parsing: the document"},
      {"{}", Fault::None, "Settings (line 1): the key is missing"},
      {"", Fault::None, "Invalid json"},
      {next, Fault::CutShort, "Invalid json"},
      {next, Fault::Doubled, "Invalid json"},
      {next, Fault::WronglyCompressed, "gzip"},
      {next, Fault::Huge, "longer than"},
      {Strings::ReplaceAll(next, R"("pc": )", R"("pc": 1000)"), Fault::None, "must be at most 20"},
  };
  for (const auto& [body, fault, reason] : cases) {
    SCOPED_TRACE(reason);
    // The refused bodies carry another date than the good one, so the check for Monday at the end
    // shows that the date of a refused document is not taken over.
    Serve("/Config.json", body, "Tuesday");
    server.Network.Rules = {{.UrlPart = "/Config.json", .fault = fault}};
    GameConfigLoadManager::Instance()->DownloadConfig();
    RunUntil([] { return !GameConfigLoadManager::IsDownloadingConfig(); });
    EXPECT_THAT(TakeLog(), ElementsAre(AllOf(HasSubstr("ConfigData was refused"), HasSubstr(reason))));
    EXPECT_EQ(CurrentWorldName(), "good");
    // Compared as a bool so that a failure does not print two whole documents.
    EXPECT_TRUE(preferences.GetString("ConfigData") == good);
    EXPECT_EQ(GameConfigLoadManager::ModifiedTimeLastParsedConfig(), "Monday");
  }
}

TEST_F(GameConfigLoadManagerTest, TheStoredDocumentIsCurrentBeforeTheSavedGameIsLoaded) {
  storedWorld.Store(WorldNamed("stored"), "Monday");
  // The server does not answer at all, so a world named "stored" can only come from the
  // preferences.
  server.Network.Rules = {{.UrlPart = "/Config.json", .fault = Fault::Silent}};
  Engine::Scenes::Current().Advance();
  // Proves the order: if the save were already loaded here, the name of the world below would say
  // nothing about which came first.
  ASSERT_EQ(GameStateSaveManager::Instance()->GetLocalGameStateJson(), "");
  EXPECT_EQ(CurrentWorldName(), "stored");
  Boot();
  EXPECT_EQ(CurrentWorldName(), "stored");
}

TEST_F(GameConfigLoadManagerTest, AStoredDocumentThatIsDamagedOrOfAnotherBuildGivesWayToTheBuiltInOne) {
  const std::string builtIn = CurrentWorldName();
  server.Network.Rules = {{.UrlPart = "/Config.json", .fault = Fault::Refused}};
  // As a build of the same version with another world has stored it.
  DocumentCopies{"ConfigData", "ConfigDataModified", "Config/Labels"}.Store(WorldNamed("old"), "Monday");
  Boot();
  EXPECT_EQ(CurrentWorldName(), builtIn);
  // The date goes together with the copy. If it stayed, the built-in document would pass for the
  // one of that date.
  EXPECT_EQ(GameConfigLoadManager::ModifiedTimeLastParsedConfig(), "");

  // This is valid JSON without the settings, so parsing the text alone does not reveal the damage.
  storedWorld.Store("{}", "Monday");
  PreloaderScene::Restart();
  Boot();
  EXPECT_EQ(CurrentWorldName(), builtIn);
  // The log covers both boots. The copy of the other build was passed over without a word, and
  // only the damaged one is reported.
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("the stored ConfigData: Settings")));
  EXPECT_FALSE(preferences.HasKey("ConfigData"));
}

TEST_F(GameConfigLoadManagerTest, NeitherARestartDuringTheCheckNorAFailingListenerKeepsTheBootWaiting) {
  Serve("/Config.json", WorldNamed("new"));
  // Only the first request stays unanswered, so the one made after the restart can succeed.
  server.Network.Rules = {{.UrlPart = "/Config.json", .fault = Fault::Silent, .Times = 1}};
  RunFor(1);
  ASSERT_TRUE(GameConfigLoadManager::IsDownloadingConfig());
  {
    // The subscription ends with this block, which therefore has to last until the reload has been
    // announced.
    Engine::Lifetime listener;
    GameEvents::OnGameConfigReloaded.Subscribe(listener, [] { throw std::runtime_error("deaf"); });
    PreloaderScene::Restart();
    RunFor(3);
  }
  EXPECT_FALSE(PreloaderScene::Instance());
  EXPECT_EQ(CurrentWorldName(), "new");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("deaf")));
}

struct ConfigGroupTest : DownloadTest {
  // Boots once to have a state, saves the group in it and starts again, since the group has to
  // come from the save. The requests are cleared in between, so that a test counts those of the
  // second start alone.
  void RestartInGroup(const std::string& group) {
    Boot();
    GameStateManager::State()->Account->AssignedGameConfigGroup = group;
    GameStateSaveManager::Instance()->Save();
    Serve("/Config.json", WorldNamed("common"));
    Serve("/Config.b.json", WorldNamed("of b"));
    server.Network.Requests.clear();
    PreloaderScene::Restart();
    Boot();
  }
};

TEST_F(ConfigGroupTest, APlayerGetsTheDocumentOfTheSavedGroupAndThenOfANewOne) {
  RestartInGroup("b");
  EXPECT_EQ(CurrentWorldName(), "of b");
  // The text matches the names of the common file and of the group's file, so these two requests
  // are the whole traffic for both.
  EXPECT_EQ(TakeRequests("/Config"), "GET HEAD ");

  // In the file's name the slash and the question mark of the group are escaped and its dots are
  // kept, so "../c?" becomes "..%2fc%3f" and stays one name in the same folder.
  Serve("/Config...%2fc%3f.json", WorldNamed("of c"));
  GameConfigGroupManager::AssignConfigGroup("../c?", GameConfigGroupManager::AssignmentReasons::QA);
  RunFrames(10);
  EXPECT_EQ(CurrentWorldName(), "of c");
}

TEST_F(ConfigGroupTest, AGroupWithoutAFileIsDroppedForTheCommonDocumentEvenWhileItsDownloadRuns) {
  FakeServices services;
  // Nothing is served under this name, so the late answer says that the file is missing. It
  // arrives while the boot is under way, and the common document has to be fetched after it.
  server.Network.Rules = {{.UrlPart = "/Config.gone.json", .Delay = 2, .Times = 1}};
  RestartInGroup("gone");
  EXPECT_FALSE(GameConfigGroupManager::HasAssignedConfigGroup());
  EXPECT_EQ(CurrentWorldName(), "common");
  EXPECT_EQ(TakeRequests("/Config.json"), "GET ");
  EXPECT_THAT(services.Calls, Contains("game_config_group_assigned"));
  EXPECT_EQ(services.UserProperties.at("game_config_group"), FakeServices::Value(""));
}

TEST_F(ConfigGroupTest, AServerOutOfReachCostsNobodyTheGroup) {
  // A refused connection tells nothing about whether the file exists, unlike the answer in the
  // test above, so the group must stay.
  server.Network.Rules = {{.UrlPart = "/Config.gone.json", .fault = Fault::Refused}};
  RestartInGroup("gone");
  EXPECT_EQ(GameConfigGroupManager::AssignedConfigGroup(), "gone");
}

}  // namespace
}  // namespace Tovra
