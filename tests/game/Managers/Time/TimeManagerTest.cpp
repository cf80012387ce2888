/*
 * Checks the game's clock: how frames advance it, how a server, a time host or the device sets it,
 * and what the player is paid for the time he was away. The fixture boots a game whose clock,
 * device and server all start at the same moment, and adds up the seconds that a sync announces.
 * Most tests set these clocks apart or disturb the network, run a sync and then compare the clock,
 * the payment and the prompts to go online. Some of what is set here is static, so the fixture
 * puts it back afterwards.
 */
#include "engine/Application/Application.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Presentation.h"
#include "game/LocalConfig.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/State/GameState.h"
#include "game/State/PowerStation/PowerStationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/FakeServices.h"
#include "tests/support/GameTest.h"
#include "tests/support/TimePackets.h"

namespace Tovra {
namespace {

using Fault = Engine::ScriptedTransport::Fault;

constexpr double Base = 1'700'000'000;

struct TimeManagerTest : GameTest, Presentation {
  TimeManagerTest() {
    Boot();
    // The fixture is the presentation itself, so that a request to go online is counted instead of
    // shown.
    Replacement = this;
    // The flag is static and would otherwise carry over from an earlier test.
    TimeManager::ServerTimeSetThisSession = false;
    state->CurrentLocationId = "Tutorial";
    GameStateManager::SetState(state);
    // The subscription must come after SetState, and it gathers what is paid for absence, not the
    // seconds of ordinary frames.
    GameStateManager::Instance()->OnTimeSync.Subscribe(
        *clock, [this](const Timestep& step) { paid += step.Seconds; });
    state->Account->TrackedTs = Base;
    platform.SetUtcNow(TimeManager::EpochToDateTime(Base));
  }
  ~TimeManagerTest() override {
    Replacement = nullptr;
    GameStateManager::SetState({});
    TimeManager::ServerTimeSetThisSession = false;
  }

  void ShowMustBeOnline() override { prompts++; }

  // The frames meanwhile are too short to show on the clock.
  TimeSyncResult Sync(double frameLength = 1e-6) {
    // Tests that wait for a timeout pass longer frames, since a millionth of a second each would
    // take millions of frames.
    platform.SetFrameLength(frameLength);
    std::optional<TimeSyncResult> result;
    clock->SyncServerTime(
        [&](const TimeSyncResult& given) {
          // The sync must already be over when the callback runs, so that the callback may start
          // another.
          EXPECT_FALSE(TimeManager::IsSyncing());
          result = given;
        },
        5);
    RunUntil([&] {
      // Until the answer has come the clock must say that it is syncing, and no longer afterwards.
      EXPECT_EQ(TimeManager::IsSyncing(), !result);
      return result.has_value();
    });
    return *result;
  }

  FakeServices services;
  Engine::Ptr<GameState> state = Engine::MakePtr<GameState>();
  Service<TimeManager> clock = TimeManager::Instance();
  double paid = 0;
  int prompts = 0;
};

TEST_F(TimeManagerTest, FramesAdvanceTheClockAndALongGapIsDroppedWhole) {
  // The first gap is counted in full. The second is over five seconds and adds nothing, not even
  // its first five, so both rounds expect the same values. The highest time is kept in whole
  // seconds, hence Base + 4.
  for (const double gap : {4.9, 5.1}) {
    platform.SetFrameLength(gap);
    RunFrames();
    EXPECT_NEAR(TimeManager::TimeFractional(), Base + 4.9, 1e-3);
    EXPECT_NEAR(state->Totals->TimeSpentInGame, 4.9, 1e-3);
    EXPECT_EQ(state->Account->HighestClientTs, Base + 4);
  }
}

TEST_F(TimeManagerTest, AServersTimeMovesTheClockOnlyForwardAndIsPaidAndSaved) {
  const struct {
    const char* Name;
    double Clock, Server, Delta, Paid;
  } cases[] = {
      {"ahead, from the whole second", Base + 0.7, Base + 11.1, 11.1, 11.1},
      {"behind", Base + 3, Base, 0, 0},
      {"behind within the second", Base + 0.7, Base + 0.3, 0, 0},
      {"a new game", 2, Base, Base - 2, 0},
  };
  // In the first row the clock stands at Base + 0.7, but the gain is measured from Base, which
  // gives 11.1 and not 10.4. A new game starts near zero: its clock jumps to the server's time,
  // but it is not paid for more than fifty years of absence.
  for (const auto& row : cases) {
    SCOPED_TRACE(row.Name);
    state->Account->TrackedTs = row.Clock;
    platform.SetUtcNow(TimeManager::EpochToDateTime(row.Server));
    // Each row has to look like the first sync of a session.
    TimeManager::ServerTimeSetThisSession = false;
    services.Calls.clear();
    paid = 0;
    const TimeSyncResult result = Sync();
    EXPECT_TRUE(result.Success && !result.FromNTP && TimeManager::ServerTimeSetThisSession);
    EXPECT_NEAR(result.Delta, row.Delta, 0.01);
    EXPECT_NEAR(paid, row.Paid, 0.01);
    // A clock that is a little ahead of the server stays where it is.
    EXPECT_NEAR(state->Account->TrackedTs, std::max(row.Clock, row.Server), 0.01);
    // The game is saved once when time was gained, and not at all otherwise.
    EXPECT_EQ(std::ranges::count(services.Calls, "local save"), row.Delta > 0 ? 1 : 0);
  }
}

TEST_F(TimeManagerTest, ADateThatWasWrongOnThisMachineIsTakenBackUnlessOthersPlayOnItsServer) {
  constexpr double Year = 365 * 86'400;
  // The crate, the generator, the feature and the install are all stamped a year ahead, as a
  // device with a wrong date would have done.
  state->Business->SetLastFreeCrateCollectedStamp(static_cast<std::int64_t>(Base + Year));
  const auto generator = Engine::MakePtr<PowerStationGeneratorState>();
  generator->LastLevelUpTime = static_cast<std::int64_t>(Base + Year);
  const auto station = Engine::MakePtr<PowerStationState>();
  station->Generators.Set("1", generator);
  state->Business->PowerStations.Set("1", station);
  state->Guidance->FeatureOpenings = {0, static_cast<std::int64_t>(Base + Year)};
  state->Account->InstallTimestamp = static_cast<std::int64_t>(Base + Year);
  state->Account->TrackedTs = Base + Year;
  // Going back is not a gain: the sync reports zero and pays nothing, although the clock itself
  // moves by a year.
  EXPECT_EQ(Sync().Delta, 0);
  EXPECT_NEAR(TimeManager::TimeFractional(), Base, 1);
  EXPECT_EQ(paid, 0);
  // If the stamps stayed a year ahead, the player would have to wait that year before anything
  // counted again.
  EXPECT_EQ(TimeManager::TimeSince(state->Business->LastFreeCrateCollectedStamp()), 0);
  EXPECT_EQ(TimeManager::TimeSince(generator->LastLevelUpTime), 0);
  EXPECT_EQ(TimeManager::TimeSince(state->Guidance->FeatureOpenings[1]), 0);
  EXPECT_EQ(TimeManager::TimeSince(state->Account->InstallTimestamp), 0);

  // An hour later the clock must work normally, so that the correction does not cost him this
  // absence.
  platform.SetUtcNow(TimeManager::EpochToDateTime(Base + 3600));
  Sync();
  EXPECT_NEAR(paid, 3600, 1) << "the next absence counts";

  // With an address in the live config he plays on a server with others. There the clock keeps its
  // lead of a year, although the server's time is behind it.
  dataFolder.Write("LiveConfig.txt", "apiUrl=" + Server::ScriptedServer::Address() + "/api");
  LocalConfig::Instance()->Load(Engine::Application::Current().resources(), false);
  state->Account->TrackedTs = Base + Year;
  Sync();
  EXPECT_NEAR(TimeManager::TimeFractional(), Base + Year, 1);
}

TEST_F(TimeManagerTest, ADateThatIsBehindForAStartOrTwoMakesNobodyYearsOlderAndEndsNoFirstEvent) {
  constexpr double Day = 86'400;
  state->Account->InstallTimestamp = static_cast<std::int64_t>(Base - 10 * Day);
  state->Challenges->StarterEventStartTime = static_cast<std::int64_t>(Base - Day / 2);
  state->Account->TrackedTs = Base;
  // Sets the server's time, syncs and tells how many days ago the game was installed according to
  // the corrected clock.
  const auto ageAt = [this](double time) {
    platform.SetUtcNow(TimeManager::EpochToDateTime(time));
    Sync();
    return static_cast<double>(TimeManager::TimeSince(state->Account->InstallTimestamp)) / Day;
  };
  // The install, ten days before Base, would lie in the future here, so its age starts again at
  // zero and is one day old a day later.
  EXPECT_NEAR(ageAt(Base - 700 * Day), 0, 0.1);
  EXPECT_NEAR(ageAt(Base - 699 * Day), 1, 0.1);
  // Once the date is right the first install counts again: ten days before Base and one after it
  // make 11, not the 701 that the moved stamp would give.
  EXPECT_NEAR(ageAt(Base + Day), 11, 0.1);
  EXPECT_EQ(state->Challenges->StarterEventStartTime, static_cast<std::int64_t>(Base - Day / 2));
}

TEST_F(TimeManagerTest, WithoutABelievableServerTimeTheFirstHostWithOneIsTaken) {
  // Three replies that must not be believed: one that is no JSON, one without a time, and one
  // whose time is a thousand times too large.
  for (const char* reply : {"<html>", R"({"data":{}})", R"({"data":{},"time":1700000000000})"}) {
    SCOPED_TRACE(reply);
    state->Account->TrackedTs = Base;
    server.Network.Server = [=](const auto&) { return Engine::HttpResponse{.Status = 200, .Body = reply}; };
    // The answers are taken from the back: the first host is silent, the second claims nine
    // seconds after 1970, and the third is 100 seconds past Base. Network time counts from 1900,
    // so the offset of 1970 is added.
    std::vector<std::optional<std::string>> answers{
        TimePacket(NetworkTimeOf1970 + 1'700'000'100), TimePacket(NetworkTimeOf1970 + 9), {}};
    server.Network.DatagramServer = [&](const Engine::Datagram& datagram) {
      EXPECT_EQ(datagram.Port, 123);
      const auto answer = answers.back();
      answers.pop_back();
      return answer;
    };
    const TimeSyncResult result = Sync(0.01);
    EXPECT_TRUE(result.Success && result.FromNTP);
    EXPECT_EQ(TimeManager::Time(), Base + 100);
  }
}

TEST_F(TimeManagerTest, ASyncThatNobodyAnswersFailsAndTheDevicesTimeCanStandIn) {
  server.Network.Rules = {{.fault = Fault::Silent}};
  // Longer frames let the five seconds of the timeout pass quickly.
  const TimeSyncResult silent = Sync(0.1);
  EXPECT_FALSE(silent.Success);
  EXPECT_EQ(silent.apiResponse->Error(), ApiError::Timeout);
  EXPECT_NEAR(silent.apiResponse->RequestTime(), 5.3, 0.3);

  platform.device().SetReachability(Engine::Reachability::NotReachable);
  const TimeSyncResult offline = Sync();
  // Without a network no request is made, so there is no reply to look at either.
  EXPECT_FALSE(offline.Success || offline.apiResponse || TimeManager::ServerTimeSetThisSession);

  platform.SetUtcNow(TimeManager::EpochToDateTime(Base + 500));
  // The device's time counts as set for this session, just as a server's would.
  clock->SetTimeFromDevice();
  EXPECT_EQ(TimeManager::Time(), Base + 500);
  EXPECT_TRUE(TimeManager::ServerTimeSetThisSession);
}

TEST_F(TimeManagerTest, ARestartDuringASyncLeavesNoneRunning) {
  // The reply would come after two seconds, and the restart happens after one. The callback must
  // then stay silent, and the clock must not be left syncing, or no later sync could begin.
  server.Network.Rules = {{.Delay = 2}};
  clock->SyncServerTime([](const TimeSyncResult&) { ADD_FAILURE(); }, 5);
  RunFor(1);
  PreloaderScene::Restart();
  RunFor(5);
  EXPECT_FALSE(TimeManager::IsSyncing());
}

TEST_F(TimeManagerTest, EveryPauseIsMadeUpForByTheServersWordAndALongOneNeedsIt) {
  // Puts the game to sleep for a while and leaves it 15 seconds to sync. If the device's calendar
  // is moved meanwhile, the server's lead is cut by the same amount, so that the server still
  // tells the true time.
  const auto pauseFor = [&](double seconds, std::chrono::seconds deviceSetAhead = {}) {
    paid = 0;
    platform.Events().Pause();
    RunFrames();
    platform.JumpClock(seconds);
    platform.SetUtcNow(platform.UtcNow() + deviceSetAhead);
    server.ClockAhead -= deviceSetAhead;
    platform.Events().Resume();
    RunFor(15);
  };
  for (const double seconds : {10, 299, 300}) {
    pauseFor(seconds);
    EXPECT_NEAR(paid, seconds, 1.5);
  }
  paid = 0;
  // Here no pause is announced. The frame is far too long to count, so the sync alone can make up
  // for it.
  platform.JumpClock(300);
  RunFor(5);
  EXPECT_NEAR(paid, 300, 16) << "asleep with the game open";
  // The device claims a day more, but the server's ten seconds are what is paid.
  pauseFor(10, std::chrono::days(1));
  EXPECT_NEAR(paid, 10, 1.5);
  EXPECT_EQ(prompts, 0);

  server.Network.Rules = {{.fault = Fault::Refused}};
  // Without a server, 299 seconds pass without a prompt. From 300 on nothing is paid and the
  // player is asked to go online.
  pauseFor(299);
  EXPECT_EQ(prompts, 0);
  pauseFor(300);
  EXPECT_EQ(paid, 0);
  EXPECT_EQ(prompts, 1);
}

TEST_F(TimeManagerTest, WhoeverHasJoinedAServerGoesOnWithoutItByTheDevicesTimeUntilItIsBack) {
  dataFolder.Write("LiveConfig.txt", "apiUrl=" + Server::ScriptedServer::Address() + "/api");
  LocalConfig::Instance()->Load(Engine::Application::Current().resources(), false);
  constexpr auto Ahead = std::chrono::days(1);
  server.Network.Rules = {{.fault = Fault::Refused}};
  platform.Events().Pause();
  RunFrames();
  // By a calendar that is a day ahead.
  platform.JumpClock(600);
  // As in the test above, the server keeps the true time while the device runs a day ahead.
  platform.SetUtcNow(platform.UtcNow() + Ahead);
  server.ClockAhead -= Ahead;
  platform.Events().Resume();
  RunFor(15);
  EXPECT_EQ(prompts, 0);
  // The extra day is paid too, since there is nobody to contradict the device.
  EXPECT_NEAR(paid, 600 + 86'400, 3);

  server.Network.Rules.clear();
  RunFor(70);
  // The true time has moved on by 600 + 15 + 70 = 685 seconds.
  EXPECT_NEAR(TimeManager::TimeFractional(), Base + 685, 5) << "it is right again";
  EXPECT_NEAR(paid, 600 + 86'400, 3) << "what was paid stays";
  // Now the server falls back by a day itself, but the clock was last set by a server and so it
  // stays.
  server.ClockAhead -= Ahead;
  Sync();
  EXPECT_NEAR(TimeManager::TimeFractional(), Base + 685, 5) << "only a time of the device's is taken back";
}

TEST_F(TimeManagerTest, WhoLeavesAgainBeforeTheAnswerIsAskedForNoConnection) {
  // Just the first request is left unanswered, and the player is gone again a second later.
  server.Network.Rules = {{.UrlPart = "session/time", .fault = Fault::Silent, .Times = 1}};
  for (const double secondsToAnswer : {1, 15}) {
    platform.Events().Pause();
    RunFrames();
    platform.JumpClock(300);
    platform.Events().Resume();
    RunFor(secondsToAnswer);
  }
  // The second sync pays for both pauses, 300 seconds each, so the unanswered one loses nothing.
  EXPECT_NEAR(paid, 600, 3);
  EXPECT_EQ(prompts, 0);
}

TEST(TimeManager, ReadsShortDurations) {
  // A number without a unit means seconds, a unit counts in either case but not in front of the
  // number, and text without a number gives zero. 1.5 days are 1.5 * 86400 = 129600.
  const std::pair<const char*, float> cases[] = {{"5m", 300}, {"2H", 7200}, {"1.5d", 129600}, {"45s", 45},
                                                 {"45", 45},  {"m5", 5},    {"abc", 0},       {"", 0}};
  for (const auto& [text, seconds] : cases)
    EXPECT_EQ(TimeManager::SecondsFromShortTimeString(text), seconds) << text;
}

}  // namespace
}  // namespace Tovra
