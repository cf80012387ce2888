/*
 * Runs a LocalServer on real sockets and checks what a client sees, from ordinary replies to
 * broken, slow and greedy connections. Well-formed requests go through Send, while raw or
 * unfinished ones go through RudeCaller, which writes bytes as given and can leave a request
 * hanging. Operators' commands travel by CommandSocket, which finds the server by its data folder.
 * The tests often end the server themselves with server.reset(), because its shutdown is part of
 * what they check.
 */
#include <sys/resource.h>

#include "bench/samples/RudeCaller.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/LocalServer.h"
#include "tests/support/Matchers.h"
#include "tests/support/NetworkTest.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using namespace Engine;
using Bench::RudeCaller;
using testing::HasSubstr;
using testing::StartsWith;

// The server is declared last, so it is destroyed before the two folders that it works in.
struct HttpServerTest : NetworkTest<SocketTransport> {
  HttpServerTest() {
    // Both files must be there before the server is built on the folder.
    content.Write("Config/SigningSalt.txt", "salt\n");
    content.Write("Config/LocalGameConfig.json", "world");
    server.emplace(data.Path(), Resources(content.Path()));
  }

  // The request is taken by value because its Url, given as a path alone, gets the server's
  // address put before it.
  HttpResponse Send(HttpRequest request) {
    request.Url = server->Address() + request.Url;
    return Fetch(request);
  }
  // Opens a fresh connection for each call, so a request that the server rejects cannot spoil the
  // next one.
  std::string Ask(const std::string& text) const {
    const RudeCaller caller(server->Address());
    caller.Say(text);
    return caller.Hear();
  }

  TemporaryFolder data;
  TemporaryFolder content;
  std::optional<LocalServer> server;
};

TEST_F(HttpServerTest, AnswersThroughRealSocketsInTimeHoweverFastTheGamesClockRuns) {
  // 61 seconds past midnight is 00:01:01, so hours, minutes and seconds each have to be right in
  // the header expected below.
  const auto date = std::chrono::sys_days(std::chrono::year(2024) / 3 / 5) + std::chrono::seconds(61);
  std::filesystem::last_write_time(content.Path() / "Config/LocalGameConfig.json",
                                   std::chrono::file_clock::from_sys(date));
  platform.SetFrameLength(3600);
  // Head has to bring the same date as Get, but no body.
  for (const HttpMethod method : {HttpMethod::Head, HttpMethod::Get}) {
    const HttpResponse response = Send({.Method = method, .Url = "/config/400.android/Config.json?salt=0.1"});
    EXPECT_EQ(response.LastModified, "Tue, 05 Mar 2024 00:01:01 GMT") << response.Reason;
    EXPECT_EQ(response.Body, method == HttpMethod::Get ? "world" : "");
  }
  // Two million letters do not usually fit into one read or write of a socket, so the save and the
  // reply after it both have to survive being moved in pieces.
  const std::string state = R"({"clid":")" + std::string(2'000'000, 'x') + R"("})";
  EXPECT_TRUE(Send(ServerTest::Post("data/save", {{"state", state}})).IsOk());
  EXPECT_THAT(Send(ServerTest::Post("data/findSave", {})).Body, HasSubstr(std::string(2'000'000, 'x')));
  // Only the last argument differs from the calls for the time that succeed in other tests, so the
  // refusal is due to it.
  EXPECT_EQ(Send(ServerTest::Post("session/time", {}, "", "pepper")).Status, 403);

  const int port = std::stoi(server->Address().substr(server->Address().rfind(':') + 1));
  const TemporaryFolder other;
  // The second server has a data folder of its own, so that it fails for the port and not because
  // the folder is in use.
  EXPECT_THAT([&] { LocalServer(other.Path(), Resources(content.Path()), port); },
              FailsWith("cannot listen"));
}

TEST_F(HttpServerTest, WhoeverTakesAllPlacesLosesHisOwnAndNobodyElseIsCutOff) {
  server.reset();
  rlimit usual{};
  getrlimit(RLIMIT_NOFILE, &usual);
  // Only the soft limit falls. The hard one stays as it was, or an ordinary process could not
  // raise the soft one again.
  const rlimit few{300, usual.rlim_max};
  setrlimit(RLIMIT_NOFILE, &few);
  server.emplace(data.Path(), Resources(content.Path()));
  // The callers live in this same process, and their 350 sockets would not fit under 300, so the
  // limit is low only while the server is being built.
  setrlimit(RLIMIT_NOFILE, &usual);

  // That leaves a hundred places.
  const std::string time = ServerTest::Post("session/time", {}, "").Body;
  std::vector<std::unique_ptr<RudeCaller>> honest, strangers;
  for (int number = 0; number < 50; number++) {
    honest.push_back(std::make_unique<RudeCaller>(server->Address()));
    honest.back()->Say("POST /api/players/session/time HTTP/1.1\r\nX-Real-IP: 10.0.0." +
                       std::to_string(number) + "\r\nContent-Length: " + std::to_string(time.size()) +
                       "\r\n\r\n");
  }
  // These name no address and never finish their first line. They are three times as many as there
  // are places.
  for (int number = 0; number < 300; number++) {
    strangers.push_back(std::make_unique<RudeCaller>(server->Address()));
    strangers.back()->Say("POST /api");
  }
  EXPECT_TRUE(Send(ServerTest::Post("session/time", {}, "")).IsOk());
  for (const auto& caller : honest) {
    // The body follows only now, so a reply proves that this connection outlived the rush.
    caller->Say(time);
    EXPECT_THAT(caller->Hear(), StartsWith("HTTP/1.1 200"));
  }
}

TEST_F(HttpServerTest, ListenersHearOfTheirNewsAtOnceAndHoldNobodyUp) {
  // The request is signed by Post but sent by a RudeCaller, since Send would block until the
  // reply, and that comes only with news.
  const auto listen = [&](const std::string& player, const std::string& last = "") {
    const HttpResponse reply = Send(ServerTest::Post("firebase/login", {}, ServerTest::SecretOf(player)));
    const std::string token = ServerTest::DataIn(reply).FindOrAdd("token").Text;
    const std::string body = ServerTest::Post("inbox/listen", {{"token", token}, {"last", last}}, "").Body;
    auto caller = std::make_unique<RudeCaller>(server->Address());
    caller->Say("POST /api/players/inbox/listen HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) +
                "\r\n\r\n" + body);
    return caller;
  };
  const auto tell = [&](const char* whom) {
    CommandSocket::Send(data.Path(), {"message", whom, "--text", "hello", "--reason", "a test"});
  };
  std::vector<std::unique_ptr<RudeCaller>> others;
  for (int number = 0; number < 20; number++) others.push_back(listen("player" + std::to_string(number)));
  const auto ida = listen("ida");
  // With 21 calls left waiting, an ordinary request still has to get its reply.
  EXPECT_TRUE(Send(ServerTest::Post("data/findSave", {})).IsOk());

  const auto start = std::chrono::steady_clock::now();
  tell("ida");
  EXPECT_THAT(ida->Hear(), HasSubstr("alert=hello"));
  tell("all");
  for (const auto& caller : others) EXPECT_THAT(caller->Hear(), HasSubstr("alert=hello"));
  // Jon logs in after the message to all, which is not kept for latecomers, so his call is still
  // waiting when the server ends.
  const auto jon = listen("jon");
  server.reset();
  // A waiting call ends without any reply when the server goes.
  EXPECT_EQ(jon->Hear(), "");
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5)) << "far from their patience";
}

TEST_F(HttpServerTest, OwnsItsDataFolderAndCarriesOutWhatItsOperatorWants) {
  EXPECT_THAT([&] { LocalServer(data.Path(), Resources(content.Path())); }, FailsWith("another server uses"));
  // A player must have called once before an operator can name him; jon, who has not, is refused
  // further down.
  Send(ServerTest::Post("data/findSave", {}));
  const CommandSocket::Words ban{"ban", "ida", "--reason", "sold accounts"};
  // An empty answer means that the command was carried out and had nothing to tell. A refusal is
  // thrown, and nullopt, as at the end of this test, means that no server was there to hear it.
  EXPECT_EQ(CommandSocket::Send(data.Path(), ban), "");
  EXPECT_EQ(Send(ServerTest::Post("data/findSave", {})).Status, 403);
  EXPECT_THAT(CommandSocket::Send(data.Path(), {"deeds"}),
              testing::Optional(HasSubstr("ban ida: sold accounts")));
  EXPECT_THAT(
      [&] {
        CommandSocket::Send(data.Path(), {"ban", "jon", "--reason", "?"});
      },
      FailsWith("no player jon"));
  EXPECT_THAT([&] { CommandSocket::Send(data.Path(), {"forgive"}); }, FailsWith("no command forgive"));
  server.reset();
  EXPECT_EQ(CommandSocket::Send(data.Path(), {"deeds"}), std::nullopt);
  // The folder has to be free again as soon as its server is gone.
  EXPECT_NO_THROW(LocalServer(data.Path(), Resources(content.Path())));
}

TEST_F(HttpServerTest, ServesPlayersWhereTheDiskHoldsNoSocketForItsOperator) {
  // A folder with a file in it takes the socket's name, and it cannot be removed as simply as a
  // stale socket could.
  const Engine::TemporaryFolder disk;
  // Nothing can take its place.
  disk.Write("Commands.socket/kept", "");
  server.emplace(disk.Path(), Resources(content.Path()));
  EXPECT_TRUE(Send(ServerTest::Post("data/findSave", {})).IsOk());
  server.reset();
  EXPECT_THAT(TakeLog(), testing::ElementsAre(HasSubstr("cannot take commands")));
}

TEST_F(HttpServerTest, TakesRequestsApartOrSaysWhatIsWrongWithThem) {
  const std::string get = "GET /config/4/Config.json HTTP/1.1\r\n";
  const std::string post = "POST /api/players/session/time HTTP/1.1\r\n";
  std::string ranges = "Range: bytes=0-0";
  // This makes 16 + 2700 * 3 = 8116 characters, fewer than the long header that is refused below.
  // The reply has to be the plain 200, not 2701 parts.
  for (int number = 0; number < 2700; number++) ranges += ",0-";
  // Each pair is a request as raw bytes and the start of its reply. A broken escape is refused in
  // the path but passed over in the query. The save of 8000000 bytes sends none of them, so its
  // 401 must come from the head alone.
  const std::pair<std::string, const char*> cases[] = {
      {get + "\r\n", "HTTP/1.1 200"},
      {"GET /config/4%2E0/Config%2ejson?a=%zz HTTP/1.1\r\n\r\n", "HTTP/1.1 200"},
      {"GET /config/4%2 HTTP/1.1\r\n\r\n", "HTTP/1.1 400"},
      {get + ranges + "\r\n\r\n", "HTTP/1.1 200"},
      {get + "A: " + std::string(20'000, 'a') + "\r\n\r\n", "HTTP/1.1 431"},
      {get + std::string(40'000, 'a'), "HTTP/1.1 431"},
      {get + "Content-Length : 3\r\n\r\n", "HTTP/1.1 400"},
      {post + "Content-Length: 2\r\ncontent-length: 3\r\n\r\n{}", "HTTP/1.1 400"},
      {post + "Content-Length: -1\r\n\r\n", "HTTP/1.1 400"},
      {post + "Content-Length: 99999999\r\n\r\n" + std::string(300'000, ' '), "HTTP/1.1 413"},
      {post + "Transfer-Encoding: chunked\r\n\r\n2\r\n{}\r\n0\r\n\r\n", "HTTP/1.1 411"},
      {post + "Expect: 100-continue\r\nContent-Length: 2\r\n\r\n{}",
       "HTTP/1.1 100 Continue\r\n\r\nHTTP/1.1 403"},
      {"POST /api/players/data/save HTTP/1.1\r\nContent-Length: 8000000\r\n\r\n", "HTTP/1.1 401"},
      {"DELETE / HTTP/1.1\r\n\r\n", "HTTP/1.1 405"},
      {"\x16\x03\x01 hello", "HTTP/1.1 400"},
  };
  // Some requests run to 300'000 characters, so a failure shows only the first 80.
  for (const auto& [request, start] : cases)
    EXPECT_THAT(Ask(request), StartsWith(start)) << request.substr(0, 80);
}

TEST_F(HttpServerTest, WhoeverIsSlowHoldsUpNeitherTheOthersNorTheEnd) {
  std::vector<std::unique_ptr<RudeCaller>> slow;
  for (int number = 0; number < 100; number++) {
    slow.push_back(std::make_unique<RudeCaller>(server->Address()));
    // Odd callers stop within the first line, even ones after one of the 99 bytes they announced,
    // so both stages of reading are held up.
    slow.back()->Say(number % 2 ? "GET /conf"
                                : "POST /api/players/data/save HTTP/1.1\r\nContent-Length: 99\r\n\r\n{");
  }
  EXPECT_TRUE(Send(ServerTest::Post("session/time", {}, "")).IsOk());
  const auto start = std::chrono::steady_clock::now();
  // The callers are still connected here, so the server has to drop them instead of waiting for
  // the rest of their requests.
  server.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
}

}  // namespace
}  // namespace Server
