/*
 * Plays whole tournaments against the real server code: joining, scoring, the board, the end and
 * the reward. The fixture moves a shipped tournament to the present and lets the game run, which
 * joins by itself. Tests then raise a total that a goal watches, and the points have to travel to
 * the server and back before they count in the tournament state. Many disturb the network or edit
 * the server's tables to show that points are neither lost nor counted twice. Times are simulated,
 * so the waits have to cover the retries of the managers.
 */
#include "bench/samples/Allocations.h"
#include "bench/samples/Rescheduling.h"
#include "bench/samples/ScriptedConsent.h"
#include "engine/Core/Digests.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/Archive.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/TrustedClock.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Goals/GoalWays.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Managers/Tournament/TournamentScoreManager.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Online/ApiResponse.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Tournament/TournamentLeaderboardRowUI.h"
#include "server/Tournaments/Tables.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Engine::ScriptedTransport;

// What opening a free crate pays in the first shipped tournament.
constexpr int CratePoints = 20;

// The shipped tournaments and the real server, for a player with two towns.
class TournamentTest : public GameTest {
 protected:
  using Manager = TournamentEventManager;
  static constexpr std::int64_t Day = TrustedClock::SecondsOfDay;

  static GameState& State() { return *BaseComponent::gameState(); }
  static TournamentEventSetting& Setting(int number = 0) {
    return *GameSettingsManager::Settings().Tournaments.at(number);
  }
  // Makes a tournament run from yesterday until three days from now, so that no test crosses its
  // end by accident.
  static void Run(TournamentEventSetting& tournament) {
    ::Bench::Reschedule(tournament, TimeManager::Time() - Day, TimeManager::Time() + 3 * Day);
  }

  void Begin() {
    // The settings and the state exist only after the boot, so this comes first.
    Boot();
    Run(Setting());
    for (const char* town : {"1", "2"}) State().FindOrCreateLocationState(town)->IsUnlocked = true;
  }
  void Join() {
    Begin();
    // Nobody asks to join: the manager does it while the frames run.
    RunUntil([] { return bool(Manager::ActiveTournamentState()); });
    RunFor(1);
    // Screens that open by themselves after joining are closed, so that they do not stand in the
    // way of what a test wants to see.
    Screens::HideAll();
    RunFor(1);
  }
  void OpenFreeCrates(int count) {
    // Goals follow the growth of this total, so raising it is enough. The second that follows lets
    // the points reach the server.
    State().Totals->TotalFreeChestsCollected += count;
    RunFor(1);
  }
  void FailScores(ScriptedTransport::Fault fault, int times) {
    // This replaces earlier rules. After the given number of requests the scores get through
    // again.
    server.Network.Rules = {{.UrlPart = "tournament/score", .fault = fault, .Times = times}};
  }
  static double Points() { return Manager::ActiveTournamentState()->Points; }
};

TEST_F(TournamentTest, APlayerJoinsByHimselfScoresAndIsPaidOnce) {
  Join();
  // It is introduced once no other screen is open.
  RunUntil([] { return !State().Challenges->TournamentTypesSeen.empty(); });
  Screens::HideAll();
  EXPECT_EQ(Manager::ActiveTournamentState()->GoalSlots.size(), 7u);
  EXPECT_EQ(GoalWays::ToTournament({}).Key, Manager::ActiveTournamentState()->Key);
  OpenFreeCrates(3);
  EXPECT_EQ(Points(), 3 * CratePoints);
  EXPECT_EQ(State().Totals->TotalTournamentPointsEarned, 3 * CratePoints);

  const Manager::State tournament = Manager::ActiveTournamentState();
  // Null is accepted and pays nothing.
  Manager::CollectRewardsForTournament(nullptr);
  // Ending it now and waiting lets the manager notice the end by itself.
  Setting().EndTimestamp = TimeManager::Time();
  RunFor(11);
  ASSERT_EQ(Manager::TournamentWithUncollectedRewards(), tournament);
  const int tokins = State().Tokins();
  Manager::CollectRewardsForTournament(tournament);
  const int paid = State().Tokins();
  EXPECT_GT(paid, tokins);
  // The second call must not pay, although the record of the tournament is still there.
  Manager::CollectRewardsForTournament(tournament);
  EXPECT_EQ(State().Tokins(), paid);
  RunFor(11);
  // Once collected, the record goes from the saved game.
  EXPECT_TRUE(State().Challenges->AllTournamentState.empty());
}

TEST_F(TournamentTest, WhoComesBackIsShownThePlaceThatHeHasNow) {
  Join();
  OpenFreeCrates(3);
  RunFor(15);
  const Manager::State tournament = Manager::ActiveTournamentState();
  constexpr int Before = 77;
  // A place that the server would not give this player, on a board that is two hours old: if it is
  // still there after the wait, nothing was fetched.
  tournament->Leaderboard->PlayerRank = Before;
  tournament->Leaderboard->UpdatedTs = TimeManager::Time() - 7200;
  RunFor(12);
  EXPECT_NE(tournament->PlayerRank(), Before);
  EXPECT_FALSE(tournament->HasOldBoard());
}

TEST_F(TournamentTest, ABoardHoldsNoMoreThanAScreenCanShowWhateverAServerSends) {
  Join();
  std::string rows = "null";
  // With the null in front these are 5001 rows, of which 200 are kept.
  for (int row = 0; row < 5000; row++) rows += R"(,{"playerId":"crowd"})";
  const ApiResponse reply(
      {.Status = 200, .Body = R"({"data":{"leaderboard":{"allPlayers":[)" + rows + R"(]}},"time":1})"});
  ASSERT_TRUE(Manager::ActiveTournamentState()->UpdateLeaderboardFromServer(reply, false));
  const auto& players = Manager::ActiveTournamentState()->Leaderboard->AllPlayers;
  EXPECT_EQ(players.size(), 200u);
  // The null must not survive as a row, since whoever shows the board would read through it.
  EXPECT_TRUE(players.front());
}

TEST_F(TournamentTest, WhoeverRefusesVideosMeanwhileIsPromisedNothingForThem) {
  using enum ConsentService::Status;
  Join();
  const auto hasVideos = [] {
    return std::ranges::any_of(*TournamentGoalManager::AllGoalSlots(),
                               [](const auto& slot) { return slot->goalState->GoalId == "garden-videos"; });
  };
  EXPECT_TRUE(hasVideos());
  // The consent holds as long as this object lives. The goal has to vanish during play, not just
  // at the next start.
  const ::Bench::ScriptedConsent consent(Required);
  RunFor(1);
  EXPECT_FALSE(hasVideos());
}

TEST_F(TournamentTest, HowHeDidOpensByItselfAndClosingItPaysHimAndLetsHimIntoTheNextOne) {
  Join();
  OpenFreeCrates(3);
  RunFor(15);
  Screens::HideAll();
  const Manager::State tournament = Manager::ActiveTournamentState();
  Setting().EndTimestamp = TimeManager::Time();
  // The next tournament already runs, but the player has yet to see the result of the last one.
  Run(Setting(1));
  EXPECT_FALSE(tournament->IsPlaceKnown()) << "others may still have climbed past him";

  RunUntil([] { return Screens::IsVisible("PopupGoalTournament"); });
  // The popup waits until the place has been asked for after the end, so what it shows is final.
  EXPECT_TRUE(tournament->IsPlaceKnown());
  const int tokins = State().Tokins();
  // Closing the popup is what collects the reward; there is no other call for it here.
  Screens::HideAll();
  EXPECT_GT(State().Tokins(), tokins);
  Screens::HideAll();
  RunUntil([] { return bool(Manager::ActiveTournamentState()); });
  EXPECT_EQ(Manager::ActiveTournamentState()->Key, Setting(1).Key);
}

TEST_F(TournamentTest, AnOperatorsOwnCupLooksLikeAnotherWhereItsSkinHasNotComeOrLacksSomething) {
  Join();
  std::map<std::string, std::string> packages;
  std::string catalogue;
  // Each pack holds one layout. The one for "Cup-Broken" is packed under the name "Lost", so the
  // layout that the catalogue promises is not inside.
  for (const auto& [id, file] : {std::pair{"Cup-Acorns", "Cup-Acorns"}, {"Cup-Broken", "Lost"}}) {
    const std::string package = Engine::Archive::Pack({{"layouts/Packages/" + std::string(file) + ".xml",
                                                        R"(<TournamentSkin pointLabelPlural="acorns"/>)"}});
    // A pack is named after its digest, and the catalogue gives the same digest.
    const std::string print = Engine::Digests::Sha256(package);
    packages[print + ".pack"] = package;
    catalogue += (catalogue.empty() ? "" : ",") + std::string(R"({"keys":[")") + id +
                 R"("],"layout":"Packages/)" + id + R"(","size":9,"sha256":")" + print + "\"}";
  }
  // The former handler is copied into the lambda before it is replaced, so that requests for other
  // things still get their usual answer.
  server.Network.Server = [&, content = server.Network.Server](const Engine::HttpRequest& request) {
    if (request.Url.ends_with("Catalogue.json"))
      return Engine::HttpResponse{.Status = 200, .Body = R"({"packages":[)" + catalogue + "]}"};
    for (const auto& [name, bytes] : packages) {
      if (request.Url.ends_with(name)) return Engine::HttpResponse{.Status = 200, .Body = bytes};
    }
    return content(request);
  };
  Setting().SkinId = "Cup-Broken";
  // The first line in the log shows that the broken skin has been tried.
  RunUntil([this] { return !log.Lines.empty(); });
  RunFor(6);
  // The label is that of the shipped garden tournament, which takes the place of the broken skin.
  EXPECT_EQ(TournamentSkinManager::CurrentSkin()->PointLabelPlural, "Tournament-Garden-points");
  for (const std::string& line : TakeLog()) EXPECT_THAT(line, testing::HasSubstr("Cup-Broken"));

  Setting().SkinId = "Cup-Acorns";
  RunUntil([] { return TournamentSkinManager::CurrentSkin()->PointLabelPlural == "acorns"; });
  // The skin brings nothing but a plural, so the icon has to come from elsewhere.
  EXPECT_TRUE(TournamentSkinManager::CurrentSkin()->HUDIcon) << "nobody has drawn it";
  EXPECT_NE(TournamentSkinManager::CurrentSkin()->PointLabel(1), "");
}

TEST_F(TournamentTest, ANewcomerHearsOfItOnceItsButtonIsThere) {
  Begin();
  const TutorialGates::FirstLesson lesson;
  State().Guidance->HasCompletedTutorial = true;
  // Joining does not wait for the button; the introduction does.
  RunUntil([] { return bool(Manager::ActiveTournamentState()); });
  RunFor(15);
  // Fifteen seconds are ample for the introduction, so an empty list means that it was held back.
  EXPECT_TRUE(State().Challenges->TournamentTypesSeen.empty());
  FeatureManager::Open(Feature::Tournaments);
  RunFor(15);
  EXPECT_FALSE(State().Challenges->TournamentTypesSeen.empty());
}

TEST_F(TournamentTest, AnEarlyPlaceIsNotPaidToWhoeverComesLateAndCutsHisConnection) {
  Join();
  OpenFreeCrates(1);
  const Manager::State tournament = Manager::ActiveTournamentState();
  Setting().EndTimestamp = TimeManager::Time() - 2 * Day;
  // The board was fetched two days before the end, so the place on it may not be the final one.
  tournament->Leaderboard->UpdatedTs = TimeManager::Time() - 4 * Day;
  // Every tournament request is refused, so the final place cannot be asked for.
  server.Network.Rules = {{.UrlPart = "tournament", .fault = ScriptedTransport::Fault::Refused, .Times = 99}};
  Screens::Show("PopupGoalTournament");
  RunFor(10);
  Manager::CollectRewardsForTournament(tournament);
  // Paying now would reward whoever cuts his connection while he is ahead.
  EXPECT_FALSE(tournament->HasCollectedRewards);

  // Three days after the end the place that is known has to do, or the reward would be lost for
  // good.
  State().Account->TrackedTs += Day;
  Manager::CollectRewardsForTournament(tournament);
  EXPECT_TRUE(tournament->HasCollectedRewards) << "though the server is gone for good";
  TakeLog();
}

TEST_F(TournamentTest, PointsArriveOnceHoweverTheServerAnswers) {
  Join();
  using enum ScriptedTransport::Fault;
  int crates = 0;
  // In turn the request does not get through, its reply is spoilt, or it is doubled. Each round
  // adds two crates, so the points must be 40, 80 and 120.
  for (const auto fault : {Refused, CutShort, Doubled}) {
    SCOPED_TRACE(static_cast<int>(fault));
    FailScores(fault, 1);
    OpenFreeCrates(2);
    crates += 2;
    // Long enough for the score to be sent again after the failure.
    RunFor(35);
    EXPECT_EQ(Points(), crates * CratePoints);
    EXPECT_FALSE(TournamentScoreManager::Instance()->HasPendingScores());
  }
  EXPECT_EQ(TakeLog().size(), 2u) << "of the spoilt replies";
}

TEST_F(TournamentTest, AScoreWhoseReplyWasLostCountsOnceThoughOthersCameBetween) {
  Join();
  FailScores(ScriptedTransport::Fault::CutShort, 1);
  // The server has counted this crate, but the game does not know it and will send it again.
  OpenFreeCrates(1);
  // These come before the repetition, so the server cannot recognise the repeated score just by
  // comparing it with the last one.
  OpenFreeCrates(2);
  RunFor(35);
  EXPECT_EQ(Points(), 3 * CratePoints);
  EXPECT_EQ(TakeLog().size(), 1u) << "of the reply that was lost";
}

TEST_F(TournamentTest, WhoeverTheServerHasForgottenFindsANewBracketAndKeepsHisPoints) {
  Join();
  OpenFreeCrates(2);
  const Manager::State tournament = Manager::ActiveTournamentState();
  const std::int64_t joined = tournament->JoinedTimestamp;
  Server::Database leaderboards(dataFolder.Path() / "Leaderboards.sqlite", Server::LeaderboardTables());
  // With its bracket, its people and their rivals gone, the server no longer knows that this
  // player has joined.
  for (const char* table : {"brackets", "people", "rivals"})
    leaderboards.Run((std::string("DELETE FROM ") + table).c_str());
  OpenFreeCrates(1);
  // The third crate cannot be counted yet, but the points from before are kept.
  EXPECT_EQ(Points(), 2 * CratePoints);
  RunFor(45);
  EXPECT_EQ(Points(), 3 * CratePoints);
  // The same record goes on with its first joining time, so the player does not notice that he has
  // been placed anew.
  EXPECT_EQ(Manager::ActiveTournamentState(), tournament);
  EXPECT_EQ(tournament->JoinedTimestamp, joined);
}

TEST_F(TournamentTest, WhoeverIsBannedGoesOnAskingButSendsHisGameOnce) {
  Begin();
  // The ban is written into the server's own table before the game has asked to join.
  Server::Database leaderboards(dataFolder.Path() / "Leaderboards.sqlite", Server::LeaderboardTables());
  leaderboards.Run("INSERT INTO banned VALUES (?)", {State().Account->PlayerID()});
  RunFor(45);
  EXPECT_TRUE(State().Account->IsTournamentBanned);
  std::vector<std::size_t> sizes;
  for (const auto& request : server.Network.Requests) {
    if (request.Url.find("autoJoin") != std::string::npos) sizes.push_back(request.Body.size());
  }
  EXPECT_GE(sizes.size(), 4u);
  // The first request carries the saved game. Later ones leave it out, since it would be sent over
  // and over for nothing.
  EXPECT_GT(sizes.at(0), 2000u);
  EXPECT_LT(sizes.at(1), 1000u);
  leaderboards.Run("DELETE FROM banned");
  // He goes on asking, so a pardon takes effect within seconds and without a restart.
  RunFor(11);
  EXPECT_TRUE(Manager::ActiveTournamentState()) << "he is pardoned";
}

TEST_F(TournamentTest, ARefusedJoinIsAskedForLessAndLessOften) {
  // The rule has to stand before Begin, since the game asks to join as soon as it runs.
  server.Network.Rules = {{.UrlPart = "tournament/autoJoin", .fault = ScriptedTransport::Fault::Refused}};
  Begin();
  RunFor(300);
  const auto count = [&] {
    return std::ranges::count_if(server.Network.Requests, [](const auto& request) {
      return request.Url.find("autoJoin") != std::string::npos;
    });
  };
  EXPECT_GE(count(), 4);
  // At a steady pace there would be far more requests in five minutes; the pauses between them
  // have to grow.
  EXPECT_LE(count(), 8);
}

TEST_F(TournamentTest, WhoeverPlaysForLongWithoutAConnectionKeepsHisPoints) {
  Join();
  FailScores(ScriptedTransport::Fault::Refused, 99);
  OpenFreeCrates(1);
  // The game has long given up on quick repetitions by now, but the score must still be waiting.
  RunFor(200);
  OpenFreeCrates(2);
  server.Network.Rules.clear();
  RunFor(35);
  EXPECT_EQ(Points(), 3 * CratePoints);
  TakeLog();
}

TEST_F(TournamentTest, WhatIsDoneWhileTheServerThinksWaitsInTheSavedGame) {
  Join();
  // The first score is under way for five seconds, so the next crates are opened while no other
  // score may go out.
  server.Network.Rules = {{.UrlPart = "tournament/score", .Delay = 5, .Times = 1}};
  OpenFreeCrates(1);
  OpenFreeCrates(4);
  const auto& slots = Manager::ActiveTournamentState()->GoalSlots;
  const auto crates = std::ranges::find_if(
      slots, [](const auto& slot) { return slot->goalState->GoalId == "garden-free-crates"; });
  // The first crate has left with its score. The other four stay as progress of the goal, which is
  // saved with the game.
  EXPECT_EQ((*crates)->goalState->ProgressDeltaFromStart(), 4);
  RunFor(8);
  EXPECT_EQ(Points(), 5 * CratePoints);
}

TEST_F(TournamentTest, GoalsThatAreResetForgetWhatWasDoneForThem) {
  Join();
  // No frame runs between this and the reset, so these four have not been turned into points yet.
  State().Totals->TotalFreeChestsCollected += 4;
  TournamentGoalManager::ResetAllGoals();
  RunFor(1);
  EXPECT_EQ(Points(), 0);
  OpenFreeCrates(1);
  // The goals count from the reset on, so one crate is worth one and not five.
  EXPECT_EQ(Points(), CratePoints);
}

TEST_F(TournamentTest, TheNextOneIsAnnouncedOnceItIsNear) {
  Begin();
  EXPECT_EQ(Manager::LiveOrUpcomingTournament()->Key, Setting().Key);
  const int limit = GameSettingsManager::Defaults().EventComingSoonLimit;
  // A day beyond the limit none of the tournaments is announced yet.
  for (const auto& tournament : GameSettingsManager::Settings().Tournaments)
    ::Bench::Reschedule(*tournament, TimeManager::Time() + limit + Day,
                        TimeManager::Time() + limit + 3 * Day);
  EXPECT_FALSE(Manager::LiveOrUpcomingTournament());
  ::Bench::Reschedule(Setting(), TimeManager::Time() + limit, TimeManager::Time() + limit + Day);
  // A start exactly at the limit already counts as near.
  EXPECT_EQ(Manager::LiveOrUpcomingTournament()->Key, Setting().Key);
}

TEST_F(TournamentTest, ASilentServerCostsNothingButTime) {
  server.Network.Rules = {
      {.UrlPart = "tournament/autoJoin", .fault = ScriptedTransport::Fault::Silent, .Times = 1}};
  Begin();
  // The request is still open after 25 seconds, since nobody has refused it.
  RunFor(25);
  EXPECT_TRUE(Manager::Instance()->IsJoiningTournament());
  std::string error;
  // A second attempt is turned down at once, through the callback, while the first one is still
  // open.
  Manager::Instance()->AutoJoinTournament(Setting().Key,
                                          [&](const JoinTournamentResult& result) { error = result.Error; });
  EXPECT_EQ(error, "Error joining tournament, try again later.") << "one at a time";
  // Now the silent request has timed out and the manager has joined at its next attempt.
  RunFor(25);
  EXPECT_TRUE(Manager::ActiveTournamentState());
}

TEST_F(TournamentTest, WhoeverHasScoredStaysAndAnyoneElseMayLeave) {
  Join();
  // Asks to leave and waits for the answer, which may have to come from the server.
  const auto leave = [this] {
    std::optional<bool> isOut;
    Manager::Instance()->LeaveTournament(Manager::ActiveTournamentState(),
                                         [&](bool answer) { isOut = answer; });
    RunUntil([&] { return isOut.has_value(); });
    return *isOut;
  };
  // The score is refused once, so it is still pending in the game when he asks to leave.
  FailScores(ScriptedTransport::Fault::Refused, 1);
  OpenFreeCrates(1);
  EXPECT_FALSE(leave()) << "his score is on its way";
  RunFor(35);
  // By now the server has his points, and these keep him in the bracket as well.
  EXPECT_FALSE(leave());
  // He is put into the next tournament, where he has not scored and so may leave.
  State().Challenges->AllTournamentState = {};
  Setting().EndTimestamp = TimeManager::Time() - 1;
  Run(Setting(1));
  RunUntil([] { return bool(Manager::ActiveTournamentState()); });
  EXPECT_TRUE(leave());
}

TEST_F(TournamentTest, RecordsThatCanBringNothingGoAtTheStart) {
  Begin();
  const auto keep = [](const char* key, double score) {
    TournamentEventState& tournament = *State().Challenges->FindOrCreateTournamentState(key);
    tournament.JoinedTimestamp = 1;
    tournament.Leaderboard = Engine::MakePtr<TournamentLeaderboardState>();
    tournament.Leaderboard->PlayerScore = score;
  };
  const std::string other = Setting(1).Key;
  // This tournament is long over but still has a setting, unlike "vanished", which has none.
  Setting(1).EndTimestamp = 2;
  keep("vanished", 5);
  keep(other.c_str(), 5);
  keep("eventFair", 0);
  Manager::Instance()->OnBootupCompleted();
  EXPECT_FALSE(State().Challenges->AllTournamentState.Contains("vanished"));
  EXPECT_TRUE(State().Challenges->AllTournamentState.Contains(other)) << "it has yet to be collected";
  // Its score is zero, but the key is that of an event, so it is not cleared away with the
  // finished tournaments.
  EXPECT_TRUE(State().Challenges->AllTournamentState.Contains("eventFair"));
  // The same finished tournament, now without a score, can bring no reward and goes.
  keep(other.c_str(), 0);
  Manager::Instance()->OnBootupCompleted();
  EXPECT_FALSE(State().Challenges->AllTournamentState.Contains(other));
}

TEST_F(TournamentTest, WhatWasSpentAtAnEventIsNotOwedOnceItIsClaimed) {
  Join();
  const auto& fair = EventManager::FindEventSetting("eventFair");
  fair->SetStartTimestamp(TimeManager::Time() - Day);
  EventManager::StartEvent(fair->Key, fair->EventType(), false);
  const Engine::Ptr<EventState> event = EventManager::FindEventState(fair->Key);
  // What is spent at the event is counted in the event's own state, and a goal turns each Tokin
  // into a point.
  event->TotalEventTokinsSpent = 200;
  RunFor(1);
  EXPECT_EQ(Points(), 200);
  // Moves the start back far enough for the event to be over by one second, so that it can be
  // claimed.
  fair->SetStartTimestamp(TimeManager::Time() - fair->DurationSeconds() - 1);
  EventManager::CollectRewardsForEvent(*event);
  ASSERT_FALSE(EventManager::FindEventState(fair->Key));
  State().Totals->mTotalTokinsSpent += 5;
  RunFor(1);
  // With the event its 200 have left the sum that the goal watches. The next 5 must count at once
  // and not first make up for them.
  EXPECT_EQ(Points(), 205);
}

TEST_F(TournamentTest, WhoeverLooksAsItEndsIsToldHowHeDid) {
  Join();
  // The popup is already open when the tournament ends, so it has to change by itself.
  Screens::Show("PopupGoalTournament");
  RunFor(1);
  ::Bench::Reschedule(Setting(), TimeManager::Time() - 7 * Day, TimeManager::Time() - 1);
  RunFor(2);
  const auto says = [](std::string_view text) {
    // Compares the whole text of each label, and only active objects are searched, so a hidden
    // text does not count.
    const auto isIt = [=](Engine::SceneObject& object) {
      const auto label = Engine::FindOn<Engine::Label>(object);
      return label && label->Text() == text;
    };
    return Engine::AnyBelow(Engine::World::Current().Root(), Engine::Among::Active, isIt);
  };
  EXPECT_TRUE(says("0 Green Thumbs"));
  EXPECT_TRUE(says("Places 1 to 50 have won a prize."));
}

TEST_F(TournamentTest, AStrangersNameIsShownAsHeWroteItAndCutToFit) {
  Join();
  Screens::Show("PopupGoalTournament");
  RunFor(1);
  auto& row = *Engine::FindBelow<TournamentLeaderboardRowUI>(Engine::World::Current().Root());
  row.Row = Engine::MakePtr<TournamentLeaderboardRow>();
  // A line break would push the text out of its row, and a tag could make it huge if it were
  // obeyed.
  row.Row->Nickname = "<size=900>\nBoo</size> and much more";
  row.Row->Score = -1;
  row.Refresh();
  const auto& name = *Engine::FindNamed(row.Object(), "NameLabel");
  // The line break has become a space, and after 20 characters the rest is replaced by three dots.
  EXPECT_EQ(Engine::FindOn<Engine::Label>(name)->Text(), "<size=900> Boo</size...");
  // The tag is still in the text, so the label must be told not to read tags.
  EXPECT_FALSE(Engine::FindOn<Engine::Label>(name)->Style().ReadsTags);
}

TEST_F(TournamentTest, CashThatPoursInCostsItNoMemory) {
  Join();
  // Made before the measuring starts, so that the test's own string is not counted.
  const std::string country = "1";
  // Cash may arrive in each frame, so neither the event nor the step of the goals may allocate,
  // over 60 frames.
  EXPECT_EQ(AllocationsDuring([&] {
              for (int frame = 0; frame < 60; frame++) {
                GameEvents::Trigger_CashAdded(country, 1);
                TournamentGoalManager::Instance()->Step();
              }
            }),
            0);
}

}  // namespace
}  // namespace Tovra
