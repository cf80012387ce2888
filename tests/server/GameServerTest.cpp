/*
 * Sends signed calls to a GameServer and checks its answers, its log and what it has stored. Two
 * paths registered here count and echo calls, so that the handling of repeated requests and of
 * senders can be seen without a real feature. The fixture comes with a running server, and Start
 * puts a new one on the same data, which shows what outlasts a restart. Further tests cover bad
 * calls, limits on reports, a clock that jumps, and the files that are served.
 */
#include "engine/Storage/Files.h"
#include "server/SteadyCalendar.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using namespace Engine;
using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;

struct GameServerTest : ServerTest {};

// Counts how often the handler below has really run, also when it then refused. It is global
// because the handler captures nothing.
int calls = 0;

// These objects register their paths when they are constructed, which at namespace scope is before
// a test starts a server.
const PathRegistration Paths[] = {
    {"players/test/count",
     [](const Call& call) {
       calls++;
       // Written before the refusal on purpose, so that a refused call has something to take back.
       call.database.Run("INSERT INTO deeds (deed) VALUES ('counted')");
       if (call.Field("fails") == "yes") throw Refusal(418, "as it was told");
       return Data{{"count", {JsonValue::Kind::Number, std::to_string(calls)}}};
     }},
    {"players/test/meet",
     [](const Call& call) {
       const std::string both = call.Sender + " meets " + std::string(call.Field("playerId"));
       return Data{{"both", {JsonValue::Kind::String, both}}};
     },
     PathRegistration::Caller::PlayerAskingForAnother},
};

TEST_F(GameServerTest, KeepsEachPlayersLastSaveAcrossARestart) {
  // The quote would end a string in SQL, and the dots would lead out of the folder if the id were
  // used as a path.
  const std::string sly = "ida' OR '1'='1/../..";
  // The state must come back exactly as it was sent, with its spaces, its escapes and its large
  // number.
  const std::string state = R"({"clid": "1", "n": "Zoë \"\u0000\"", "c": 1e308})";
  EXPECT_EQ(Save("ida", GameAt(0)), 200);
  EXPECT_EQ(Save("ida", state), 200);
  EXPECT_EQ(SaveOf(sly), "");
  EXPECT_EQ(Save(sly, GameAt(2)), 200);
  Start();
  EXPECT_EQ(SaveOf("ida"), state);
  EXPECT_EQ(SaveOf(sly), GameAt(2));
}

TEST_F(GameServerTest, AnOlderSaveNeverReplacesANewerOneAndOneThatIsSentAgainChangesNothing) {
  EXPECT_EQ(Save("ida", GameAt(5)), 200);
  const auto files = Files::List(data.Path() / "Players");
  const auto written = std::filesystem::last_write_time(files.back());
  EXPECT_EQ(Save("ida", GameAt(5)), 200);
  // The second, equal save succeeds, yet the file keeps its time of writing, so nothing was
  // written.
  EXPECT_EQ(std::filesystem::last_write_time(files.back()), written);
  EXPECT_EQ(Save("ida", GameAt(4)), 409);
  EXPECT_EQ(SaveOf("ida"), GameAt(5));
  // A time this far ahead is not held against later saves. The same 4 that lost against 5 is now
  // accepted.
  EXPECT_EQ(Save("ida", GameAt(100'000)), 200);
  EXPECT_EQ(Save("ida", GameAt(4)), 200) << "the other has met a wrong clock";
}

TEST_F(GameServerTest, AGameThatTellsNonsenseOfItsLineageIsKeptAndShutsNobodyOut) {
  // Makes an object of 10000 entries; the braces that close it are added in the list below.
  std::string endless = R"({"s":{"0":1)";
  for (int number = 1; number < 10'000; number++) endless += ",\"" + std::to_string(number) + "\":1";
  int time = 0;
  for (const std::string& lineage :
       {endless + "}}", R"({"s":{"own":1}})"s, R"({"s":{"a":"b"}})"s, R"({"s":5})"s, "5"s}) {
    // Each save is later than the one before, so none is refused for its age.
    time++;
    const std::string state = R"({"clid":"1","tts":)" + std::to_string(time) + ",\"lin\":" + lineage + '}';
    EXPECT_EQ(Save("ida", state), 200) << lineage.substr(0, 20);
    // Compared within EXPECT_TRUE, so that a failure does not print the whole lineage.
    EXPECT_TRUE(SaveOf("ida") == state) << lineage.substr(0, 20);
  }
}

TEST_F(GameServerTest, RefusesBadCallsWithAReasonAndKeepsTheSave) {
  Save("ida", GameAt(1));
  const Fields fields{{"playerId", "ida"}, {"state", GameAt(2)}};
  HttpRequest altered = Post("data/save", fields);
  // Changes one digit after the signature was made, so that the two no longer fit.
  altered.Body[altered.Body.rfind('2')] = '3';
  Fields many;
  // From 0 to 100 these are 101 fields.
  for (int number = 0; number <= 100; number++) many.Set(std::to_string(number), "");
  const auto with = [&](std::string body) {
    HttpRequest request = altered;
    request.Body = std::move(body);
    return request;
  };
  const std::tuple<HttpRequest, int, const char*> cases[] = {
      {Post("data/save", fields, SecretOf("ida"), "pepper"), 403, "signature"},
      {altered, 403, "signature"},
      {with("{}"), 403, "signature"},
      {with("<html>"), 400, "line 1"},
      {with(std::string(GameServer::MostBodyBytes + 1, ' ')), 413, "too long"},
      {{.Method = HttpMethod::Get, .Url = altered.Url}, 405, "method"},
      {Post("data/erase", fields), 404, "path"},
      {Post("data/save", many), 400, "too many fields"},
      {Post("data/save", {{"playerId", "ida"}}), 400, "state"},
      {Post("data/save", {{"state", R"({"c":)"}}), 400, "line 1"},
      {Post("data/save", {{"state", R"({"a":1})"}}), 400, "no saved game"},
      {Post("data/save", fields, ""), 401, "secret"},
      {Post("data/save", fields, "Basic !"), 401, "secret"},
      {Post("data/save", fields, Credentials{"ida", "short"}.Header()), 401, "too short"},
      {Post("data/save", fields, SecretOf("jon")), 403, "another player"},
  };
  // The reason is compared along with the status, because several cases share a status and one
  // could otherwise pass by failing at the wrong check.
  for (const auto& [request, status, reason] : cases) {
    const HttpResponse response = server->Answer(request);
    EXPECT_EQ(response.Status, status) << reason;
    EXPECT_THAT(response.Body, HasSubstr(reason));
  }
  EXPECT_EQ(SaveOf("ida"), GameAt(1));
}

TEST_F(GameServerTest, WhoSendsAndWhoIsMeantAreTwoThings) {
  // The sender is ida, by the secret that Call uses when none is given; the field names jon. The
  // path allows this by its registration, while data/save refuses another player's id.
  EXPECT_THAT(Call("test/meet", {{"playerId", "jon"}}).Body, HasSubstr("ida meets jon"));
}

TEST_F(GameServerTest, ARequestThatIsRepeatedIsAnsweredAndNotCarriedOutAgain) {
  // Gives the body of a good answer, or else the status as text, so that both can be compared in
  // one line.
  const auto count = [&](const std::string& request, const std::string& player = "ida",
                         const std::string& fails = "") {
    const auto response = Call("test/count", {{"requestId", request}, {"fails", fails}}, SecretOf(player));
    return response.IsOk() ? response.Body : std::to_string(response.Status);
  };
  calls = 0;
  const std::string first = count("a");
  EXPECT_THAT(first, HasSubstr(R"("count":1)"));
  // The answer to a is given again by a new server, so it is kept in storage and not in memory.
  Start();
  EXPECT_EQ(count("a"), first);
  EXPECT_THAT(count("b"), HasSubstr(R"("count":2)"));
  // Request ids count for each player by himself: jon's a is a new request.
  EXPECT_THAT(count("a", "jon"), HasSubstr(R"("count":3)"));

  EXPECT_EQ(count("c", "ida", "yes"), "418");
  // The refused call had raised the counter to 4, so this one makes it 5.
  EXPECT_THAT(count("c"), HasSubstr(R"("count":5)")) << "what was refused may be tried again";
  // Four calls went through: ida's a and b, jon's a, and the second c. The row of the refused one
  // was taken back.
  EXPECT_THAT(SqliteConnection(data.Path() / "Server.sqlite", SqliteConnection::Purpose::Reading)
                  .Run("SELECT count(*) FROM deeds"),
              ElementsAre(ElementsAre("4")))
      << "and has changed nothing";
  EXPECT_EQ(count(std::string(101, 'd')), "400");
}

TEST_F(GameServerTest, NoSavedGameIsKeptAgainForEachRequest) {
  const std::string state = R"({"clid":"1","x":")" + std::string(100'000, 'x') + R"("})";
  EXPECT_EQ(Save("ida", state), 200);
  // An answer to a request with an id is kept for repeats, which for this path would mean another
  // copy of the game each time. Hence the id is refused here.
  EXPECT_EQ(Call("data/findSave", {{"requestId", "a"}}).Status, 400);
  EXPECT_EQ(SaveOf("ida"), state);
}

TEST_F(GameServerTest, KeepsTheLatestReportsOfUnreadableSavesWhateverBytesTheyHold) {
  for (int number = 1; number <= 22; number++) {
    // The suffix s keeps the zero byte and what follows it, where a plain literal would end.
    const Fields report{{"exceptionId", std::to_string(number)}, {"data", "{\xFF\0\x01"s}};
    ASSERT_EQ(Call("data/logException", report).Status, 200);
  }
  // Of 22 reports the last 20 are left, from 3 to 22. Adding 0 compares the ids as numbers; as
  // text, 10 would come before 3.
  EXPECT_THAT(SqliteConnection(data.Path() / "Server.sqlite", SqliteConnection::Purpose::Reading)
                  .Run("SELECT min(id + 0), count(*) FROM exceptions"),
              ElementsAre(ElementsAre("3", "20")));
}

TEST_F(GameServerTest, WhoeverReportsWithoutEndLosesOnlyHisOwnReports) {
  const auto report = [this](const std::string& player, const std::string& home) {
    const auto request = Post("data/logException", {{"exceptionId", "x"}}, SecretOf(player));
    ASSERT_EQ(server->Answer(request, home).Status, 200);
  };
  // Nineteen players, each with an address of his own, leave one place of the twenty. The hundred
  // names that follow share one address and can only push out each other.
  for (int honest = 0; honest < 19; honest++)
    report("honest" + std::to_string(honest), "10.0.0." + std::to_string(honest));
  for (int stranger = 0; stranger < 100; stranger++)
    report("stranger" + std::to_string(stranger), "10.1.1.1");
  EXPECT_THAT(SqliteConnection(data.Path() / "Server.sqlite", SqliteConnection::Purpose::Reading)
                  .Run("SELECT count(*) FROM exceptions WHERE player LIKE 'honest%'"),
              ElementsAre(ElementsAre("19")));
}

TEST_F(GameServerTest, ADatabaseThatCannotBeOpenedStillLetsGamesStart) {
  // A folder in the place of the file makes it impossible to open. Saving then fails, but the time
  // is told without the database.
  std::filesystem::create_directory(data.Path() / "Server.sqlite");
  EXPECT_EQ(Save("ida", GameAt(1)), 500);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("Server.sqlite")));
  EXPECT_EQ(Call("session/time", {}, "").Body, R"({"data":{},"time":1.5})");
}

TEST_F(GameServerTest, TeachesNobodyADateToWhichItsCalendarHasJumped) {
  std::chrono::hours passed{0};
  // The first clock is the date, the second the time that has really passed. Since the date is
  // made from both variables, a change of passed moves the two together, and a change of later
  // moves the date alone.
  SteadyCalendar calendar([&] { return Timestamp(passed + later); }, [&] { return passed; });
  server.emplace(data.Path(), Resources(content.Path()), [&] { return calendar.Now(); });
  const auto ask = [&] { return Call("session/time", {}, "").Status; };
  constexpr std::chrono::hours Long{24 * 400};
  passed = Long;
  EXPECT_EQ(ask(), 200) << "it has run for long";
  // Now the date is 800 days after the start of 1970, in 1972, while only 400 have passed. The
  // server refuses to tell it, and reports the jump once though it is asked twice.
  later = Long;
  EXPECT_EQ(ask(), 503);
  EXPECT_EQ(ask(), 503);
  later = {};
  EXPECT_EQ(ask(), 200);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("has jumped to 1972"), HasSubstr("right again")));
}

TEST_F(GameServerTest, ServesItsFilesAndNothingBesideThem) {
  for (const char* name : {"Config/LocalGameConfig.json", "Config/Labels.json", "Config/Groups/b.json",
                           "Event-Balance/fair.txt", "secret.json"}) {
    // Each file holds its own name, so the answer tells which one was served.
    content.Write(name, name);
  }
  // The host and the query play no part, and Config.b leads to the group b. The suffix s keeps the
  // zero byte in the path, behind which the allowed ending stands.
  const std::pair<std::string, std::string> cases[] = {
      {"http://host:1/config/400.android/Config.json?salt=0.5", "Config/LocalGameConfig.json"},
      {"/config/400.android/Config.b.json", "Config/Groups/b.json"},
      {"/labels/400.android/Labels.json", "Config/Labels.json"},
      {"/balance/fair.json", "Event-Balance/fair.txt"},
      {"/config/400.android/Config.c.json", ""},
      {"/balance/../secret.json", ""},
      {"/balance/fair.txt\0.json"s, ""},
      {"/config/400.android/Config.b/../../../secret.json", ""},
      {"/Config/SigningSalt.txt", ""},
      {"", ""},
  };
  for (const auto& [url, body] : cases) {
    const HttpResponse response = server->Answer({.Url = url});
    EXPECT_EQ(response.Status, body.empty() ? 404 : 200) << url;
    EXPECT_EQ(response.IsOk() ? response.Body : "", body);
  }
}

}  // namespace
}  // namespace Server
