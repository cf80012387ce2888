/*
 * Plays the whole game without a screen, against a scripted server and real files in a temporary
 * folder, to check which saved copy is loaded, when copies are written and what happens if a copy,
 * the disk or the server fails. Start ends the running game and begins another on the same folder,
 * so what one game wrote is what the next one finds; StartWith first lays out the two local
 * copies, one in the preferences and one in the backup file. Tests move time on by running frames,
 * and look at the live state, the disk or the server's requests afterwards.
 */
#include <gmock/gmock.h>

#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Boot/Game.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Device/QualityChoice.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/PlayerSecret.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Store/GoldenChickenState.h"
#include "game/State/Store/VIPState.h"
#include "server/Scripted/ScriptedServer.h"
#include "tests/support/CapturedLog.h"

using namespace Tovra;
using namespace Engine;
using LocalCopies::GameDataPrefsKey;
namespace fs = std::filesystem;

namespace {

using Text = std::optional<std::string>;

// A game that is known by its tokins.
std::string GameWith(int tokins, std::string_view more = R"("pid": "me")") {
  // The second part follows a comma, so it must hold at least one member. It replaces the default
  // instead of adding to it: GameWith(1, R"("scnt": 12)") gives a game with clid, buds and scnt,
  // but without a pid.
  return R"({"clid": "1", "buds": )" + std::to_string(tokins) + ',' + std::string(more) + '}';
}

// The real game, which can be ended and started again on the same files.
class SavingTest : public testing::Test {
 protected:
  // The game goes first, while the state and the config it works with are still there. The rest is
  // static and would reach into the next test. A replaced presentation is a local of the test
  // body, so the pointer to it is stale by now.
  ~SavingTest() override {
    game.reset();
    GameStateManager::SetState(nullptr);
    GameConfigData::Replace(_documentBefore);
    Presentation::Replacement = nullptr;
  }

  // The old game has to be gone before another opens the same files. Tests read the live state
  // right after this call, so one frame is run here.
  void Start() {
    game.reset();
    game.emplace(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
    game->RunFrame();
  }
  // The running game is ended before its files are exchanged beneath it. The whole preferences
  // folder goes, other settings included. A missing value leaves that copy out altogether, which
  // is another case than a copy with unreadable text.
  void StartWith(const Text& main, const Text& backup) {
    game.reset();
    fs::remove_all(folder.Path() / "Preferences");
    fs::remove(backupPath);
    if (main) Preferences(folder.Path() / "Preferences").SetString(GameDataPrefsKey, *main);
    if (backup) Files::Write(backupPath, *backup);
    Start();
  }

  static GameStateSaveManager& Manager() { return *GameStateSaveManager::Instance(); }
  static GameState& Live() { return *GameStateManager::State(); }
  static DefaultSettings& Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }
  static std::string MainCopy() { return Preferences::Current().GetString(GameDataPrefsKey); }
  // Reads the stored text and not the live game, so it tells whether a change has been saved. The
  // main copy must be readable, as the parsed game is used without a check.
  static int SavedTokins() { return SavedGame::Parse(MainCopy())->Business->mTokins; }
  // The requests belong to the fixture's server, which outlives a restart, so those of earlier
  // starts count as well.
  int CountRequests(std::string_view path) const {
    return static_cast<int>(std::ranges::count_if(
        server.Network.Requests, [&](const HttpRequest& request) { return request.Url.ends_with(path); }));
  }
  // The order is that of the folder listing, so callers compare the texts without regard to order.
  std::vector<std::string> TextsSetAside() const {
    std::vector<std::string> texts;
    for (const fs::path& file : Files::List(folder.Path())) {
      if (file.filename().string().starts_with("UnreadableGame")) texts.push_back(Files::Read(file));
    }
    return texts;
  }

  CapturedLog log{Log::Level::Warning};
  // Members are built in this order and destroyed in reverse: the folder must exist before the
  // path and the server that are made from it, and the game, declared last, must go before all it
  // refers to.
  TemporaryFolder folder;
  const fs::path backupPath = folder.Path() / BackupFile::Name;
  HeadlessPlatform platform;
  Server::ScriptedServer server{folder.Path()};
  std::optional<Game> game;

 private:
  // Taken before a test can exchange or change the config, and put back by the destructor.
  Ptr<GameConfigData> _documentBefore = GameConfigData::CurrentData();
};

}  // namespace

TEST_F(SavingTest, ANewGameIsSavedEveryTenSecondsAndIsThereAtTheNextStart) {
  Start();
  EXPECT_TRUE(Live().IsNewInstall);
  EXPECT_EQ(Live().Account->InstallVersion, "4.0.0");
  const std::string saveId = Live().Account->SaveID;
  EXPECT_EQ(saveId.size(), 36u);
  // The ten seconds count from the last save and not from the start. After 3 + 9.9 = 12.9 seconds
  // of play the 7 tokins are still unsaved, because only 9.9 have passed since the save by hand;
  // 0.2 more brings it to 10.1 and they are written.
  game->RunFor(3);
  Manager().Save();
  Live().SetTokins(7);
  game->RunFor(9.9);
  EXPECT_EQ(SavedTokins(), 0);
  game->RunFor(0.2);
  EXPECT_EQ(BackupFile::Current().Read(), MainCopy());

  Start();
  EXPECT_FALSE(Live().IsNewInstall);
  EXPECT_EQ(Live().Tokins(), 7);
  EXPECT_EQ(Live().Account->SaveID, saveId);
  EXPECT_THAT(log.Lines, testing::IsEmpty());
}

TEST_F(SavingTest, TheLaterOfTheCopiesThatCanBeReadIsLoadedAndAnUnreadableOneIsKept) {
  // Its scnt of 9 makes it the later copy, yet gs is a number where other games here have an
  // object. It therefore wins the comparison, fails when it is read in full, and the loader has to
  // fall back on the other copy.
  const std::string wrongType = GameWith(1, R"("pid": "me", "scnt": 9, "gs": 5)");
  // The main copy has 1 tokin and the backup 2, so Loaded tells which was taken. A higher scnt
  // decides first, then tts, then svcnt: scnt 11 without a tts beats scnt 10 with tts 9. Equal
  // copies leave the main one in place, and a backup with another pid is passed over even with
  // scnt 99.
  const struct {
    const char* Name;
    Text Main, Backup;
    int Loaded;
    // The text that must afterwards lie in a file of its own. It stays empty for a damaged backup
    // beside a good main copy, since nothing is set aside then.
    Text SetAside = {};
  } cases[] = {
      {"alike", GameWith(1), GameWith(2), 1},
      {"later session", GameWith(1, R"("scnt": 10, "tts": 9)"), GameWith(2, R"("scnt": 11, "pid": "me")"), 2},
      {"earlier session", GameWith(1, R"("scnt": 12)"), GameWith(2, R"("scnt": 10, "tts": 9)"), 1},
      {"later in the session", GameWith(1, R"("tts": 8)"), GameWith(2, R"("tts": 9)"), 2},
      {"later in one second", GameWith(1, R"("tts": 9)"), GameWith(2, R"("tts": 9, "svcnt": 1)"), 2},
      {"another player", GameWith(1), GameWith(2, R"("pid": "you", "scnt": 99)"), 1},
      {"no main copy", {}, GameWith(2), 2},
      {"backup cut short", GameWith(1), GameWith(2).substr(0, 9), 1},
      {"main cut short", R"({"clid": "1", "bu)", GameWith(2), 2, R"({"clid": "1", "bu)"},
      {"main is no game", "{}", GameWith(2), 2, "{}"},
      {"later but wrong inside", wrongType, GameWith(2), 2, wrongType},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    // Files set aside by earlier cases stay in the folder, as StartWith does not remove them. So
    // the number is compared with the one before, plus 1 if this case has a text to keep and plus
    // 0 if not.
    const std::size_t keptBefore = TextsSetAside().size();
    StartWith(each.Main, each.Backup);
    ASSERT_FALSE(Manager().HasFailedToLoad());
    EXPECT_EQ(Live().Tokins(), each.Loaded);
    EXPECT_EQ(TextsSetAside().size(), keptBefore + each.SetAside.has_value());
    // No two cases share a damaged text, so a count of 1 over all files means that this case has
    // stored it, whole and once.
    EXPECT_TRUE(!each.SetAside || std::ranges::count(TextsSetAside(), *each.SetAside) == 1);
  }
}

TEST_F(SavingTest, WithoutTheProtectionTheBackupIsOnlyALastResortAndThenGoes) {
  Start();
  // The flag is changed in a config put in for this test; the fixture brings the earlier one back
  // at the end.
  GameConfigData::Replace(GameConfigData::ConfigDataFromBuild());
  Tunables().UseSessionMismatchProtection = false;
  BackupFile::Current().Write(GameWith(2, R"("scnt": 99)"));
  // With a main copy there, the backup's scnt of 99 counts for nothing and 1 tokin is loaded. Only
  // in the second round, when the main copy has no game to offer, is the backup with 2 tokins
  // taken.
  for (const auto& [main, loaded] : {std::pair(GameWith(1), 1), {"", 2}}) {
    Preferences::Current().SetString(GameDataPrefsKey, main);
    Manager().LoadLocal();
    EXPECT_EQ(Live().Tokins(), loaded);
  }
  Manager().Save();
  EXPECT_FALSE(GameStateSaveManager::DoesBackupFileExist());
}

TEST_F(SavingTest, AGameThatCannotBeLoadedIsNeitherOverwrittenNorSentNorLogged) {
  // The number in clid, where other games have a text, keeps this from loading. The word "private"
  // in it is what the log is searched for at the end.
  const std::string broken = R"({"pem": "private@example.org", "clid": 5})";
  StartWith(broken, "rubbish");
  EXPECT_TRUE(Manager().HasFailedToLoad());
  // There is no live state from here on, so Live() must not be used in this test.
  EXPECT_FALSE(GameStateManager::State());
  // Frames of a whole second make long spans cheap. The 700 seconds go past both the ten seconds
  // of a local save and the ten minutes of a cloud save; the request to save everywhere and the
  // pause then try the remaining ways to a save.
  platform.SetFrameLength(1);
  game->RunFor(700);
  SaveRequests::SaveEverywhere();
  platform.Events().Pause();
  game->RunFrame();

  EXPECT_EQ(MainCopy(), broken);
  EXPECT_EQ(BackupFile::Current().Read(), "rubbish");
  EXPECT_EQ(CountRequests("data/save"), 0);
  // The failure itself is still reported to the server, though no game is sent.
  EXPECT_EQ(CountRequests("data/logException"), 2);
  for (const std::string& line : log.Lines) EXPECT_EQ(line.find("private"), std::string::npos) << line;
}

TEST_F(SavingTest, WhenTheOnlyCopyIsDamagedTheNextGameCannotReplaceTheOneOnTheServer) {
  Start();
  const std::string playerId = Live().Account->PlayerID();
  Manager().Save();
  game.reset();
  fs::remove(backupPath);
  // All files of the preferences but "small" are spoilt and the backup is gone, so no game can be
  // read. The start must still see that there was one, and not take this for a first start.
  for (const fs::path& file : Files::List(folder.Path() / "Preferences")) {
    if (file.stem() != "small") Files::Write(file, "damaged");
  }
  Start();
  // Starting again must not turn the failure into a new game. Only BeginAnew, which stands for the
  // player's choice, ends this state.
  for (int start = 0; start < 2; start++) {
    EXPECT_TRUE(Manager().HasFailedToLoad()) << "he has yet to choose";
    Start();
  }
  EXPECT_TRUE(Manager().BeginAnew());
  Start();
  EXPECT_TRUE(Live().IsNewInstall);
  // With a new id the next game is saved under another player, so it cannot take the place of the
  // one the server still has.
  EXPECT_NE(Live().Account->PlayerID(), playerId);
}

TEST_F(SavingTest, ANewBeginningKeepsTheDamagedGame) {
  StartWith("rubbish", "more rubbish");
  EXPECT_TRUE(Manager().BeginAnew());
  Start();
  EXPECT_TRUE(Live().IsNewInstall);
  // Both texts are kept here, as neither copy could be loaded.
  EXPECT_THAT(TextsSetAside(), testing::UnorderedElementsAre("rubbish", "more rubbish"));
}

TEST_F(SavingTest, WhatALoadedGameLacksOrHasSpoiltIsMended) {
  // Null entries, numbers beyond a float, and NaN both bare and in quotes must not stop the load.
  // The current location is Tutorial, but that location has a pc of 1, so the player is moved on
  // to "1".
  StartWith(
      R"({"clid": "Tutorial", "opt": null, "ktps": {"2": 1e99, "4": 1e99}, "cty": {"1": {"c": NaN}, "2": null, "3": {"c": "NaN"}},
      "gs": {"Tutorial": {"pc": 1, "c": NaN, "d": null, "p": [null]}, "2": null}})",
      {});
  EXPECT_EQ(Live().CurrentLocationId, "1");
  EXPECT_TRUE(Live().Account->Options);
  EXPECT_FALSE(Live().Business->AllCountriesState.Contains("2"));
  // Countries 1 and 3 end up with the greatest finite float as their cash, whichever way the NaN
  // was written. The uncollected cash of the location becomes 0 instead.
  for (const char* id : {"1", "3"}) EXPECT_EQ(Live().FindCountryState(id)->Cash(), 3.4028234663852886e38);
  const GrowLocationState& tutorial = *Live().FindLocationState("Tutorial");
  EXPECT_EQ(tutorial.UncollectedCash, 0);
  EXPECT_EQ(tutorial.Dispensary->LocationId, "Tutorial");
  // A second of play shows that the game can run on what was mended. The log then has the move to
  // another location and not a word on the other repairs.
  game->RunFor(1);
  EXPECT_THAT(log.Lines, testing::ElementsAre("Location ID was Tutorial but PrestigeCount > 0, moved to SF"));
}

TEST_F(SavingTest, AnOlderGameNotesWhatItsPlayerNeedsNoTutorialFor) {
  // None of these saves says whether a tutorial was done, so it is worked out from the rest. An
  // entry in p is enough for the first answer, unless tsn is there too, and so is a clid other
  // than Tutorial. A manager with an ac of 0 proves nothing for the second; the last case, with an
  // ac of 5 at location 7, does.
  const struct {
    const char* Save;
    bool IsPastBeginning, KnowsManagers;
  } cases[] = {
      {R"({"clid": "Tutorial", "gs": {"Tutorial": {"sr": {"b": 20}}}})", false, false},
      {R"({"clid": "Tutorial", "gs": {"Tutorial": {"p": [{"i": 1, "sk": "Strain1"}]}}})", true, false},
      {R"({"clid": "Tutorial", "tsn": 5, "gs": {"Tutorial": {"p": [{"i": 1, "sk": "Strain1"}]}}})", false,
       false},
      {R"({"clid": "1", "mgrs": {"Manager01": {"ac": 0}}})", true, false},
      {R"({"clid": "7", "mgrs": {"Manager01": {"ac": 0}, "Manager02": {"ac": 5}}})", true, true}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Save);
    StartWith(test.Save, {});
    EXPECT_EQ(Live().Guidance->HasCompletedTutorial, test.IsPastBeginning);
    EXPECT_EQ(Live().Guidance->HasCompletedManagerTutorial, test.KnowsManagers);
  }
}

TEST_F(SavingTest, LeavingAndQuittingCountASessionAndSaveButAVideoDoesNeither) {
  StartWith(GameWith(1, R"("scnt": 4)"), {});
  game->RunFor(3);
  // One more tokin each time makes a save visible. A frame follows each event so that the game has
  // handled it before the next one comes.
  const auto leaveAndReturn = [&] {
    Live().AddTokins(1, {});
    platform.Events().Pause();
    game->RunFrame();
    platform.Events().Resume();
    game->RunFrame();
  };
  leaveAndReturn();
  EXPECT_EQ(SavedGame::Parse(Files::Read(backupPath))->Account->SessionCount, 5);
  // The second leaving brings the live game to 3 tokins, but the saved one stays at 2 and the
  // session at 5. Quitting then writes the 3 and counts session 6, so the reason given for the
  // video does not hold for the quit.
  GameStateManager::LostFocusReason = GameStateManager::AppBackgroundReason::VideoAd;
  leaveAndReturn();
  EXPECT_EQ(Live().Account->SessionCount, 5);
  EXPECT_EQ(SavedTokins(), 2);

  platform.RequestQuit();
  game->RunFrame();
  const auto saved = SavedGame::Parse(Files::Read(backupPath));
  EXPECT_EQ(saved->Business->mTokins, 3);
  EXPECT_EQ(saved->Account->SessionCount, 6);
}

TEST_F(SavingTest, AMinimisedGameLeavesTheDiskAlone) {
  Start();
  game->RunFor(3);
  platform.Events().Pause();
  game->RunFrame();
  // Read after the frame that handles the pause, so that the save made on leaving is not counted.
  const int saves = Live().Account->SaveCount;
  // At the usual pace of ten seconds this would be three saves.
  game->RunFor(30);
  EXPECT_EQ(Live().Account->SaveCount, saves);
  game->RunFor(3600);
  // One save in ten minutes makes 6 in 3600 seconds; 5 will do, as the first may fall due a little
  // later.
  EXPECT_GE(Live().Account->SaveCount, saves + 5) << "time away is paid for some hours only";
  EXPECT_LE(Live().Account->SaveCount, saves + 6);
  platform.Events().Resume();
  game->RunFor(1);
  EXPECT_GT(Live().Account->SaveCount, saves);
}

TEST_F(SavingTest, AGameThatIsLeftAloneIsSavedOnceAMinuteUntilItIsTouched) {
  Start();
  // Each save raises SaveCount, so the difference is the number of saves in that time.
  const auto countSavesIn = [&](double seconds) {
    const std::int64_t before = Live().Account->SaveCount;
    game->RunFor(seconds);
    return Live().Account->SaveCount - before;
  };
  // The game is still saved every ten seconds in its second minute. After 130 seconds without
  // input it must be down to one save a minute, which is at most 10 in the next 600 seconds.
  game->RunFor(60);
  EXPECT_GE(countSavesIn(60), 5);
  game->RunFor(10);
  EXPECT_LE(countSavesIn(600), 10);

  // Changing the tokins is no input; the turn of the wheel is. The usual pace is back at once, so
  // 11 seconds are enough for the 7 tokins to be saved.
  game->RunFor(20);
  Live().SetTokins(7);
  platform.Events().TurnWheel({0, 1}, {});
  game->RunFor(11);
  EXPECT_EQ(SavedTokins(), 7);
  EXPECT_GE(countSavesIn(60), 5);
}

TEST_F(SavingTest, OneCloudSaveIsOnItsWayAtATimeAndItsTimeRunsOnlyOnline) {
  Start();
  game->RunFor(3);
  // The answer takes five seconds, so the second request to save comes while the first is under
  // way and must not lead to another upload. Six seconds then see the first one through.
  server.Network.Rules.push_back({.UrlPart = "data/save", .Delay = 5});
  SaveRequests::SaveEverywhere();
  SaveRequests::SaveEverywhere();
  // It is sent once it lies there.
  LocalCopies::FinishWriting();
  game->RunFor(6);
  EXPECT_EQ(CountRequests("data/save"), 1);

  platform.SetFrameLength(1);
  // The 1000 seconds offline must not count. Another 590 online are still too few and 20 more are
  // enough, which puts the pause between two cloud saves at about ten minutes of being online.
  platform.device().SetReachability(Reachability::NotReachable);
  game->RunFor(1000);
  platform.device().SetReachability(Reachability::LocalNetwork);
  game->RunFor(590);
  EXPECT_EQ(CountRequests("data/save"), 1);
  game->RunFor(20);
  LocalCopies::FinishWriting();
  game->RunFor(3);
  EXPECT_EQ(CountRequests("data/save"), 2);
}

// Takes the place of the screens from its construction on, so it is made before the game whose
// announcements it is to catch. Alerts are noted by their title alone, screens as name and key,
// such as "PopupSaveRefused conflict".
struct Announcements final : Presentation {
  Announcements() { Replacement = this; }

  bool ShowAlert(std::string_view title, std::string_view) override {
    Titles.emplace_back(title);
    return true;
  }
  bool ShowScreen(std::string_view name, std::string_view key, std::string_view) override {
    Titles.push_back(std::string(name).append(" ").append(key));
    return true;
  }

  std::vector<std::string> Titles;
};

TEST_F(SavingTest, ARefusedCloudSaveIsAnnouncedOnce) {
  Announcements screens;
  Start();
  game->RunFor(3);
  // This must be a copy, as the handler below is stored in the same place and hands on to it
  // whatever is not a cloud save.
  const auto answer = server.Network.Server;
  server.Network.Server = [&](const HttpRequest& request) {
    return request.Url.find("data/save") == request.Url.npos ? answer(request) : HttpResponse{.Status = 429};
  };
  for (int save = 0; save < 2; save++) {
    SaveRequests::SaveEverywhere();
    LocalCopies::FinishWriting();
    game->RunFor(2);
  }
  // The first refusal does not keep the second save from being sent; it only goes unannounced.
  EXPECT_EQ(CountRequests("data/save"), 2);
  EXPECT_THAT(screens.Titles, testing::ElementsAre("Cloud save"));
}

TEST_F(SavingTest, AServerThatNeverTakesTheGameIsNamedOnceWithAReason) {
  const auto answer = server.Network.Server;
  // Statuses 401 and 403 give the same reason. Unlike 429, which brings a plain alert, these open
  // a screen that names the reason.
  const std::pair<int, const char*> cases[] = {
      {409, "conflict"}, {401, "shut-out"}, {403, "shut-out"}, {400, "other"}};
  for (const auto& [status, reason] : cases) {
    SCOPED_TRACE(status);
    Announcements screens;
    server.Network.Server = [&, status = status](const HttpRequest& request) {
      return request.Url.ends_with("data/save") ? HttpResponse{.Status = status} : answer(request);
    };
    // Starting anew makes the game forget that it has already spoken of a refusal, so each status
    // gets one announcement of its own.
    StartWith(GameWith(1), GameWith(1));
    game->RunFor(3);
    for (int save = 0; save < 2; save++) {
      SaveRequests::SaveEverywhere();
      LocalCopies::FinishWriting();
      game->RunFor(2);
    }
    EXPECT_THAT(screens.Titles, testing::ElementsAre(std::string("PopupSaveRefused ") + reason));
  }
}

TEST_F(SavingTest, ADiskThatTakesNoGameIsAnnouncedUntilOneIsSaved) {
  // Writing to /dev/full fails on Linux as on a full disk. A directory under the backup's name
  // stands for any other failure, as no file can take its place.
  const std::tuple<void (*)(const fs::path&), const char*, const char*> cases[] = {
      {[](const fs::path& file) { fs::create_symlink("/dev/full", file); }, "Out of Space!", "Disk is full "},
      {[](const fs::path& file) { fs::create_directory(file); }, "Not Saved!", "Failed to save "}};
  for (const auto& [spoil, title, reason] : cases) {
    SCOPED_TRACE(title);
    Announcements screens;
    // This is static and outlives a restart. Without the reset the second case would log nothing.
    GameStateSaveManager::sawDiskErrorOnce = false;
    log.Lines.clear();
    Start();
    const auto saveTwice = [&] {
      // The backup is written apart from the frames, so each round waits for the write to end and
      // then runs a frame in which the game can take up the result.
      for (int save = 0; save < 2; save++) {
        Manager().Save();
        BackupFile::Current().WaitUntilIdle();
        game->RunFrame();
      }
    };
    // Two failed saves in a row bring one announcement. The good saves at the end of the round arm
    // it again, so the second round makes two in all, while the log still has a single line.
    for (int time = 1; time <= 2; time++) {
      // A write that is still under way could otherwise put a good file where the spoilt one is to
      // be.
      BackupFile::Current().WaitUntilIdle();
      fs::remove(backupPath);
      spoil(backupPath);
      saveTwice();
      EXPECT_THAT(screens.Titles, testing::SizeIs(time));
      fs::remove(backupPath);
      saveTwice();
    }
    EXPECT_EQ(screens.Titles.back(), title);
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::StartsWith(reason)));
  }
}

TEST_F(SavingTest, ARestoredGameTakesThePlaceOfTheOldOneAndKeepsWhatWasPaidFor) {
  // Both local copies have scnt 50 and the restored games have none, so by the rule for picking
  // the later copy the old game would win. A restore has to hold all the same.
  StartWith(GameWith(1, R"("pid": "me", "scnt": 50)"), GameWith(1, R"("pid": "me", "scnt": 50)"));
  game->RunFor(3);
  Live().vipState()->SubscriptionInfo = MakePtr<SubscriptionStatus>();
  Live().vipState()->SubscriptionInfo->ExpireTs = 9'000'000'000;
  Preferences::Current().SetInt("other", 1);
  const std::string secret = PlayerSecret::Header("me");
  Consent::Choose(false);
  Language::SetSelectedLanguage("German");
  QualityChoice::Choose(Quality::Standard);
  // An empty state is refused before anything is cleared, as the unrelated key shows.
  EXPECT_FALSE(Manager().LoadGameState(MakePtr<GameState>(), "nobody"));
  EXPECT_TRUE(Preferences::Current().HasKey("other"));

  ASSERT_TRUE(Manager().LoadGameState(SavedGame::Parse(GameWith(3)), ""));
  game->RunFor(3);
  EXPECT_EQ(Live().Account->PlayerID(), "me") << "a copy without an id is the player's own";

  Live().vipState()->SubscriptionInfo = MakePtr<SubscriptionStatus>();
  Live().vipState()->SubscriptionInfo->ExpireTs = 9'000'000'000;
  Live().Commerce->HasPurchasedPermanentProfitMult = true;
  Live().Commerce->GoldenChickens.FindOrAdd("1") = MakePtr<GoldenChickenState>();
  Live().Commerce->GoldenChickens.FindOrAdd("1")->IsUnlocked = true;
  Preferences::Current().SetInt("other", 1);
  ASSERT_TRUE(Manager().LoadGameState(SavedGame::Parse(GameWith(2)), "you"));
  SaveRequests::SaveLocally();
  game->RunFor(3);
  EXPECT_EQ(Live().Tokins(), 2);
  EXPECT_EQ(Live().Account->PlayerID(), "you");
  EXPECT_TRUE(Live().vipState()->IsSubscribed());
  EXPECT_TRUE(Live().Commerce->HasPurchasedPermanentProfitMult);
  EXPECT_TRUE(Live().Commerce->GoldenChickens.FindOrAdd("1")->IsUnlocked);
  // The preferences are emptied when another player's game moves in. What belongs to the device or
  // to the person is carried over: the secret, the consent, the language and the quality.
  EXPECT_FALSE(Preferences::Current().HasKey("other"));
  EXPECT_EQ(PlayerSecret::Header("me"), secret) << "or the server would not know the device any more";
  EXPECT_FALSE(Consent::HasChosenToTell()) << "partners hear no more of him than before";
  EXPECT_EQ(Language::SelectedLanguage(), "German");
  EXPECT_EQ(QualityChoice::Current(), Quality::Standard);

  // As if killed before the rest had followed the game to the disk.
  Preferences::Current().SetString(PlayerIdKey, "me");
  ASSERT_TRUE(Preferences::Current().FlushAndWait());
  // The separate key says "me" again, and the saved game must win over it.
  Start();
  EXPECT_EQ(Live().Account->PlayerID(), "you");
}

// The server has forgotten all that either of them has taken, and knows only the last number of what went to
// everybody.
TEST_F(SavingTest, OfTwoGamesOfOnePlayerTheOneThatStaysHasWhatWaitedInBoth) {
  for (const char* player : {"you", "me"}) {
    StartWith(GameWith(1), GameWith(1));
    // The running game has "in both" and "here" waiting, the loaded one "there" and "in both".
    InboxState& here = *Live().Account->Inbox;
    for (const char* url : {"in both", "here"}) {
      here.Links.push_back(MakePtr<PendingLinkState>());
      here.Links.back()->Url = url;
    }
    here.LastNumber = 5;
    const auto other =
        SavedGame::Parse(GameWith(2, R"("pid": ")" + std::string(player) +
                                         R"(", "inb": {"n": 9, "l": [{"u": "there"}, {"u": "in both"}]})"));
    // The inboxes are joined in the very object handed in, which is why it can be looked at
    // afterwards. For the same player the loaded game's links come first and those missing from it
    // follow, with "in both" kept once; another player's game takes over nothing.
    ASSERT_TRUE(Manager().LoadGameState(other, player));
    std::vector<std::string> waiting;
    for (const auto& link : other->Account->Inbox->Links) waiting.push_back(link->Url);
    const bool isSame = player == std::string("me");
    EXPECT_EQ(waiting, isSame ? std::vector<std::string>({"there", "in both", "here"})
                              : std::vector<std::string>({"there", "in both"}));
    // The higher of 5 and 9 stays, so nothing already received counts as new.
    EXPECT_EQ(other->Account->Inbox->LastNumber, 9);
  }
}

TEST_F(SavingTest, ARestoreThatCannotBeWrittenChangesNothing) {
  StartWith(GameWith(1), GameWith(1));
  // With its folder gone, the running game can no longer write the preferences. The load must then
  // fail before it touches the old game in memory or the backup.
  fs::remove_all(folder.Path() / "Preferences");
  EXPECT_FALSE(Manager().LoadGameState(SavedGame::Parse(GameWith(2)), "you"));
  EXPECT_EQ(SavedTokins(), 1);
  EXPECT_EQ(Live().Account->PlayerID(), "me");
  EXPECT_TRUE(GameStateSaveManager::DoesBackupFileExist());
}
