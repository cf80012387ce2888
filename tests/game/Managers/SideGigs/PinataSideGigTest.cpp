#include <algorithm>

#include "bench/samples/PlayedGame.h"
#include "bench/samples/PlayersCall.h"
#include "engine/Core/Clock.h"
#include "engine/Records/Json.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/SideGigs/SideGigManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/UI/Popup/Screens.h"
#include "server/Tournaments/Tables.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Engine::ScriptedTransport;
using enum EPinataMinigameResult;

// The shipped calendar and the real server, for a player with two towns.
class PinataSideGigTest : public GameTest {
 protected:
  static constexpr std::int64_t Thursday = 1768464000;
  static constexpr std::int64_t Sunday = 1768773600;
  static constexpr char Bash[] = "backyard-bash";

  PinataSideGigTest() { SetDate(Thursday + 600); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static PinataSideGigTypeHandler& Pinatas() { return *PinataSideGigTypeHandler::Instance(); }
  static const IPinataSideGigController& Gig() { return *Pinatas().FindController(Bash); }
  static PinataSideGigState& Record() { return **State().Challenges->PinataSideGigs->States.Find(Bash); }

  void SetDate(std::int64_t time) { platform.SetUtcNow(Engine::UtcTime(std::chrono::seconds(time))); }
  void Begin() {
    Boot();
    for (const char* town : {"1", "2"}) State().FindOrCreateLocationState(town)->IsUnlocked = true;
    State().Account->SetPlayerName("Ida", false);
    RunUntil([] { return bool(Pinatas().FindController(Bash)); });
  }
  void Join() {
    Begin();
    Pinatas().TryEnterTeam(Bash, {});
    RunUntil([] { return Gig().HasJoinedTeam(); });
  }
  void Swing() {
    RunUntil([] { return Pinatas().StartWhackMinigame(Bash); });
  }
  // After so many seconds of the ring.
  PinataWhackSubmitResult Hit(double seconds) {
    Swing();
    const double start = Engine::Clock::Current().RealTime();
    RunUntil([&] { return Engine::Clock::Current().RealTime() >= start + seconds; });
    return Pinatas().SubmitPlayerWhack(Bash, 7, start + seconds).value();
  }
  PinataWhackSubmitResult HitPerfectly() { return Hit(1.1); }
  // Joins and bursts his first pinata.
  void LetBurst(const std::string& mate) {
    auto joined = Ask("join", {{"nickname", mate}, {"avatar", "Male Manager 1"}}, mate);
    struct Bat {
      void Fields(Engine::FieldList& f) { f("chargeId", Id); }
      std::string Id;
    };
    const auto bats = Engine::Json::Parse<std::vector<Bat>>(joined.FindOrAdd("charges").Text);
    for (const int hit : {0, 1})
      Ask("score",
          {{"chargeId", bats.at(hit).Id},
           {"grade", "1"},
           {"sessionId", "9"},
           {"objectiveId", hit ? "pot" : ""}},
          mate);
  }
  void Fail(const char* path, ScriptedTransport::Fault fault, int times = 1) {
    server.Network.Rules = {{.UrlPart = path, .fault = fault, .Times = times}};
  }
  // By somebody else.
  Engine::OrderedMap<std::string, Engine::JsonValue> Ask(const std::string& what,
                                                         Engine::SignedEnvelope::Fields fields,
                                                         const std::string& player) {
    fields.Set("sideGigId", Bash);
    const ApiResponse reply(
        server.Network.Server(::Bench::PlayersCall("sidegig/" + what, std::move(fields), player)));
    return Engine::Json::Parse<Engine::OrderedMap<std::string, Engine::JsonValue>>(reply.Body());
  }
};

TEST_F(PinataSideGigTest, ADeveloperGetsABatWithoutARoll) {
  Join();
  HitPerfectly();
  RunFor(2);
  const int bats = Gig().GetCurrentBatCount();
  Pinatas().RequestBat(Bash);
  RunFor(2);
  EXPECT_EQ(Gig().GetCurrentBatCount(), bats + 1);
}

TEST_F(PinataSideGigTest, AServerCannotBuryThePlayerInMates) {
  server.Network.Server = [usual = server.Network.Server](const Engine::HttpRequest& request) {
    Engine::HttpResponse reply = usual(request);
    const std::size_t roster = reply.Body.find(R"("roster":[)");
    for (int mate = 0; roster != std::string::npos && mate < 5000; mate++)
      reply.Body.insert(reply.Body.find('[', roster) + 1, R"({"playerId":"x"},)");
    return reply;
  };
  Join();
  EXPECT_EQ(Gig().GetTeamRoster().size(), 50u);
}

TEST_F(PinataSideGigTest, AHitCountsAtOnceAndOnceForAll) {
  Join();
  EXPECT_EQ(Gig().GetCurrentBatCount(), 5);
  const PinataWhackSubmitResult hit = HitPerfectly();
  EXPECT_EQ(hit.HitQuality, PERFECT);
  EXPECT_EQ(hit.CandyEarned, 20);
  // The server has yet to hear of it.
  EXPECT_EQ(Gig().GetCurrentBatCount(), 4);
  EXPECT_EQ(Gig().TeamCandies(), 20);
  EXPECT_FLOAT_EQ(Gig().GetCurrentPinataHpPercentage(), 0.6f);
  RunFor(1);
  EXPECT_EQ(Gig().GetCurrentBatCount(), 4);
  EXPECT_EQ(Gig().GetPlayerCandiesContributed(), 20);
  EXPECT_EQ(Gig().GetTeamRoster().front().CandiesContributed, 20);
  EXPECT_FALSE(Pinatas().SubmitPlayerWhack(Bash, 7, 0)) << "no ring closes";
}

TEST_F(PinataSideGigTest, ABurstPaysAndHangsUpTheNextPinata) {
  Join();
  HitPerfectly();
  HitPerfectly();
  const PinataWhackSubmitResult burst = HitPerfectly();
  EXPECT_TRUE(burst.Busted);
  EXPECT_EQ(burst.BustedPinata->Key, "pot");
  EXPECT_EQ(burst.BustedPinataCount, 1);
  EXPECT_FALSE(burst.BustRewardsSource->Rewards.empty());
  EXPECT_EQ(burst.BustRewardsSource->SourceId, "pinata_bust_reward") << "what analytics are told";
  EXPECT_TRUE(burst.BustRewardsSource->Crates.empty());
  EXPECT_EQ(State().Totals->TotalCratesOpened, 0) << "which goals count";
  EXPECT_EQ(Gig().GetCurrentPinataSetting()->Key, "hen");
  EXPECT_EQ(Gig().TeamCandies(), 85);
  RunFor(1);
  EXPECT_EQ(Gig().TeamCandies(), 85) << "the server counts the same";
}

TEST_F(PinataSideGigTest, AHitWithoutAnAnswerReturnsItsBatButNoneSwingsBeforeTheServerIsBack) {
  Join();
  Fail("sidegig", ScriptedTransport::Fault::Refused, 3);
  HitPerfectly();
  RunFor(0.5);
  EXPECT_EQ(Gig().GetCurrentBatCount(), 5);
  EXPECT_EQ(Gig().TeamCandies(), 20);
  EXPECT_TRUE(Gig().IsWaitingForServer());
  EXPECT_FALSE(Pinatas().StartWhackMinigame(Bash));
  Swing();
  EXPECT_EQ(Gig().TeamCandies(), 0) << "as the server has it";
  EXPECT_EQ(Gig().GetCurrentPinataHpPercentage(), 1);
}

TEST_F(PinataSideGigTest, HitsOfWhichTheServerNeverHearsBurstNoMoreThanTheirBatsCan) {
  for (const auto fault : {ScriptedTransport::Fault::Refused, ScriptedTransport::Fault::Silent}) {
    SCOPED_TRACE(static_cast<int>(fault));
    if (!PinataSideGigTypeHandler::Instance()) Join();
    Fail("sidegig/score", fault, 1000);
    for (int second = 0; second < 120; second++) {
      const bool isSwinging = Pinatas().StartWhackMinigame(Bash);
      RunFor(1.1);
      if (isSwinging) Pinatas().SubmitPlayerWhack(Bash, 7, Engine::Clock::Current().RealTime());
    }
    EXPECT_LE(Gig().GetPlayerPinataBustCount(), 1);
    server.Network.Rules.clear();
    RunFor(150);
    EXPECT_LE(Gig().GetPlayerPinataBustCount(), 1);
  }
  TakeLog();
}

TEST_F(PinataSideGigTest, AHitWhoseAnswerWasLostIsNotSwungAgain) {
  Join();
  Fail("sidegig/score", ScriptedTransport::Fault::CutShort);
  HitPerfectly();
  RunFor(0.5);
  Swing();
  EXPECT_EQ(Gig().GetCurrentBatCount(), 4);
  EXPECT_EQ(Gig().TeamCandies(), 20);
  TakeLog();
}

TEST_F(PinataSideGigTest, TheBatThatAVideoHasPaidForComesOnceWhateverBecomesOfTheAnswer) {
  for (const auto fault : {ScriptedTransport::Fault::Refused, ScriptedTransport::Fault::CutShort}) {
    SCOPED_TRACE(static_cast<int>(fault));
    if (!PinataSideGigTypeHandler::Instance()) Join();
    ASSERT_TRUE(Gig().CanRequestUpgradeFromAd());
    const int bats = Gig().GetCurrentBatCount();
    Fail("sidegig/upgrade", fault);
    std::optional<bool> answer;
    Pinatas().GrantBatUpgradeFromAd(Bash, [&](bool isDone) { answer = isDone; });
    RunUntil([&] { return answer.has_value(); });
    EXPECT_FALSE(*answer);
    EXPECT_FALSE(Gig().CanRequestUpgradeFromAd()) << "it is on its way";
    RunUntil([] { return Gig().GetGoldenBatAdCooldownRemaining() > 14000; });
    EXPECT_EQ(Gig().GetCurrentGoldenBat(), 1);
    EXPECT_EQ(Gig().GetCurrentBatCount(), bats);
    EXPECT_EQ(Gig().GetBatLevelAt(bats - 1), 1) << "it swings next";
    EXPECT_EQ(HitPerfectly().CandyEarned, 60);
    platform.JumpClock(4 * 3600 + 60);
    RunFor(5);
  }
  TakeLog();
}

TEST_F(PinataSideGigTest, AnOwedBatComesWithTheFirstAnswerAfterALongSilence) {
  Join();
  server.Network.Rules = {{.UrlPart = "sidegig", .fault = ScriptedTransport::Fault::Refused}};
  Pinatas().GrantBatUpgradeFromAd(Bash);
  // By now it is asked for every five minutes.
  RunFor(330);
  EXPECT_TRUE(Gig().IsGoldenBatOnItsWay());
  server.Network.Rules.clear();
  Pinatas().RefreshTeamRoster(Bash);
  RunFor(2);
  EXPECT_EQ(Gig().GetCurrentGoldenBat(), 1);
  TakeLog();
}

TEST_F(PinataSideGigTest, MilestonesBringBatsUntilThePlayerHoldsFive) {
  Join();
  RunFor(1);
  GameEvents::Trigger_PlotMilestoneReached("1p1");
  EXPECT_EQ(Record().Bat->AdditionalChance, 0) << "a full hand rolls for none";
  for (int hit = 0; hit < 2; hit++) HitPerfectly();
  RunFor(1);
  int rolls = 0;
  for (; !Gig().HasFullStandardBats(); rolls++) {
    ASSERT_LT(rolls, 400);
    GameEvents::Trigger_PlotMilestoneReached("1p1");
  }
  EXPECT_GE(rolls, 2);
  RunUntil([] { return !Gig().HasPendingBatIssues(); });
  EXPECT_EQ(Gig().GetCurrentBatCount(), 5);
  EXPECT_EQ(Record().Bat->AdditionalChance, 0);
  HitPerfectly();
  RunFor(1);
  GameEvents::Trigger_PlotMilestonesReawarded("1", 400);
  RunUntil([] { return Gig().GetCurrentBatCount() == 5; });
}

TEST_F(PinataSideGigTest, AMatesBurstCanBeGrabbedOnceAndTheOwnOneNever) {
  Join();
  LetBurst("Jon");
  for (int hit = 0; hit < 3; hit++) HitPerfectly();
  Pinatas().RefreshTeamRoster(Bash);
  RunUntil([] { return Pinatas().ShouldShowLogPip(Bash); });
  const auto burst = std::ranges::find_if(Gig().GetActivityLogEntries(), &PinataActivityLogEntry::CanCollect);
  EXPECT_EQ(burst->Nickname, "Jon");
  EXPECT_EQ(std::ranges::count(Gig().GetActivityLogEntries(), EPinataActivityLogEntryType::PinataBust,
                               &PinataActivityLogEntry::Type),
            1);

  std::vector<PinataGrabResult> results;
  for (int tap = 0; tap < 2; tap++)
    Pinatas().CollectBustEntry(Bash, burst->EntryId, [&](const auto& result) { results.push_back(result); });
  EXPECT_FALSE(results.at(0).Granted) << "the first is still on its way";
  const int candy = Gig().GetPlayerCandiesContributed();
  RunUntil([&] { return results.size() == 2; });
  EXPECT_EQ(results.at(1).Amount, 5);
  EXPECT_EQ(Gig().GetPlayerCandiesContributed(), candy + 5);
  EXPECT_FALSE(Gig().HasCollectableBustEntries());
  EXPECT_FALSE(Pinatas().ShouldShowLogPip(Bash));
}

TEST_F(PinataSideGigTest, AMatesBurstIsHeardOfWithinTwoMinutesAndSoonerInTheYardOrAfterAPause) {
  Join();
  const auto hears = [](std::string_view name) {
    return std::ranges::any_of(Gig().GetActivityLogEntries(), [name](const PinataActivityLogEntry& entry) {
      return entry.CanCollect() && entry.Nickname == name;
    });
  };
  LetBurst("Jon");
  RunFor(60);
  EXPECT_FALSE(hears("Jon"));
  RunFor(62);
  EXPECT_TRUE(hears("Jon"));

  LetBurst("Bea");
  const double start = Engine::Clock::Current().RealTime();
  RunUntil([&] {
    Pinatas().FollowTeam(Bash);
    return hears("Bea");
  });
  EXPECT_LT(Engine::Clock::Current().RealTime() - start, 11);

  LetBurst("Kim");
  platform.Events().Pause();
  RunFrames();
  platform.JumpClock(30);
  platform.Events().Resume();
  RunFor(3);
  EXPECT_TRUE(hears("Kim"));
}

TEST_F(PinataSideGigTest, ALongLogStaysWholeWhileItIsReadAnew) {
  Join();
  LetBurst("Jon");
  Server::Database(dataFolder.Path() / "Leaderboards.sqlite", Server::LeaderboardTables())
      .Run(
          "WITH RECURSIVE later(visit) AS (SELECT 1 UNION ALL SELECT visit + 1 FROM later WHERE visit < 40) "
          "INSERT INTO teamLog SELECT NULL, team, player, name, avatar, time, 1, visit, '', 0, 0, 0, 0, '{}' "
          "FROM later, (SELECT * FROM teamLog WHERE pinata != '')");
  const auto follow = [] { Pinatas().FollowTeam(Bash); };
  RunUntil([&] {
    follow();
    return Gig().HasCollectableBustEntries();
  });
  const std::size_t requests = server.Network.Requests.size();
  for (const double end = Engine::Clock::Current().RealTime() + 15;
       Engine::Clock::Current().RealTime() < end;) {
    follow();
    RunFrames();
    ASSERT_TRUE(Gig().HasCollectableBustEntries());
  }
  EXPECT_GT(server.Network.Requests.size(), requests);
}

TEST_F(PinataSideGigTest, AServerThatWasGoneForLongIsBackAsSoonAsThePlayerCouldNotice) {
  Join();
  const auto secondsToAnswer = [this](bool isInYard) {
    const double start = Engine::Clock::Current().RealTime();
    RunUntil([&] {
      if (isInYard) Pinatas().FollowTeam(Bash);
      return !Gig().IsWaitingForServer();
    });
    return Engine::Clock::Current().RealTime() - start;
  };
  const auto loseServer = [this] {
    Fail("sidegig", ScriptedTransport::Fault::Refused, 1000);
    HitPerfectly();
    RunFor(3600);
    EXPECT_TRUE(Gig().IsWaitingForServer());
    server.Network.Rules.clear();
  };
  loseServer();
  EXPECT_LT(secondsToAnswer(true), 11);

  loseServer();
  platform.Events().Pause();
  RunFrames();
  platform.JumpClock(60);
  platform.Events().Resume();
  RunFrames();
  EXPECT_LT(secondsToAnswer(false), 3);
}

TEST_F(PinataSideGigTest, FreeBatsAreToldOfWhenTheirTimeHasCome) {
  Join();
  for (int hit = 0; hit < 5; hit++) HitPerfectly();
  Screens::HideAll();
  RunFor(3);
  EXPECT_FALSE(Screens::IsVisible("PopupPinataFullBats"));
  // The machine slept meanwhile.
  platform.JumpClock(8 * 3600);
  RunUntil([] { return Gig().HasFullStandardBats(); });
  Screens::HideAll();
  RunUntil([] {
    if (!Screens::IsVisible("PopupPinataFullBats")) Screens::HideAll();
    return Screens::IsVisible("PopupPinataFullBats");
  });
}

TEST_F(PinataSideGigTest, OneThatWasNeverJoinedLeavesAtItsEndAndMakesRoom) {
  Begin();
  EXPECT_FALSE(SideGigManager::GetLiveSideGigs().empty());
  platform.JumpClock(Sunday - Thursday);
  RunUntil([] { return !Pinatas().HasOpenSideGig(); });
  EXPECT_TRUE(State().Challenges->PinataSideGigs->States.empty());
}

TEST_F(PinataSideGigTest, WhoeverJoinsAsItEndsIsAnsweredAllTheSame) {
  Begin();
  server.Network.Rules = {{.UrlPart = "sidegig/join", .Delay = 4}};
  bool isAnswered = false;
  Pinatas().TryEnterTeam(Bash, [&](bool) { isAnswered = true; });
  Record().EndTimestamp = TimeManager::Time() + 1;
  RunUntil([] { return !Pinatas().HasOpenSideGig(); });
  EXPECT_FALSE(isAnswered);
  RunUntil([&] { return isAnswered; });
}

TEST_F(PinataSideGigTest, OneThatTheServerHasLostPaysWhatIsKnownAndMakesRoom) {
  Join();
  Record().Team->TeamCandies = 1000;
  Record().Pinata->PersonalBustCount = 2;
  server.Network.Rules = {{.UrlPart = "sidegig", .fault = ScriptedTransport::Fault::Silent}};
  platform.JumpClock(Sunday - Thursday);
  RunFor(1);
  EXPECT_TRUE(Gig().IsWaitingForServer());
  server.Network.Rules.clear();
  Server::Database(dataFolder.Path() / "Leaderboards.sqlite", Server::LeaderboardTables())
      .Run("DELETE FROM teams");
  RunUntil([] { return !Gig().IsWaitingForServer(); });
  const int tokins = State().Tokins();
  EXPECT_TRUE(Pinatas().FinishSideGig(Bash));
  EXPECT_GE(State().Tokins(), tokins + 20);
}

TEST_F(PinataSideGigTest, TheEndPaysWhatTheTeamHasReachedByThenAndOnce) {
  Join();
  Record().Pinata->PersonalBustCount = 2;
  for (int hit = 0; hit < 3; hit++) HitPerfectly();
  RunFor(1);
  const int tokins = State().Tokins();
  EXPECT_FALSE(Gig().HasRewardsToClaim());
  EXPECT_FALSE(Pinatas().FinishSideGig(Bash)) << "it goes on";
  platform.JumpClock(Sunday - Thursday);
  Fail("sidegig/state", ScriptedTransport::Fault::Refused, 2);
  RunFor(2);
  EXPECT_FALSE(Pinatas().FinishSideGig(Bash)) << "the mates may have filled the jar further";
  RunUntil([] { return !Gig().IsWaitingForServer(); });
  const int candies = Gig().TeamCandies();
  EXPECT_GE(candies, 150);
  EXPECT_TRUE(Pinatas().FinishSideGig(Bash));
  EXPECT_GE(State().Tokins(), tokins + 20);
  const int paid = State().Tokins();
  EXPECT_FALSE(Pinatas().FinishSideGig(Bash));
  EXPECT_EQ(State().Tokins(), paid);
  EXPECT_TRUE(State().Challenges->PinataSideGigs->States.empty());
}

TEST_F(PinataSideGigTest, WhoIsAboutToPlayElsewhereOpensTheTeamsGiftsFirst) {
  Join();
  Record().Team->TeamCandies = 1000;
  Record().Pinata->PersonalBustCount = 2;
  const int tokins = State().Tokins();
  ASSERT_TRUE(Gig().HasRewardsToClaim());
  Screens::Show("PopupServer", {.Key = "https://club.example"});
  EXPECT_GE(State().Tokins(), tokins + 20);
  RunFor(1);
  EXPECT_TRUE(Screens::IsVisible("PopupRewards"));
  Screens::Hide("PopupRewards");
  EXPECT_TRUE(Screens::IsVisible("PopupGenericConfirm"));
}

TEST(PinataRestartTest, TheWaitForAGoldenBatGoesOnWhileTheGameIsClosed) {
  ::Bench::PlayedGame played;
  SideGigSetting bash;
  bash.Key = "bash-today";
  bash.SideGigBalanceId = "bash";
  bash.EndTimestamp = TimeManager::Time() + 86400;
  PinataSideGigTypeHandler::Instance()->EnsureController(bash);
  auto& record = **BaseComponent::gameState()->Challenges->PinataSideGigs->States.Find(bash.Key);
  record.Team->TeamId = "7";
  record.Bat->GoldenBatCooldownRemaining = 14400;
  played.Restart(3600);
  const auto pinata = PinataSideGigTypeHandler::Instance()->FindController(bash.Key);
  EXPECT_NEAR(pinata->GetGoldenBatAdCooldownRemaining(), 10800, 30);
}

}  // namespace
}  // namespace Tovra
