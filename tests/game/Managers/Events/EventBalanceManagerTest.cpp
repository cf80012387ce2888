/*
 * Follows the balance file of an event from the server into use: by a direct request, by a travel,
 * by a boot inside the event and by a resume. The routines of the manager run over several frames,
 * so Finish drives the game until one is done. The version in a file tells which one is in use,
 * and the requests show whether it was downloaded again.
 */
#include "engine/Routines/Routines.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/Events/EventBalanceManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/State/GameState.h"
#include "tests/support/DownloadTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct EventBalanceManagerTest : DownloadTest {
  static std::string File(const std::string& version) { return R"({"bk": "fair", "v": ")" + version + "\"}"; }
  static std::string VersionInUse() {
    const auto& balance = EventBalanceManager::GetEventBalance("fair");
    return balance ? balance->VersionId : "none";
  }
  // Owns the routine until it has ended. The owner has to live through the wait, because a routine
  // stops with the lifetime it was started for.
  void Finish(Engine::Routine<> routine) {
    const Engine::Lifetime owner;
    const Engine::RoutineHandle handle = Engine::Routines::Start(owner, std::move(routine));
    RunUntil([&] { return !handle.IsRunning(); });
  }
};

TEST_F(EventBalanceManagerTest, AllWhoAskForAFileShareOneDownloadWhichOutlivesTheFirst) {
  Boot();
  Serve("/balance/fair.json", File("1"));
  server.Network.Rules = {{.UrlPart = "/balance/", .Delay = 3}};
  {
    // The first to ask goes away after 1 of the 3 that the answer takes. The download must go on
    // for those who ask later.
    const Engine::Lifetime first;
    Engine::Routines::Start(first, EventBalanceManager::DownloadConfig("fair"));
    RunFor(1);
  }
  EXPECT_TRUE(EventBalanceManager::IsDownloadingConfig("fair"));
  Finish(EventBalanceManager::DownloadConfig("fair"));
  EXPECT_EQ(VersionInUse(), "1");
  Finish(EventBalanceManager::GetEventBalanceAsync("fair"));
  // One GET serves all three: the one who left, the one who joined the running download and the
  // one who asked when the file was there.
  EXPECT_EQ(TakeRequests("/balance/fair"), "GET ");
  EXPECT_EQ(reloads, 1);
}

TEST_F(EventBalanceManagerTest, TheStoredFileServesTheNextStartAndNoOtherObjectReplacesIt) {
  Boot();
  Serve("/balance/fair.json", File("1"));
  Finish(EventBalanceManager::GetEventBalanceAsync("fair"));
  // Valid JSON with a new date but without the fields of a balance. It must replace neither the
  // stored file nor its date, which stays Monday.
  Serve("/balance/fair.json", R"({"error": "sign in first"})", "Tuesday");
  Finish(EventBalanceManager::DownloadConfig("fair"));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("evBalance_fair was refused")));

  PreloaderScene::Restart();
  Boot();
  EXPECT_EQ(VersionInUse(), "1");
  EXPECT_EQ(preferences.GetString("evBalance_fair_modified"), "Monday");
}

TEST_F(EventBalanceManagerTest, AKeyLeadsOutOfNoFolder) {
  Boot();
  // With its slashes kept, this key would lead out of the balance folder to another document. They
  // are escaped in the request, so the server sees a single odd name.
  Finish(EventBalanceManager::GetEventBalanceAsync("../Config/Labels"));
  EXPECT_FALSE(EventBalanceManager::HasBalanceLocally("../Config/Labels"));
  EXPECT_EQ(TakeRequests("/balance/..%2fConfig%2fLabels.json"), "GET ");
}

TEST_F(EventBalanceManagerTest, ATravelToAnEventFetchesItsFileFirst) {
  // The event names its balance file in "l", which is how the travel knows what to fetch.
  Serve("/Config.json", WorldNamed("with a fair", R"([{"k": "eventFair", "l": "fair"}])"));
  Serve("/balance/fair.json", File("1"));
  Boot();
  // The boot in another place has not fetched the file, so it must be the travel that does.
  ASSERT_EQ(VersionInUse(), "none");
  TravelManager::Instance()->TravelTo("eventFair", false);
  RunFor(1);
  EXPECT_EQ(VersionInUse(), "1");
  EXPECT_EQ(GameStateManager::State()->CurrentLocationId, "eventFair");
  // The file has no curves for the floor to work by.
  EXPECT_THAT(TakeLog(), testing::Each(HasSubstr("_fair is missing")));
}

TEST_F(EventBalanceManagerTest, ABootInAnEventWaitsForItsFileAndAResumeFetchesANewerOne) {
  Serve("/Config.json", WorldNamed("with a fair", R"([{"k": "eventFair", "l": "fair"}])"));
  Boot();
  // The place is changed in the state and saved without a travel, so that the next start begins
  // inside the event and has to get the file itself.
  GameStateManager::State()->CurrentLocationId = "eventFair";
  GameStateSaveManager::Instance()->Save();
  // Without a date the change test at the start finds nothing to download.
  Serve("/balance/fair.json", File("1"), "");
  server.Network.Rules = {{.UrlPart = "/balance/", .Delay = 3}};
  PreloaderScene::Restart();
  Boot();
  EXPECT_EQ(VersionInUse(), "1");
  // The HEAD belongs to the change test, which finds no date. The GET is the boot's own, and
  // without waiting for it the version above would be "none".
  EXPECT_EQ(TakeRequests("/balance/fair"), "HEAD GET ");

  server.Network.Rules.clear();
  // Served with the usual date this time, which differs from the empty one of before, so the
  // resume takes the file for a newer one.
  Serve("/balance/fair.json", File("2"));
  PauseAndResume();
  EXPECT_EQ(VersionInUse(), "2");
  // The file has no curves for the floor to work by.
  EXPECT_THAT(TakeLog(), testing::Each(HasSubstr("_fair is missing")));
}

}  // namespace
}  // namespace Tovra
