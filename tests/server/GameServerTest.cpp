#include "engine/Network/SignedEnvelope.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Call.h"
#include "server/LocalServer.h"
#include "tests/support/Matchers.h"
#include "tests/support/NetworkTest.h"

namespace Server {
namespace {

using namespace Engine;
using namespace std::string_literals;
using SignedEnvelope::Fields;
using testing::ElementsAre;
using testing::HasSubstr;

HttpRequest Post(const std::string& path, const Fields& fields, std::string_view salt = "salt") {
  return {HttpMethod::Post, "/api/players/" + path, "application/json", SignedEnvelope::Seal(fields, salt)};
}

struct GameServerTest : NetworkTest<SocketTransport> {
  GameServerTest() {
    content.Write("Config/SigningSalt.txt", "salt\n");
    content.Write("Config/LocalGameConfig.json", "world");
    Start();
  }

  void Start() {
    server.emplace(data.Path(), Resources(content.Path()),
                   [] { return Timestamp(std::chrono::milliseconds(1500)); });
  }
  int Save(const std::string& player, const std::string& state) {
    return server->Answer(Post("data/save", {{"playerId", player}, {"state", state}})).Status;
  }
  std::string SaveOf(const std::string& player) {
    auto reply = Json::Parse<Data>(server->Answer(Post("data/findSave", {{"playerId", player}})).Body);
    return Json::Parse<Data>(reply.FindOrAdd("data").Text).FindOrAdd("saveData").Text;
  }

  TemporaryFolder data;
  TemporaryFolder content;
  std::optional<GameServer> server;
};

TEST_F(GameServerTest, KeepsEachPlayersLastSaveAcrossARestart) {
  const std::string sly = "ida' OR '1'='1";
  const std::string state = R"({"n": "Zoë \"\u0000\"", "c": 1e308})";
  EXPECT_EQ(Save("ida", R"({"c":1})"), 200);
  EXPECT_EQ(Save("ida", state), 200);
  EXPECT_EQ(SaveOf(sly), "");
  EXPECT_EQ(Save(sly, R"({"c":2})"), 200);
  Start();
  EXPECT_EQ(SaveOf("ida"), state);
  EXPECT_EQ(SaveOf(sly), R"({"c":2})");
}

TEST_F(GameServerTest, RefusesBadCallsWithAReasonAndKeepsTheSave) {
  Save("ida", R"({"c":1})");
  const Fields fields{{"playerId", "ida"}, {"state", R"({"c":2})"}};
  HttpRequest altered = Post("data/save", fields);
  altered.Body[altered.Body.rfind('2')] = '3';
  const std::tuple<HttpRequest, int, const char*> cases[] = {
      {Post("data/save", fields, "pepper"), 403, "signature"},
      {altered, 403, "signature"},
      {{HttpMethod::Post, altered.Url, "", "{}"}, 403, "signature"},
      {{HttpMethod::Post, altered.Url, "", "<html>"}, 400, "line 1"},
      {{HttpMethod::Post, altered.Url, "", std::string(GameServer::MostBodyBytes + 1, ' ')}, 413, "too long"},
      {{HttpMethod::Get, altered.Url}, 405, "method"},
      {Post("data/erase", fields), 404, "path"},
      {Post("data/save", {{"playerId", ""}, {"state", R"({"c":2})"}}), 400, "playerId"},
      {Post("data/save", {{"playerId", "ida"}, {"state", R"({"c":)"}}), 400, "line 1"},
      {Post("data/save", {{"playerId", "ida"}, {"state", "{}"}}), 400, "empty"},
  };
  for (const auto& [request, status, reason] : cases) {
    const HttpResponse response = server->Answer(request);
    EXPECT_EQ(response.Status, status) << reason;
    EXPECT_THAT(response.Body, HasSubstr(reason));
  }
  EXPECT_EQ(SaveOf("ida"), R"({"c":1})");
}

TEST_F(GameServerTest, KeepsTheLatestReportsOfUnreadableSavesWhateverBytesTheyHold) {
  for (int number = 1; number <= 22; number++) {
    const Fields report{{"exceptionId", std::to_string(number)}, {"data", "{\xFF\0\x01"s}};
    ASSERT_EQ(server->Answer(Post("data/logException", report)).Status, 200);
  }
  EXPECT_EQ(Database(data.Path() / "Server.sqlite").Run("SELECT id FROM exceptions ORDER BY number"), "3");
}

TEST_F(GameServerTest, ADamagedDatabaseIsSetAsideAndOneThatCannotBeOpenedStillLetsGamesStart) {
  Save("ida", R"({"c":1})");
  const std::string whole = Files::Read(data.Path() / "Server.sqlite");
  int number = 0;
  for (const std::string& damaged :
       {std::string(5000, 'x'), whole.substr(0, 4096) + std::string(whole.size() - 4096, 'x')}) {
    Start();
    data.Write("Server.sqlite", damaged);
    EXPECT_EQ(Save("ida", R"({"c":2})"), 200);
    EXPECT_EQ(SaveOf("ida"), R"({"c":2})");
    EXPECT_EQ(Files::Read(data.Path() / ("Server.sqlite.damaged-" + std::to_string(++number))), damaged);
    EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("set aside")));
  }

  std::filesystem::remove(data.Path() / "Server.sqlite");
  std::filesystem::create_directory(data.Path() / "Server.sqlite");
  Start();
  EXPECT_EQ(Save("ida", R"({"c":3})"), 500);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("database")));
  EXPECT_EQ(server->Answer(Post("session/time", {})).Body, R"({"data":{},"time":1.5})");
}

TEST_F(GameServerTest, ServesItsFilesAndNothingBesideThem) {
  for (const char* name :
       {"Config/Labels.json", "Config/Groups/b.json", "Event-Balance/fair.txt", "secret.json"}) {
    content.Write(name, name);
  }
  const std::pair<std::string, std::string> cases[] = {
      {"http://host:1/config/400.android/Config.json?salt=0.5", "world"},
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

TEST_F(GameServerTest, AnswersThroughRealSocketsInTimeHoweverFastTheGamesClockRuns) {
  const auto date = std::chrono::sys_days(std::chrono::year(2024) / 3 / 5) + std::chrono::seconds(61);
  std::filesystem::last_write_time(content.Path() / "Config/LocalGameConfig.json",
                                   std::chrono::file_clock::from_sys(date));
  const LocalServer local(data.Path(), Resources(content.Path()));
  const auto send = [&](HttpRequest request) {
    request.Url = local.Address() + request.Url;
    return Fetch(request);
  };
  platform.SetFrameLength(3600);

  for (const HttpMethod method : {HttpMethod::Head, HttpMethod::Get}) {
    const HttpResponse response = send({method, "/config/400.android/Config.json?salt=0.1"});
    EXPECT_EQ(response.LastModified, "Tue, 05 Mar 2024 00:01:01 GMT") << response.Reason;
    EXPECT_EQ(response.Body, method == HttpMethod::Get ? "world" : "");
  }
  const std::string state = R"({"n":")" + std::string(2'000'000, 'x') + R"("})";
  EXPECT_TRUE(send(Post("data/save", {{"playerId", "ida"}, {"state", state}})).IsOk());
  EXPECT_TRUE(SaveOf("ida") == state);
  EXPECT_EQ(send(Post("session/time", {}, "pepper")).Status, 403);

  const int port = std::stoi(local.Address().substr(local.Address().rfind(':') + 1));
  EXPECT_THAT([&] { LocalServer(data.Path(), Resources(content.Path()), port); }, FailsWith("cannot listen"));
}

}  // namespace
}  // namespace Server
