#include "engine/Records/Json.h"
#include "server/Operator/Commands.h"
#include "server/Tournaments/Bracket.h"
#include "server/Tournaments/PlainText.h"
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
  const Row* Find(const std::string& player) const {
    const auto row = std::ranges::find(All, player, &Row::Player);
    return row == All.end() ? nullptr : &*row;
  }

  std::vector<Row> Top;
  std::vector<Row> Surrounding;
  std::vector<Row> All;
  int Rank = 0;
  double Score = 0;
};

struct LeaderboardsTest : ServerTest {
  Data Ask(const std::string& path, Fields fields, const std::string& player) {
    if (const std::string* board = fields.Find("leaderboardId"); board && !fields.Contains("eventId"))
      fields.Set("eventId", events.contains(*board) ? events[*board] : "eventFair");
    const auto response = Call("tournament/" + path, fields, SecretOf(player));
    if (!response.IsOk())
      return {{"status", {Engine::JsonValue::Kind::Number, std::to_string(response.Status)}}};
    auto reply = Engine::Json::Parse<Data>(response.Body);
    return Engine::Json::Parse<Data>(reply.FindOrAdd("data").Text);
  }
  static Board BoardIn(Data reply) {
    const std::string text = reply.FindOrAdd("leaderboard").Text;
    return text.empty() ? Board() : Engine::Json::Parse<Board>(text);
  }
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
    Engine::Arguments arguments({player, "--reason", "cheated"});
    Operator by(data.Path());
    for (const auto& each : Operator::Commands())
      if (each.Name == command) each.Run(by, arguments);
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
  EXPECT_EQ(board.Surrounding.front().Rank, 4);
  ASSERT_TRUE(board.Find("ida"));
  EXPECT_GT(board.Find("ida")->Rank, 1);
  for (std::size_t row = 1; row < board.All.size(); row++) {
    EXPECT_EQ(board.All[row].Rank, row + 1);
    EXPECT_LE(board.All[row].Score, board.All[row - 1].Score);
  }
  Start();
  EXPECT_EQ(BoardIn(Ask("friendboard", {{"leaderboardId", fair}}, "ida")).Find("jon")->Score, 2000);
}

TEST_F(LeaderboardsTest, EveryHundredPlayersHaveABracketAndSoHaveThoseWhoComeADayLater) {
  Database leaderboards(data.Path() / "Few.sqlite", LeaderboardTables(), Database::Outlives::Kills);
  const auto join = [&](const std::string& player, double now) {
    const Bracket::Newcomer newcomer{
        .Player = player, .Event = "eventFair", .Tier = "1", .Name = "", .Avatar = "", .SecondsLeft = 1e5};
    std::string id;
    leaderboards.Together([&] { id = Bracket::Join(leaderboards, newcomer, now).Id(); });
    return id;
  };
  std::map<std::string, int> sizes;
  for (int player = 0; player < 150; player++) sizes[join(std::to_string(player), 1)]++;
  EXPECT_THAT(sizes, ElementsAre(testing::Pair("1", 100), testing::Pair("2", 50)));
  EXPECT_EQ(join("late", 1 + 25 * 3600), "3");
  EXPECT_EQ(Bracket::Of(leaderboards, "1", "5").Rivals().size(), 0);
  EXPECT_EQ(join("next month", 4e6), "4");
  EXPECT_THROW(Bracket::Of(leaderboards, "1", "5"), Refusal) << "old ones are removed";
}

TEST_F(LeaderboardsTest, CashReplacesAndNeverFallsButByAResetAndPointsAddUpOnce) {
  const std::string fair = Join("ida");
  const std::string week = Join("ida", "week-1");
  const std::tuple<std::string, std::string, std::string, double> posts[] = {
      {fair, "5000", "", 5000},    {fair, "4000", "", 5000},
      {fair, "-1", "", 5000},      {fair, "nan", "", 5000},
      {fair, "inf", "", 5000},     {fair, "1e300", "", 5000},
      {fair, "12 or 1", "", 5000}, {fair, "123456789012345678", "", 123456789012345678},
      {fair, "0", "", 0},          {week, "30", "a", 30},
      {week, "20", "b", 50},       {week, "20", "b", 50},
      {week, "30", "a", 50},       {week, "-20", "c", 50},
      {week, "1e9", "c", 50},      {week, "20", "c", 70},
  };
  for (const auto& [board, points, score, expected] : posts) {
    Post("ida", board, points, score);
    EXPECT_EQ(BoardIn(Ask("leaderboard", {{"leaderboardId", board}}, "ida")).Score, expected) << points;
  }
}

TEST_F(LeaderboardsTest, NobodyScoresForAnotherOrLooksIntoABracketThatIsNotHis) {
  const std::string fair = Join("ida");
  Join("jon", "eventFair", "2");
  Fields fields{{"leaderboardId", fair}, {"points", "9"}, {"playerId", "ida"}};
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
}

TEST_F(LeaderboardsTest, WhoeverLostHisSeatIsRankedAmongThoseWhoHavePlayedAsLong) {
  const auto join = [this](const std::string& player, const char* played, const char* points) {
    return Ask("autoJoin",
               {{"eventId", "week-1"}, {"tierId", "1"}, {"timePlayed", played}, {"points", points}}, player);
  };
  const Data newcomer = join("jon", "0", "0");
  const Data back = join("ida", "172800", "500");
  EXPECT_NE(back.Find("groupId")->Text, newcomer.Find("groupId")->Text);
  EXPECT_EQ(BoardIn(back).Score, 500);
  EXPECT_GT(BoardIn(back).Rank, 10);
  EXPECT_EQ(BoardIn(join("ida", "172800", "900")).Score, 500) << "his seat was there";
}

TEST_F(LeaderboardsTest, TheBannedHearOfItAndOthersSeeThemNoMore) {
  const std::string fair = Join("ida");
  Join("jon");
  Post("ida", fair, "1e100");
  EXPECT_FALSE(Post("ida", fair, "1e100").Find("banned"));
  Operate("ban-tournaments", "ida");
  EXPECT_TRUE(Post("ida", fair, "1e101").Find("banned"));
  EXPECT_TRUE(Ask("leaderboard", {{"leaderboardId", fair}}, "ida").Find("banned"));
  EXPECT_EQ(Join("ida", "eventMoon"), "");
  const Data seen = Post("jon", fair, "100");
  EXPECT_FALSE(seen.Find("banned"));
  EXPECT_FALSE(BoardIn(seen).Find("ida"));
  EXPECT_EQ(BoardIn(seen).Rank, 1);
  EXPECT_EQ(SaveOf("ida"), "") << "the rest of the server is still open to him";

  Operate("pardon", "ida");
  EXPECT_EQ(BoardIn(Post("ida", fair, "5")).Score, 1e100);
  Operate("ban", "ida");
  EXPECT_FALSE(BoardIn(Post("jon", fair, "200")).Find("ida"));
}

TEST_F(LeaderboardsTest, ScoresStandStillWhenTheEventIsOver) {
  const std::string fair = Join("ida");
  later = 20min;
  Post("ida", fair, "100000");
  later = 24h;
  const Board last = BoardIn(Ask("leaderboard", {{"leaderboardId", fair}, {"isFull", "1"}}, "ida"));
  EXPECT_GT(last.Rank, 50) << "the others have gone on";
  later = 24h * 9;
  const Board fetched = BoardIn(Ask("leaderboard", {{"leaderboardId", fair}, {"isFull", "1"}}, "ida"));
  EXPECT_EQ(fetched.Rank, last.Rank);
  EXPECT_EQ(fetched.Top[0].Score, last.Top[0].Score);
}

TEST_F(LeaderboardsTest, NamesArePlainAndShortAndWhoHasNoneGetsOne) {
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
  const auto named = Ask("autoJoin", {{"eventId", "eventFair"}, {"tierId", "1"}, {"nickname", "\n"}}, "ida");
  EXPECT_NE(*named.Find("nickname"), Engine::JsonValue());
  EXPECT_FALSE(named.Find("nickname")->Text.empty());
}

}  // namespace
}  // namespace Server
