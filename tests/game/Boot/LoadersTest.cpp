/*
 * Runs the boot's loaders against a scripted server, a fake catalogue and fake services, and
 * checks which troubles stop the boot and which it gets over. A refused server, missing skins or
 * missing map art let it go on; a returning player's missing time, an unreadable save or a missing
 * manager end at the error panel. Most tests boot once, change one condition, and restart from the
 * saved game. The reason for a stop is read from the parameters last reported to the services.
 */
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Scene/World.h"
#include "game/Boot/BotInitializationPreloader.h"
#include "game/Boot/LocalGameStateLoader.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Text/UILabel.h"
#include "tests/support/DownloadTest.h"
#include "tests/support/FakeCatalogue.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

struct LoadersTest : DownloadTest {
  static GameState& State() { return *GameStateManager::State(); }
  // Saves first, so that the next boot finds a saved game and treats the player as a returning
  // one.
  void Restart() {
    GameStateSaveManager::Instance()->Save();
    PreloaderScene::Restart();
  }
  std::string Reported(const std::string& name) {
    return std::get<std::string>(services.LastParameters.at(name));
  }
  // Waits for the panel before reading, since the error is looked up in the last parameters
  // reported.
  std::string RunToError() {
    RunUntil([&] { return screen->ErrorRoot->IsActive(); });
    return Reported("error");
  }

  FakeServices services;
  FakeCatalogue catalogue;
  Service<PreloaderScene> screen = PreloaderScene::Instance();
};

TEST_F(LoadersTest, ANewPlayerStartsWithoutAServerByTheDevicesClock) {
  // A rule without a UrlPart applies to every request, so the boot gets no answer at all from the
  // server.
  server.Network.Rules = {{.fault = Fault::Refused}};
  Boot();
  EXPECT_NEAR(State().Account->InstallTimestamp, TimeManager::DateTimeToEpoch(platform.UtcNow()), 3);
  EXPECT_EQ(services.UserProperties.at("install_date_iso"), FakeServices::Value("2025-01-01"));
  EXPECT_EQ(LocationSkinManager::CurrentLocationSkin()->Object().Name(), State().CurrentLocationId);
  EXPECT_EQ(CountrySkinManager::Instance()->CurrentCountrySkin()->CountryId, State().CurrentCountryId());
  // Nor has the new game been sent to the server.
  EXPECT_EQ(TakeRequests("players/data/save"), "");
}

TEST_F(LoadersTest, AnAutomaticPlayerWaitsForTheFloorAndNobodyForTheSavedGame) {
  Engine::SceneObject& object = Engine::World::Current().Root().AddChild("Loaders");
  // The loaders must outlive the change to the game scene, or the second could not complete after
  // it.
  object.SetSurvivesScenes(true);
  int completed = 0;
  const auto start = [&](BaseLoader& loader) {
    loader.StartLoader([](BaseLoader&, float) {}, [&](BaseLoader&) { completed++; });
  };
  start(object.Add<LocalGameStateLoader>());
  // The saved game is loaded within the call itself, with no frame in between.
  EXPECT_EQ(completed, 1);
  start(object.Add<BotInitializationPreloader>());
  RunUntil([] { return static_cast<bool>(GameScene::Instance()); });
  // The open game scene alone is not enough; the automatic player's loader completes some frames
  // later, within six.
  EXPECT_EQ(completed, 1);
  RunFrames(6);
  EXPECT_EQ(completed, 2);
}

TEST_F(LoadersTest, AReturningPlayerNeedsTheTrustedTimeAndIsSavedOnceTheTimeAwayHasPassed) {
  Boot();
  const std::int64_t installed = State().Account->InstallTimestamp;
  const double cooldown = CrateSettingsQuery::CurrentFreeCrateSchedule()->CooldownTime;
  EXPECT_NEAR(TimerManager::Instance()->GetTimeLeft("grow_box_free", -100), cooldown, 3);
  Restart();
  platform.JumpClock(1000);
  // Two requests for the time go unanswered, which is enough to fail this start. Then the rule is
  // spent, and the retry gets its answer.
  server.Network.Rules = {{.UrlPart = "session/time", .fault = Fault::Silent, .Times = 2}};
  EXPECT_EQ(RunToError(), "time sync failed");
  EXPECT_EQ(Reported("www_error"), "Timeout");
  EXPECT_THAT(screen->ErrorText->Text(), HasSubstr("connection"));

  // Time at the panel is time away, too.
  const double timeLeft = TimerManager::Instance()->GetTimeLeft("grow_box_free");
  RunFor(500);
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("grow_box_free"), timeLeft);
  screen->RetryPressed();
  Boot();
  // 1000 seconds from the jump and 500 at the panel make 1500; the other 15, give or take 10, go
  // to the unanswered requests and the boots.
  EXPECT_NEAR(TimerManager::Instance()->GetTimeLeft("grow_box_free"), cooldown - 1515, 10);
  EXPECT_EQ(State().Account->InstallTimestamp, installed);
  // The save bears the present time, so it was made after the time away had been counted, and no
  // sync is left pending.
  EXPECT_EQ(State().Account->SavedTimestamp, TimeManager::Time());
  EXPECT_FALSE(GameStateManager::Instance()->ConsumePendingSync());
}

TEST_F(LoadersTest, AnUnreadableSaveShowsItsOwnTextAtOnceInThePlayersLanguage) {
  // The text breaks off inside a key, so it cannot be parsed. It is stored before the first frame,
  // and two frames are enough for the panel: no time limit has to run out.
  preferences.SetString(LocalCopies::GameDataPrefsKey, R"({"clid": "1", "cut)");
  Language::SetSelectedLanguage("German");
  RunFrames(2);
  ASSERT_TRUE(screen->ErrorRoot->IsActive());
  EXPECT_THAT(screen->ErrorText->Text(), HasSubstr("Spielstand"));
  EXPECT_THAT(TakeLog(), Contains(HasSubstr("Failed to parse GameState")));
}

TEST_F(LoadersTest, NeitherAMissingLocationSkinNorMissingMapArtStopsTheBoot) {
  catalogue.Stalled = {"Tutorial"};
  // The stalled download holds the boot half way through the assets. Only then does the catalogue
  // stop knowing the skin, and the restart has to manage without it.
  RunUntil([&] { return screen->ProgressText->Text() == "Loading Assets (50%)"; });
  catalogue.Unknown = {"Tutorial"};
  Restart();
  Boot();
  // The boot falls back on another skin instead of stopping.
  EXPECT_EQ(LocationSkinManager::CurrentLocationSkin()->Object().Name(), "CountryTutorial");

  catalogue.Stalled.clear();
  // Takes away first the general name and then the one of the current country, for instance
  // "country_" followed by its id. Either gap leaves the game without a country skin, yet it
  // opens.
  for (const std::string& missing : {std::string("country_skin"), "country_" + State().CurrentCountryId()}) {
    catalogue.Unknown = {missing};
    Restart();
    Boot();
    EXPECT_TRUE(GameScene::Instance());
    EXPECT_FALSE(CountrySkinManager::Instance()->CurrentCountrySkin());
  }
  // One message in all, though the boot went without its art several times.
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("pre-downloading Country bundles")));
}

TEST_F(LoadersTest, AMissingManagerEndsAtTheErrorPanel) {
  RunFrames();
  // The frames before have created the managers; removing one now makes a later loader fail on it.
  CountrySkinManager::Instance()->Destroy();
  EXPECT_EQ(RunToError(), "loader failed");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("InstantMapAssetsPreloader")));

  // Without it there is not even a clock to count the time limit by.
  screen->RetryPressed();
  // The retry builds the managers anew, and the new TimeManager must exist before it can be taken
  // away.
  Engine::Scenes::Current().Advance();
  TimeManager::Instance()->Destroy();
  RunFor(10);
  EXPECT_EQ(RunToError(), "error, preloader timeout");
}

TEST_F(LoadersTest, WeakDevicesGetTheSmallArtUnlessThePlayerHasChosen) {
  using enum Engine::Quality;
  storedWorld.Store(WorldNamed("own"), "");
  // Nothing fetched can then replace the limit of 512 that is set below.
  server.Network.Rules = {{.UrlPart = "/Config.json", .fault = Fault::Refused}};
  Boot();
  GameConfigData::CurrentData()->Settings.Defaults->MinRamDefaultQuality = 512;
  // The limit itself still counts as weak: 512 gives Standard, 513 High. A choice of -1 leaves the
  // decision to the memory, 1 forces Standard even with 2048 MB, and 0 forces High even with 256.
  // A reported 0 MB does not count as weak.
  const std::tuple<int, int, Engine::Quality> cases[] = {
      {512, -1, Standard}, {513, -1, High}, {2048, 1, Standard}, {0, -1, High}, {256, 0, High}};
  for (const auto& [megabytes, choice, quality] : cases) {
    platform.device().SetFacts({.GraphicsMegabytes = megabytes});
    preferences.SetInt("QualityOverride", choice);
    Restart();
    Boot();
    EXPECT_EQ(Engine::SpriteLibrary::Current().quality(), quality) << megabytes << " MB, choice " << choice;
  }
}

}  // namespace
}  // namespace Tovra
