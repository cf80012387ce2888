/*
 * Plays the shipped fair against the real server and follows the player's place on the
 * leaderboard: joining, sending the score, losing the place, the end of the event and the screens
 * that show it. Arrive brings him into the event and Join waits until he has a board as well. Earn
 * and End change the state and the setting directly, after which RunFor gives the manager time to
 * notice and to talk to the server. Network rules make chosen calls fail, and the calls are
 * counted to show that it neither gives up nor asks too often.
 */
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/TrustedClock.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Events/Leaderboard/EventBoard.h"
#include "game/UI/Popup/Events/Leaderboard/PopupEventTournament.h"
#include "game/UI/Popup/Events/PopupEventVaultEnd.h"
#include "game/Util/JsonHelper.h"
#include "server/Tournaments/Tables.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Engine::ScriptedTransport;

constexpr std::string_view Fair = "eventFair";

// The shipped fair and the real server.
class EventLeaderboardTest : public GameTest {
 protected:
  using Manager = EventLeaderboardManager;
  static constexpr std::int64_t Day = TrustedClock::SecondsOfDay;

  static GameState& State() { return *BaseComponent::gameState(); }
  static EventState& Event() { return *EventManager::FindEventState(Fair); }
  static EventSetting& Setting() { return *EventManager::FindEventSetting(Fair); }
  // Asked for anew at each use, because there is no board before the player has joined and a test
  // may take it away again.
  static Manager::Board Board() { return Manager::ActiveEventLeaderboardState(); }

  // The start is put one day back so that the event is open whatever the time. The wait covers the
  // place and the end of the travel, since a test needs both.
  void Arrive() {
    Boot();
    Setting().SetStartTimestamp(TimeManager::Time() - Day);
    EventManager::StartEvent(Fair, Setting().EventType(), true);
    RunUntil([] { return State().CurrentLocationId == Fair && !TravelManager::Instance()->IsTraveling(); });
  }
  // The manager does not join while the tutorials of the event are open, so they are skipped
  // before the wait. Screens that came up meanwhile are closed, so that a test sees only its own.
  void Join() {
    Arrive();
    Event().SkipAllEventTutorials();
    RunUntil([] { return bool(Board()); });
    Screens::HideAll();
  }
  void Earn(double cash) { Event().countryState()->LifeTimeEarning = cash; }
  // Moves the start and not the clock, so that the event ended one second ago and no other timer
  // jumps ahead.
  void End() { Setting().SetStartTimestamp(TimeManager::Time() - Setting().DurationSeconds() - 1); }
  // Only active objects count, and the whole text has to match, so a hidden label or a part of a
  // longer one does not pass.
  static bool Says(Engine::SceneObject& screen, std::string_view text) {
    return Engine::AnyBelow(screen, Engine::Among::Active, [=](Engine::SceneObject& object) {
      const auto label = Engine::FindOn<Engine::Label>(object);
      return label && label->Text() == text;
    });
  }
  // Counts the requests since the list was last cleared, including those that were refused or got
  // a broken answer.
  int CountCalls(std::string_view path) {
    return static_cast<int>(std::ranges::count_if(server.Network.Requests, [&](const auto& request) {
      return request.Url.find(path) != std::string::npos;
    }));
  }
};

TEST_F(EventLeaderboardTest, ThePlayerJoinsAfterTheLessonAndHisCashFollows) {
  const TutorialGates::FirstLesson lesson;
  Arrive();
  // Longer than the 11 that are enough further down, so it is the open tutorial and not a lack of
  // time that keeps him from joining.
  RunFor(12);
  EXPECT_FALSE(Board());
  EXPECT_EQ(CountCalls("tournament/"), 0);

  Event().SkipAllEventTutorials();
  RunFor(11);
  ASSERT_TRUE(Board());
  EXPECT_FALSE(State().Account->PlayerName.empty()) << "the server has named him";
  EXPECT_FALSE(State().Account->HasSetPlayerName);
  Earn(5e6);
  RunFor(61);
  EXPECT_GE(Board()->Points, 5e6);
  EXPECT_EQ(Board()->PlayerRank(), 1);
  // One join for the whole test, although the manager had more than a minute to repeat it.
  EXPECT_EQ(CountCalls("autoJoin"), 1);
}

TEST_F(EventLeaderboardTest, WhoeverAsksHearsWhatCameOfJoining) {
  const TutorialGates::FirstLesson lesson;
  Arrive();
  std::vector<JoinTournamentResult> results;
  const auto join = [&] {
    Manager::Instance()->AutoJoinEventTournament(
        Setting(), [&](const JoinTournamentResult& result) { results.push_back(result); });
  };
  join();
  join();
  RunUntil([&] { return results.size() == 2; });
  join();
  ASSERT_EQ(results.size(), 3u);
  // The second caller is turned down while the first still waits for the server, so his result
  // comes first in the list.
  EXPECT_EQ(results[0].Error, "Error joining event tournament, try again later.") << "one at a time";
  EXPECT_EQ(results[1].AssignedLeaderboardId, Board()->LeaderboardId);
  EXPECT_EQ(results[1].Nickname, State().Account->PlayerName);
  EXPECT_EQ(results[1].Leaderboard, Board()->Leaderboard);
  // No frame has run since the third call, so this answer has to come at once, without asking the
  // server.
  EXPECT_EQ(results[2].Error, "Already joined tournament");
  EXPECT_FALSE(results[2].Success());

  Earn(5000);
  RunFor(61);
  EXPECT_EQ(Board()->Points, 5000);
  Earn(6000);
  Manager::Instance()->ResetScore();
  RunFor(1);
  // The reset has to win over the 6000 just earned, which would otherwise come back with the next
  // score.
  EXPECT_EQ(Board()->Points, 0);
}

TEST_F(EventLeaderboardTest, NoAnswerAndNoConfiguredPauseNeverMakeItAskWithoutAPause) {
  // Stands for a document without a pause between scores. The limit on the calls below shows that
  // the manager keeps a pause of its own.
  const_cast<DefaultSettings&>(GameSettingsManager::Defaults()).EventTournamentScoreCooldown = 0;
  using enum ScriptedTransport::Fault;
  // Each rule is used up by one call, so the first join is refused, the second gets its reply
  // twice in one and the third succeeds. That makes the 3 calls counted below.
  server.Network.Rules = {{.UrlPart = "autoJoin", .fault = Refused, .Times = 1},
                          {.UrlPart = "autoJoin", .fault = Doubled, .Times = 1}};
  Join();
  EXPECT_EQ(CountCalls("autoJoin"), 3);
  EXPECT_THAT(TakeLog(), testing::SizeIs(1)) << "the reply that came twice in one";
  const std::string bracket = Board()->LeaderboardId;

  Earn(1000);
  server.Network.Requests.clear();
  server.Network.Rules = {{.UrlPart = "tournament/score", .fault = Silent, .Times = 2}};
  RunFor(100);
  // At most 8 calls in 100 is one in 12.5 on average, with a configured pause of 0 and two calls
  // that got no answer.
  EXPECT_LE(CountCalls("tournament/score"), 8);
  EXPECT_GE(Board()->Points, 1000);
  // The trouble with the scores must not make him join again and land among other players.
  EXPECT_EQ(Board()->LeaderboardId, bracket);
}

TEST_F(EventLeaderboardTest, AServerThatLostItsDataCostsThePlayerNothing) {
  Join();
  Earn(5e9);
  RunFor(61);
  // Deletes the players from the server's own database behind its back. The database is opened for
  // this one statement and closed again with the block.
  const auto forget = [this] {
    Server::Database leaderboards(dataFolder.Path() / "Leaderboards.sqlite", Server::LeaderboardTables());
    leaderboards.Run("DELETE FROM people");
  };
  forget();
  // Time enough to learn from the server that the place is gone and to join once more, which is
  // the second autoJoin call. The points must come along to the new place.
  RunFor(75);
  EXPECT_FALSE(Board()->HasLostSeat());
  EXPECT_EQ(Board()->Points, 5e9);
  EXPECT_EQ(CountCalls("autoJoin"), 2);

  forget();
  End();
  // After the end there is no new place to take, so the count of joins stays at 2 and the place
  // known last decides about the rewards.
  RunFor(70);
  EXPECT_TRUE(Board()->HasUncollectedRewards()) << "his last place counts";
  EXPECT_EQ(CountCalls("autoJoin"), 2);
}

TEST_F(EventLeaderboardTest, WhoeverHasLostHisPlaceTakesAnotherFromHomeToo) {
  Join();
  TravelManager::Instance()->TravelTo("1", false);
  RunUntil([] { return State().CurrentLocationId == "1" && !TravelManager::Instance()->IsTraveling(); });
  // A board without an id is what a lost place looks like. The player is at home now, so the
  // manager must not wait for him to return to the event.
  Board()->LeaderboardId.clear();
  RunFor(11);
  EXPECT_FALSE(Board()->HasLostSeat());
}

TEST_F(EventLeaderboardTest, WhoeverPlaysOfflineAtFirstIsNotLeftBehindOnceHeJoins) {
  using namespace std::chrono_literals;
  const TutorialGates::FirstLesson lesson;
  Arrive();
  // A quarter of a day has gone by in the event before he joins, so he comes with earnings that
  // the others on the board have to be measured against.
  Event().StartedTimestamp -= Day / 4;
  Event().SkipAllEventTutorials();
  // The waits add up on the server's clock to 0, 10 and 70 minutes. His cash grows by a tenth in
  // the first 10 minutes and almost triples in the hour after.
  for (const auto& [wait, cash] : {std::pair(0min, 1e12), {10min, 1.1e12}, {60min, 3e12}}) {
    server.ClockAhead += wait;
    Earn(cash);
    RunFor(75);
  }
  EXPECT_LE(Board()->PlayerRank(), 20);
}

TEST_F(EventLeaderboardTest, WhatWasEarnedLastCountsWhenTheEventIsOver) {
  Join();
  Earn(1000);
  RunFor(61);
  End();
  // Earned after the end was set and therefore not yet sent. The first attempt is refused as well,
  // so a manager that tried only once would leave him with 1000.
  Earn(7e6);
  server.Network.Requests.clear();
  server.Network.Rules = {
      {.UrlPart = "tournament/score", .fault = ScriptedTransport::Fault::Refused, .Times = 1}};
  RunFor(130);
  ASSERT_TRUE(Board());
  EXPECT_EQ(Board()->Points, 7e6);
  EXPECT_TRUE(Board()->HasUncollectedRewards());
  const int calls = CountCalls("tournament/score");
  RunFor(130);
  // The final score has arrived, so an equally long wait brings no further call.
  EXPECT_EQ(CountCalls("tournament/score"), calls) << "it is asked for once";
}

TEST_F(EventLeaderboardTest, TheScreenAsksSeldomAndShowsWhatThereIsWhenNobodyAnswers) {
  Join();
  // Hides the screen first, so that each call opens it anew and gives it a reason to ask the
  // server.
  const auto show = [this] {
    Screens::HideAll();
    RunFor(1);
    Screens::Show("PopupEventTournament");
    RunFor(1);
  };
  const auto rows = [] {
    return Engine::FindBelow<EventBoardList>(PopupEventTournament::Instance()->Object())->DataItems().size();
  };
  server.Network.Requests.clear();
  show();
  show();
  EXPECT_EQ(rows(), 97u);
  // The screen was opened twice, but the places from the first time are still fresh enough for the
  // second.
  EXPECT_LE(CountCalls("tournament/leaderboard"), 1);

  // Makes the places look old, so that the screen does ask. The reply is cut short, and the rows
  // it had must remain.
  Board()->Leaderboard->UpdatedTs = 0;
  server.Network.Rules = {{.UrlPart = "tournament/leaderboard", .fault = ScriptedTransport::Fault::CutShort}};
  show();
  EXPECT_EQ(rows(), 97u);
  EXPECT_THAT(TakeLog(), testing::SizeIs(1)) << "the reply that ended too early";
  PopupEventTournament::Instance()->ShowFriends();
  RunFor(1);
  // Takes the board away while the friends are on show, so the screen has to cope with a missing
  // board in that view too.
  State().Challenges->AllTournamentState.Erase(std::string(Fair));
  show();
  EXPECT_FALSE(Screens::IsVisible("PopupEventTournament")) << "there is no board to show";
}

TEST_F(EventLeaderboardTest, NobodyIsAskedToClimbOnceTheEventIsOver) {
  Join();
  // Without an answer from the server the score and place set below stay as they are.
  server.Network.Rules = {{.UrlPart = "tournament/", .fault = ScriptedTransport::Fault::Silent}};
  Board()->Leaderboard->PlayerScore = 5;
  // The first place without a prize, as the prizes go to places 1 to 50.
  Board()->Leaderboard->PlayerRank = 51;
  const auto says = [](std::string_view text) {
    return Says(PopupEventTournament::Instance()->Object(), text);
  };
  Screens::Show("PopupEventTournament");
  EXPECT_TRUE(says("Climb higher to win a prize."));
  EXPECT_TRUE(says("Next prize"));
  Screens::HideAll();
  End();
  Screens::Show("PopupEventTournament");
  EXPECT_TRUE(says("Places 1 to 50 have won a prize."));
  EXPECT_TRUE(says("Others won"));
}

TEST_F(EventLeaderboardTest, WhoeverWaitsForTheLastPlacesSeesWhatHeHasEarnedAndMayAskAtOnce) {
  Join();
  server.Network.Rules = {{.UrlPart = "tournament/", .fault = ScriptedTransport::Fault::Silent}};
  Earn(7e6);
  // The last known places count as old, so the end of the event leaves the final ones to be asked
  // for.
  Board()->Leaderboard->UpdatedTs = 0;
  End();
  RunUntil([] {
    // Closed on each turn, since this screen may come up at any time and keep the awaited one from
    // showing.
    Screens::Hide("PopupIdleIncome");
    return Screens::IsVisible("PopupEventVaultEnd");
  });
  // The server has told nothing, so the sum has to come from the player's own state.
  EXPECT_TRUE(Says(PopupEventVaultEnd::Instance()->Object(), "7.0 M"));
  // The unanswered request has to be given up first. Only then does the button show that it asks
  // at once and does not wait for the next regular attempt.
  RunUntil([] { return !Manager::IsAnswerDue(); });
  server.Network.Rules.clear();
  PopupEventVaultEnd::Instance()->ClaimRewards();
  RunFor(2);
  EXPECT_TRUE(Manager::IsPlaceKnown());
}

TEST_F(EventLeaderboardTest, HoweverManyRowsAServerSendsFewAreSavedAndThePlayersOwnIsOneOfThem) {
  Join();
  // The list begins with an empty row and one that has a huge name and no rank. Neither may end up
  // in front of rank 1.
  std::string rows = R"(null, {"name": ")" + std::string(100'000, 'x') + R"("})";
  // The player stands at rank 4000, far behind the 200 rows that are kept, so his row survives
  // only if it is picked out.
  for (int rank = 1; rank <= 5000; rank++)
    rows += R"(, {"rank": )" + std::to_string(rank) + R"(, "playerId": ")" +
            (rank == 4000 ? State().Account->PlayerID() : "p" + std::to_string(rank)) + "\"}";
  const std::string data = R"({"leaderboard": {"allPlayers": [)" + rows + "]}}";
  const ApiResponse reply({.Status = 200, .Body = R"({"time": 1, "data": )" + data + "}"});
  // Of the 5002 rows 200 remain, with the best one in front and the player's own in the last
  // position.
  const auto expectFew = [](const TournamentLeaderboardState& board) {
    ASSERT_EQ(board.AllPlayers.size(), 200u);
    EXPECT_EQ(board.AllPlayers.front()->Rank, 1);
    EXPECT_EQ(board.AllPlayers.back()->PlayerId, State().Account->PlayerID());
  };
  ASSERT_TRUE(Board()->UpdateLeaderboardFromServer(reply, true));
  ASSERT_TRUE(Board()->UpdateFriendLeaderboardFromServer(reply));
  expectFew(*Board()->Leaderboard);
  expectFew(*Board()->Friendboard);

  // One that was saved before.
  Board()->Leaderboard = JsonHelper::Deserialize<TournamentLeaderboardState>(reply.Get("leaderboard").Text);
  // The long list was put into the state directly, past the update that shortens it, so the way
  // through the save has to shorten it as well.
  const auto loaded = SavedGame::Parse(JsonHelper::Serialize(State()));
  expectFew(*FindRecord(loaded->Challenges->AllTournamentState, Board()->Key)->Leaderboard);
}

TEST_F(EventLeaderboardTest, TheBestPlacesAreFreeWhereNobodyStandsButNotAmongFriends) {
  Join();
  Screens::Show("PopupEventTournament");
  const auto row = [](std::string id, double score) {
    const auto player = Engine::MakePtr<TournamentLeaderboardRow>();
    player->PlayerId = std::move(id);
    player->Score = score;
    return player;
  };
  // Sorted as a board would be: a player with points, the player himself with none and a stranger
  // with none.
  const LeaderboardRows rows{row("1", 5), row(State().Account->PlayerID(), 0), row("2", 0)};
  // Shows the rows on the named board and writes down its best places, P for one with a player and
  // F for a free one. It searches among all objects, because one of the two boards may be hidden.
  const auto shown = [&](std::string_view name) {
    const auto board =
        Engine::FindNamed(PopupEventTournament::Instance()->Object(), name, Engine::Among::All);
    Engine::FindOn<EventBoard>(*board)->Show(rows);
    std::string places;
    Engine::FindNamed(*board, "Best", Engine::Among::All)->ForEachChild([&](Engine::SceneObject& place) {
      if (place.IsActive()) places += Engine::FindOn<TournamentLeaderboardRowUI>(place) ? 'P' : 'F';
    });
    return places;
  };
  // The stranger without points leaves the third place free, while the player keeps the second
  // with the same score of 0. Among friends a score of 0 frees no place.
  EXPECT_EQ(shown("Leaderboard"), "PPF");
  EXPECT_EQ(shown("Friends"), "PPP");
}

}  // namespace
}  // namespace Tovra
