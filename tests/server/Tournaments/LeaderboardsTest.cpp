/*
 * Checks the boards of events and tournaments, mostly by requests to a server and in two places by
 * working on its tables directly. Join seats a player in a bracket and returns its id, Post sends
 * his points, and BoardIn reads the board out of a reply. The fixture remembers which event each
 * bracket belongs to, because a request has to name both. Seats without a player are filled by
 * invented rivals, whose scores depend on the clock, so the tests set later before they look at
 * ranks.
 */
#include <set>

#include "engine/Records/Json.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "server/Operator/Commands.h"
#include "server/People/PlainText.h"
#include "server/Tournaments/Bracket.h"
#include "server/Tournaments/Tables.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using namespace std::chrono_literals;
using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Row {
  void Fields(Engine::FieldList& f) {
    f("playerId", Player);
    f("name", Name);
    f("avatar", Avatar);
    f("score", Score);
    f("rank", Rank);
  }

  std::string Player;
  std::string Name;
  std::string Avatar;
  double Score = 0;
  int Rank = 0;
};

struct Board {
  void Fields(Engine::FieldList& f) {
    f("top", Top);
    f("surrounding", Surrounding);
    f("allPlayers", All);
    f("playerRank", Rank);
    f("playerScore", Score);
  }
  // The pointer leads into All, so the board has to outlive it. It is null for a player who is not
  // shown, which is what the tests of banned players look for.
  const Row* Find(const std::string& player) const {
    const auto row = std::ranges::find(All, player, &Row::Player);
    return row == All.end() ? nullptr : &*row;
  }

  // A name that stands in two rows is counted once, so comparing the size with the number of rows
  // finds doubles.
  std::set<std::string> Names() const {
    std::set<std::string> names;
    for (const Row& row : All) names.insert(row.Name);
    return names;
  }

  std::vector<Row> Top;
  std::vector<Row> Surrounding;
  std::vector<Row> All;
  int Rank = 0;
  double Score = 0;
};

struct LeaderboardsTest : ServerTest {
  // A fair of a day and a week's cup, both from the first second on, and an event that begins for each player
  // at a time of his own.
  LeaderboardsTest() {
    content.Write("Config/LocalGameConfig.json", R"({"Settings":{
      "defaults":{"starterEventId":"eventFirst"},
      "events":[{"k":"eventFair","l":"Fair","dd":1,"lrg":"event"},{"k":"eventMoon","l":"Fair","dd":1,"lrg":"event"},
                {"k":"eventFirst","l":"Fair","dd":1,"lrg":"event"}],
      "tournaments":[{"k":"week-1","ets":604800,"erg":"week"}],
      "tournamentRewards":[{"g":"event","t":"1"},{"g":"event","t":"2"},{"g":"week","t":"1"}]}})");
    content.Write("Event-Balance/Fair.json", R"({"eventRewards":[{"gt":1e4,"tr":"1"},{"gt":1e7,"tr":"1"},
      {"gt":1e11,"tr":"1"},{"gt":1e15,"tr":"1"},{"gt":1e18,"tr":"1"},{"gt":1e20,"tr":"1"},{"gt":1e21,"tr":"1"},
      {"gt":1e4,"tr":"2"}]})");
  }

  // The event is filled in from what Join noted, or as "eventFair" for an unknown bracket. A test
  // that wants a wrong event sets it itself, and it is then left alone.
  Data Ask(const std::string& path, Fields fields, const std::string& player) {
    if (const std::string* board = fields.Find("leaderboardId"); board && !fields.Contains("eventId"))
      fields.Set("eventId", events.contains(*board) ? events[*board] : "eventFair");
    return DataIn(Call("tournament/" + path, fields, SecretOf(player)));
  }
  // A refusal has no board and gives an empty one with rank and score 0, so a test that expects 0
  // cannot tell the two apart.
  static Board BoardIn(Data reply) {
    const std::string text = reply.FindOrAdd("leaderboard").Text;
    return text.empty() ? Board() : Engine::Json::Parse<Board>(text);
  }
  // The result is empty when the server gives no seat. Joining again is harmless and returns the
  // seat that the player has.
  std::string Join(const std::string& player, const std::string& event = "eventFair",
                   const std::string& tier = "1", const std::string& name = "") {
    const Fields fields{{"eventId", event}, {"tierId", tier},   {"nickname", name},
                        {"state", ""},      {"avatar", "Male"}, {"timeLeft", "86400"}};
    const std::string board = Ask("autoJoin", fields, player).FindOrAdd("groupId").Text;
    events[board] = event;
    return board;
  }
  Data Post(const std::string& player, const std::string& board, const std::string& points,
            const std::string& score = "") {
    return Ask("score",
               {{"leaderboardId", board},
                {"points", points},
                {"scoreId", score},
                {"avatar", "Male"},
                {"isFull", "1"}},
               player);
  }

  void Operate(const std::string& command, const std::string& player) {
    Operator::CarryOut(server->data(), Engine::Arguments({command, player, "--reason", "cheated"}));
  }

  std::map<std::string, std::string> events;
};

TEST_F(LeaderboardsTest, PlayersOfAnEventAndTierMeetAndRivalsKeepTheFreeSeats) {
  const std::string fair = Join("ida");
  EXPECT_EQ(Join("jon"), fair);
  EXPECT_EQ(Join("ida"), fair) << "the reply to the first was lost";
  EXPECT_NE(Join("kim", "eventFair", "2"), fair);
  EXPECT_NE(Join("kim", "eventMoon"), fair);
  EXPECT_NE(Join("leo", "eventFair", "1"), "");

  Post("ida", fair, "1000");
  const Board board = BoardIn(Post("jon", fair, "2000"));
  EXPECT_EQ(board.All.size(), 100);
  EXPECT_EQ(board.Rank, 1);
  EXPECT_EQ(board.Score, 2000);
  EXPECT_EQ(board.Top.size(), 3);
  EXPECT_EQ(board.Top[0].Player, "jon");
  // Jon is among the first three, so the rows around him go on where the top ends, at rank 4.
  EXPECT_EQ(board.Surrounding.front().Rank, 4);
  ASSERT_TRUE(board.Find("ida"));
  EXPECT_GT(board.Find("ida")->Rank, 1);
  for (std::size_t row = 1; row < board.All.size(); row++) {
    EXPECT_EQ(board.All[row].Rank, row + 1);
    EXPECT_LE(board.All[row].Score, board.All[row - 1].Score);
  }
  // The game's own row type decides who has a profile, so the ids of rivals must be ones that it
  // does not take for a player's. The three who have one are Ida, Jon and Leo; Kim sits in other
  // brackets.
  const auto hasPassport = [](const Row& row) {
    Tovra::TournamentLeaderboardRow shown;
    shown.PlayerId = row.Player;
    return shown.HasProfile();
  };
  EXPECT_EQ(std::ranges::count_if(board.All, hasPassport), 3) << "the game finds none for a rival";
  EXPECT_EQ(board.Names().size(), 100) << "nobody stands in two places";

  // Somebody comes who is called like a rival. Players' names have no spaces.
  const std::string name = std::ranges::find_if(board.All, [&](const Row& row) {
                             return !hasPassport(row) && row.Name.find(' ') == std::string::npos;
                           })->Name;
  Join("max", "eventFair", "1", name);
  const Board next = BoardIn(Post("max", fair, "1"));
  // The newcomer keeps his name, and as there are still 100 different ones, the rival has to be
  // called something else from now on.
  EXPECT_EQ(next.Find("max")->Name, name);
  EXPECT_EQ(next.Names().size(), 100);
  Start();
  // The board is asked for after a restart, so the score has to come from the file.
  EXPECT_EQ(BoardIn(Ask("friendboard", {{"leaderboardId", fair}}, "ida")).Find("jon")->Score, 2000);
}

TEST_F(LeaderboardsTest, EveryHundredPlayersHaveABracketAndSoHaveThoseWhoComeADayLater) {
  // This test calls Bracket itself on a database of its own, so that it can choose the time of
  // each join without a server.
  Database leaderboards(data.Path() / "Few.sqlite", LeaderboardTables(), Database::Outlives::Kills);
  const Contest fair{.IsOfCash = true, .Duration = 2 * SecondsADay, .Goals = {1, 2}};
  const auto join = [&](const std::string& player, double now, const char* event = "eventFair",
                        double start = 0) {
    Contest contest = fair;
    contest.Start = start;
    const Bracket::Newcomer newcomer{.Player = player, .Event = event, .Tier = "1", .Name = "", .Avatar = ""};
    std::string id;
    leaderboards.Together([&] { id = Bracket::Join(leaderboards, contest, newcomer, now).Id(); });
    return id;
  };
  std::map<std::string, int> sizes;
  for (int player = 0; player < 150; player++) sizes[join(std::to_string(player), 1)]++;
  EXPECT_THAT(sizes, ElementsAre(testing::Pair("1", 100), testing::Pair("2", 50)));
  // The second bracket has 50 seats left, but it is a day old, and so a third one is opened
  // although the event still runs.
  EXPECT_EQ(join("late", 1 + 25 * 3600), "3");
  // Player 5 sits in bracket 1, which 100 people fill, so no place is left for a rival.
  EXPECT_EQ(Bracket::Of(leaderboards, fair, "eventFair", "1", "5").Rivals().size(), 0);
  // This join comes about 46 days after the two-day event began. It clears away the brackets of
  // that event, and looking for one is then refused.
  join("next month", 4e6, "eventMoon", 4e6);
  EXPECT_THROW(Bracket::Of(leaderboards, fair, "eventFair", "1", "5"), Refusal) << "old ones are removed";
}

TEST_F(LeaderboardsTest, CashReplacesAndNeverFallsButByAResetAndPointsAddUpOnce) {
  const std::string fair = Join("ida");
  const std::string week = Join("ida", "week-1");
  // The rows build on each other and have to stay in this order. Cash keeps the highest value and
  // only a plain 0 resets it; what is no sensible number changes nothing. Points add up once for
  // each score id: 30, then 30 + 20 = 50, and the repeats of "b" and "a" add nothing. The refused
  // posts with "c" do not use up the id, so the last one still makes 70.
  const std::tuple<std::string, std::string, std::string, double> posts[] = {
      {fair, "5000", "", 5000},
      {fair, "4000", "", 5000},
      {fair, "-1", "", 5000},
      {fair, "nan", "", 5000},
      {fair, "inf", "", 5000},
      {fair, "1e300", "", 5000},
      {fair, "2e119", "", 5000},
      {fair, "12 or 1", "", 5000},
      {fair, "123456789012345678", "", 123456789012345678},
      {fair, "0", "", 0},
      {week, "30", "a", 30},
      {week, "20", "b", 50},
      {week, "20", "b", 50},
      {week, "30", "a", 50},
      {week, "-20", "c", 50},
      {week, "1e9", "c", 50},
      {week, "20", "c", 70},
  };
  for (const auto& [board, points, score, expected] : posts) {
    Post("ida", board, points, score);
    // The score is read by a request of its own, so it is the stored one and not an echo of the
    // post.
    EXPECT_EQ(BoardIn(Ask("leaderboard", {{"leaderboardId", board}}, "ida")).Score, expected) << points;
  }
}

TEST_F(LeaderboardsTest, NobodyScoresForAnotherOrLooksIntoABracketThatIsNotHis) {
  const std::string fair = Join("ida");
  // Another tier puts Jon into another bracket; in the same one he would be allowed to look.
  Join("jon", "eventFair", "2");
  Fields fields{{"leaderboardId", fair}, {"points", "9"}, {"playerId", "ida"}};
  // Jon's own secret does not let him name Ida as the player. Under his own name he is told that
  // there is no such bracket for him.
  EXPECT_EQ(Ask("score", fields, "jon").FindOrAdd("status").Text, "403");
  fields.Set("playerId", "jon");
  for (const char* path : {"score", "leaderboard", "friendboard"})
    EXPECT_EQ(Ask(path, fields, "jon").FindOrAdd("status").Text, "404") << path;
  fields.Set("playerId", "ida");
  fields.Set("eventId", "week-1");
  EXPECT_EQ(Ask("score", fields, "ida").FindOrAdd("status").Text, "404") << "of another event";
  for (const char* id : {"", "x", "-1", "99999999999999999999", "1' OR '1'='1"}) {
    fields.Set("leaderboardId", id);
    EXPECT_THAT(Ask("leaderboard", fields, "ida").FindOrAdd("status").Text, testing::AnyOf("400", "404"))
        << id;
  }
  fields.Set("eventId", "eventGone");
  // The fields still hold the last odd id from the loop, so the server has to miss the event
  // before it looks at the id.
  EXPECT_EQ(Ask("score", fields, "ida").FindOrAdd("status").Text, "503") << "his game must keep the seat";
}

TEST_F(LeaderboardsTest, WhateverTheFirstPlayerSaysAndDoesTheNextOnesRankIsTheSame) {
  // Jon opens the bracket with the given claims and score, and Ida joins the same one with a fixed
  // score. The result is her rank long after the end.
  const auto rankBeside = [this](const char* timeLeft, const char* timePlayed, const char* score) {
    // Without an empty folder the next run would find the bracket of the one before. The clock is
    // set back as well, since each run ends on day 15.
    std::filesystem::remove_all(data.Path());
    std::filesystem::create_directory(data.Path());
    later = 10min;
    Start();
    const Fields first{
        {"eventId", "eventFair"}, {"tierId", "1"}, {"timeLeft", timeLeft}, {"timePlayed", timePlayed}};
    const std::string fair = Ask("autoJoin", first, "jon").FindOrAdd("groupId").Text;
    events[fair] = "eventFair";
    Post("jon", fair, score);
    EXPECT_EQ(Join("ida"), fair);
    Post("ida", fair, "3e10");
    later = 24h * 15;
    // With Jon off the board his own score cannot move Ida's rank, so only what he did to the
    // rivals would show.
    Operate("ban-tournaments", "jon");
    return BoardIn(Ask("leaderboard", {{"leaderboardId", fair}}, "ida")).Rank;
  };
  // The rivals' talents are drawn, from a hundred even steps.
  constexpr int Luck = 2;
  const int rank = rankBeside("86000", "0", "100");
  EXPECT_NEAR(rank, 30, 10);
  EXPECT_NEAR(rankBeside("5184000", "0", "100"), rank, Luck) << "60 days";
  EXPECT_NEAR(rankBeside("1", "1e9", "100"), rank, Luck);
  EXPECT_NEAR(rankBeside("86000", "0", "2e119"), rank, Luck) << "nobody has that";
  EXPECT_NEAR(rankBeside("86000", "0", "1e30"), rank, Luck) << "hardly anybody has";
}

TEST_F(LeaderboardsTest, OnlyWhatTheConfigurationHasCanBeJoinedAndOnlyWhileItLasts) {
  EXPECT_EQ(Join("ida", "eventMade-up"), "");
  EXPECT_EQ(Join("ida", "eventFair-1"), "") << "it does not come round again";
  // An unknown tier is not refused but treated like tier 1, so both meet.
  EXPECT_EQ(Join("ida", "eventFair", "17"), Join("jon", "eventFair", "1")) << "there is no such tier";
  const std::string own = Join("ida", "eventFirst");
  const std::string week = Join("ida", "week-1");
  later = 25h;
  EXPECT_EQ(Join("kim"), "");
  // This event begins for each player at his own time, so it is still open a day later, but not in
  // the bracket of somebody who began a day earlier.
  EXPECT_NE(Join("kim", "eventFirst"), own);

  Post("ida", week, "10");
  // The tournament ended 30 seconds ago and the post still counts, 10 + 20 = 30. A day later the
  // board can be read but the score stands.
  later = 24h * 7 + 30s;
  EXPECT_EQ(BoardIn(Post("ida", week, "20")).Score, 30) << "it was on its way";
  later = 24h * 8;
  EXPECT_EQ(BoardIn(Post("ida", week, "40")).Score, 30);
}

TEST_F(LeaderboardsTest, ABracketOfAnOlderServerKeepsItsPeopleAndEndsWithTheEvent) {
  {
    // Only the first entry of the tables is used, which gives the file the layout of an older
    // server. The block closes this database before the requests below.
    Database old(data.Path() / "Leaderboards.sqlite", {LeaderboardTables().front()});
    old.Run("INSERT INTO brackets VALUES (7, 'eventFair', '1', 60, 5184000, 2, 600, 2e119, 2e119, 0, 6.4)");
    old.Run("INSERT INTO people VALUES (7001, 'ida', 'Ida', 'Male', '3e10', 60, '')");
    old.Run("INSERT INTO people VALUES (7002, 'jon', 'Jon', 'Male', '2e119', 60, '')");
    // The last value is spread evenly over the rivals, from 0.5 / 98 to 97.5 / 98, and all get the
    // same name so that the server has to tell them apart.
    for (int rival = 0; rival < 98; rival++)
      old.Run("INSERT INTO rivals VALUES (?, 'Zoe', 'Male', ?)", {7500.0 + rival, (rival + 0.5) / 98});
  }
  // Jon exists only in the old table so far, so he gets a save before the operator's command names
  // him.
  Save("jon", GameAt(1));
  Operate("ban-tournaments", "jon");
  later = 24h;
  const Fields fields{{"leaderboardId", "7"}, {"eventId", "eventFair"}, {"isFull", "1"}};
  const Board last = BoardIn(Ask("leaderboard", fields, "ida"));
  EXPECT_EQ(last.Score, 3e10);
  // Without the banned Jon there are Ida and the 98 rivals.
  EXPECT_EQ(last.All.size(), 99);
  EXPECT_EQ(last.Names().size(), 99) << "all 98 rivals had one name";
  EXPECT_NEAR(last.Rank, 30, 10);
  later = 24h * 15;
  EXPECT_EQ(BoardIn(Ask("leaderboard", fields, "ida")).Rank, last.Rank);
}

TEST_F(LeaderboardsTest, AFullBracketOfTheBannedStillHasABoard) {
  std::string fair;
  for (int player = 0; player < 100; player++) {
    // Each player comes from an address of his own, because many accounts from one address get few
    // places in a bracket.
    address = "10.0.0." + std::to_string(player);
    fair = Join(std::to_string(player));
  }
  // The rows are written directly, which is shorter than 99 commands. No rivals take the seats of
  // the banned, so one player alone is left on the board.
  server->data().Leaderboards.Run("INSERT INTO banned SELECT player FROM people WHERE player != '7'");
  const Board board = BoardIn(Post("7", fair, "5"));
  EXPECT_EQ(board.Top.size(), 1);
  EXPECT_EQ(board.Surrounding.size(), 0);
}

TEST_F(LeaderboardsTest, AStrangerWithManyAccountsTakesFewPlacesOfABracket) {
  for (int account = 0; account < 90; account++) {
    const std::string stranger = "stranger" + std::to_string(account);
    Post(stranger, Join(stranger), "1e30");
  }
  // Ida comes from elsewhere and has less than any of the 90. At rank 11 or better, at most ten of
  // them are in her bracket.
  address = "5.6.7.8";
  const std::string fair = Join("ida");
  EXPECT_LE(BoardIn(Post("ida", fair, "1e20")).Rank, 11);
}

TEST_F(LeaderboardsTest, NobodyMakesTheBoardsOfOthersLong) {
  const std::string fair = Join("ida");
  // A control character takes six characters in JSON, so this id alone would add 60,000 if it were
  // written in full.
  Join(std::string(10'000, '\x01'));
  const Data reply = Ask("leaderboard", {{"leaderboardId", fair}, {"isFull", "1"}}, "ida");
  EXPECT_LT(reply.Find("leaderboard")->Text.size(), 40'000);
}

TEST_F(LeaderboardsTest, WhoeverLostHisSeatIsRankedAmongThoseWhoHavePlayedAsLong) {
  // The player tells how long he has played and what he had, which counts only when he gets a new
  // seat.
  const auto join = [this](const std::string& player, const char* played, const char* points) {
    return Ask("autoJoin",
               {{"eventId", "week-1"}, {"tierId", "1"}, {"timePlayed", played}, {"points", points}}, player);
  };
  later = 49h;
  const Data newcomer = join("jon", "0", "0");
  const Data back = join("ida", "172800", "500");
  // Jon's bracket is for those who begin now. Ida says that she has played for two days, 172800
  // seconds, and is put among others.
  EXPECT_NE(back.Find("groupId")->Text, newcomer.Find("groupId")->Text);
  EXPECT_EQ(BoardIn(back).Score, 500);
  EXPECT_GT(BoardIn(back).Rank, 10);
  // She has a seat this time, so the 900 are ignored; otherwise joining would be a way to post
  // points.
  EXPECT_EQ(BoardIn(join("ida", "172800", "900")).Score, 500) << "his seat was there";
}

TEST_F(LeaderboardsTest, TheBannedHearOfItAndOthersSeeThemNoMore) {
  const std::string fair = Join("ida");
  Join("jon");
  Post("ida", fair, "1e30");
  // The reply has no such field for players who are not banned, so the tests look for its presence
  // and not for a value.
  EXPECT_FALSE(Post("ida", fair, "1e30").Find("banned"));
  Operate("ban-tournaments", "ida");
  EXPECT_TRUE(Post("ida", fair, "1e31").Find("banned"));
  EXPECT_TRUE(Ask("leaderboard", {{"leaderboardId", fair}}, "ida").Find("banned"));
  EXPECT_EQ(Join("ida", "eventMoon"), "");
  const Data seen = Post("jon", fair, "100");
  EXPECT_FALSE(seen.Find("banned"));
  EXPECT_FALSE(BoardIn(seen).Find("ida"));
  EXPECT_EQ(BoardIn(seen).Rank, 1);
  EXPECT_EQ(SaveOf("ida"), "") << "the rest of the server is still open to him";

  Operate("pardon", "ida");
  // Her score from before the ban is back. The 1e31 sent during it was not kept, and the 5 does
  // not lower it.
  EXPECT_EQ(BoardIn(Post("ida", fair, "5")).Score, 1e30);
  // A ban from the whole server takes a player off the boards too, not just the one from
  // tournaments.
  Operate("ban", "ida");
  EXPECT_FALSE(BoardIn(Post("jon", fair, "200")).Find("ida"));
}

TEST_F(LeaderboardsTest, ScoresStandStillWhenTheEventIsOver) {
  const std::string fair = Join("ida");
  later = 20min;
  // Her score stays at this value while the rivals' grow, so by the end of the day she has fallen
  // behind half of them.
  Post("ida", fair, "100000");
  later = 24h;
  const Board last = BoardIn(Ask("leaderboard", {{"leaderboardId", fair}, {"isFull", "1"}}, "ida"));
  EXPECT_GT(last.Rank, 50) << "the others have gone on";
  later = 24h * 9;
  // The first score is compared along with the rank, since rivals could go on growing without
  // passing anybody.
  const Board fetched = BoardIn(Ask("leaderboard", {{"leaderboardId", fair}, {"isFull", "1"}}, "ida"));
  EXPECT_EQ(fetched.Rank, last.Rank);
  EXPECT_EQ(fetched.Top[0].Score, last.Top[0].Score);
}

TEST_F(LeaderboardsTest, NamesArePlainAndShortAndWhoHasNoneGetsOne) {
  // Accents, signs and tags are kept as they are. Spaces at the ends, control characters, bytes
  // that are no UTF-8 and invisible marks that turn or hide text are dropped, and the rest is cut
  // to 20 characters.
  const std::pair<std::string, std::string> cases[] = {
      {"Zoë 🌿", "Zoë 🌿"},
      {"<color=red>a</color>", "<color=red>a</color>"},
      {"  a\n\tb\x7f ", "ab"},
      {"a\xFF\xC3", "a"},
      {"\u202Eevil\u200B", "evil"},
      {std::string(500, 'x'), std::string(20, 'x')},
      {"", ""},
  };
  for (const auto& [sent, expected] : cases) EXPECT_EQ(PlainText(sent, 20), expected);
  // Nothing is left of this nickname once it is made plain, so it is treated like a missing one.
  const auto named = Ask("autoJoin", {{"eventId", "eventFair"}, {"tierId", "1"}, {"nickname", "\n"}}, "ida");
  EXPECT_NE(*named.Find("nickname"), Engine::JsonValue());
  EXPECT_FALSE(named.Find("nickname")->Text.empty());
}

}  // namespace
}  // namespace Server
