/*
 * Sends ApiRequest objects from a booted game over a scripted network and checks both what goes
 * out and what comes back. A test calls Start first, then scripts the server with a fixed reply or
 * with rules, and then sends. The answer arrives while the game runs, so Call runs it until the
 * callback has filled the fixture's response, which the next Send empties.
 */
#include "engine/Core/Digests.h"
#include "engine/Records/Json.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Fault = Engine::ScriptedTransport::Fault;
using testing::HasSubstr;

struct ApiRequestTest : GameTest {
  // The settings must be on disk before Boot. What the boot itself sent is then dropped, so that
  // index 0 in Requests is the first request after it.
  void Start(std::string_view liveConfig = "") {
    dataFolder.Write("LiveConfig.txt", liveConfig);
    Boot();
    server.Network.Requests.clear();
  }
  // Emptying response first lets the callback notice a second answer to the same call, and keeps
  // Call from taking the last answer for the new one.
  void Send(ApiRequest& request) {
    response.reset();
    request.SetCallback([this](const ApiResponse& given) {
      EXPECT_FALSE(response) << "answered twice";
      response = given;
    });
    request.Send();
  }
  // The reference leads into the fixture's response, so the next call changes what it shows.
  const ApiResponse& Call(ApiRequest request = ApiRequest("players/session/time")) {
    Send(request);
    RunUntil([&] { return response.has_value(); });
    return *response;
  }
  void ReplyWith(std::string body, int status = 200) {
    server.Network.Server = [=](const auto&) { return Engine::HttpResponse{.Status = status, .Body = body}; };
  }

  std::optional<ApiResponse> response;
};

TEST_F(ApiRequestTest, SignsItsFieldsInTheirOrderAsTheSettingsSay) {
  Start("apiUrl=https://farm.invalid/v1/\nsigningSalt=pepper\nplatform=Tablet");
  GameStateManager::State()->Account->TrackedTs = 1'700'000'000;
  Engine::Preferences::Current().SetString("PlayerId", "ida");
  ApiRequest request("/players/coupon/claim");
  // A field keeps the place where it was first added: z stays ahead of a although its value
  // becomes "again", and the removed field leaves no gap. The test's own platform gives way to
  // Tablet from the settings, still in second place, and the fields that the request adds itself
  // follow at the end.
  for (const char* name : {"z", "platform", "gone", "a"}) request.AddField(name, "mine");
  request.AddField("z", "again");
  request.RemoveField("gone");
  Call(request);

  // The game signs in by itself meanwhile.
  const auto& requests = server.Network.Requests;
  const Engine::HttpRequest sent =
      *std::ranges::find_if(requests, [](const auto& each) { return each.Url.ends_with("/coupon/claim"); });
  const std::string data =
      R"({"z":"again","platform":"Tablet","a":"mine","playerId":"ida","clientTs":"1700000000","appVersion":")" +
      std::string(BuildInfoManager::VersionString()) + R"("})";
  EXPECT_EQ(sent.Url, "https://farm.invalid/v1/players/coupon/claim");
  EXPECT_EQ(sent.ContentType, "application/json");
  // The signature covers the salt followed by the exact text of the data. That text travels as a
  // JSON string, because written anew it could differ in order or spacing and no longer match.
  EXPECT_EQ(sent.Body, R"({"signature":")" + Engine::Digests::Sha256("pepper" + data) + R"(","data":)" +
                           Engine::Json::Write(data) + "}");
}

TEST_F(ApiRequestTest, FindsTheSaveThatItSentToTheGamesOwnServerAndNobodyElses) {
  Start();
  const auto call = [&](const char* path, const std::string& player) {
    ApiRequest request(path);
    if (!player.empty()) request.AddField("playerId", player);
    request.AddField("state", R"({"clid":"1"})");
    return Call(request).Error();
  };
  EXPECT_EQ(call("players/data/save", ""), ApiError::None);
  EXPECT_EQ(call("players/data/findSave", ""), ApiError::None);
  EXPECT_EQ(response->Get("saveData").Text, R"({"clid":"1"})");
  EXPECT_EQ(call("players/data/findSave", "jon"), ApiError::WwwError);
  EXPECT_THAT(server.Network.Requests.at(0).Body, HasSubstr("Android"));
}

TEST_F(ApiRequestTest, ReadsEveryFormOfReply) {
  using enum ApiError;
  Start();
  // A nested value is given as its JSON text, and the data may be an object or a string that holds
  // one. A time in quotes counts, and one that is no number becomes 0. Plain text is a success
  // with InvalidResponse as its error, so Success and Error are checked apart.
  const struct {
    std::string Reply;
    bool Success;
    ApiError Error;
    std::string A;
    double Time;
  } cases[] = {
      {R"({"data":{"a":[1]},"time":5.5,"country":"PT"})", true, None, "[1]", 5.5},
      {R"({"data":"{\"a\":\"b\"}","time":"7","country":null})", true, None, "b", 7},
      {R"({"data":{},"time":"noon"})", true, None, "", 0},
      {R"({"data":"thanks"})", true, InvalidResponse, "", 0},
      {R"({"data":null,"time":3})", false, InvalidResponse, "", 3},
      {"{}", false, InvalidResponse, "", 0},
      {R"([{"data":{}}])", false, InvalidResponse, "", 0},
      {"", false, InvalidResponse, "", 0},
  };
  // LastServerCountry is static and outlives a response. The first row sets it to PT and the later
  // ones name no country, so that row has to stay first.
  for (const auto& [reply, success, error, a, time] : cases) {
    SCOPED_TRACE(reply);
    ReplyWith(reply);
    EXPECT_EQ(Call().Success(), success);
    EXPECT_EQ(response->Error(), error);
    EXPECT_EQ(response->Get("a").Text, a);
    EXPECT_EQ(response->ResponseServerTime(), time);
    EXPECT_EQ(ApiResponse::LastServerCountry, "PT");
  }
  // The body is well formed, so the error comes from the status alone.
  ReplyWith(R"({"data":{}})", 503);
  EXPECT_EQ(Call().Error(), WwwError);
}

TEST_F(ApiRequestTest, EveryFaultOfTheNetworkEndsInAnErrorWithItsReason) {
  using enum ApiError;
  Start();
  const std::tuple<Fault, ApiError, const char*> cases[] = {
      {Fault::Refused, WwwError, "refused"},
      {Fault::Silent, Timeout, "no reply within 30"},
      {Fault::WronglyCompressed, WwwError, "gzip"},
      {Fault::Huge, WwwError, "longer than"},
      {Fault::CaptivePortal, InvalidResponse, ""},
      {Fault::CutShort, InvalidResponse, "Invalid json"},
      {Fault::Doubled, InvalidResponse, "Invalid json"},
  };
  for (const auto& [fault, error, reason] : cases) {
    // The rule is spent on the first call, and the second call of the round shows that the fault
    // leaves nothing behind.
    server.Network.Rules = {{.fault = fault, .Times = 1}};
    EXPECT_FALSE(Call().Success()) << reason;
    EXPECT_EQ(response->Error(), error) << reason;
    EXPECT_THAT(response->Reason() + testing::PrintToString(TakeLog()), HasSubstr(reason));
    EXPECT_NEAR(response->RequestTime(), error == Timeout ? 30 : 0, 0.25);
    EXPECT_TRUE(Call().Success());
  }
}

TEST_F(ApiRequestTest, ACancelledCallIsAnsweredOnceAndOneCutOffByARestartNever) {
  Start();
  server.Network.Rules = {{.Delay = 2}};
  ApiRequest request("players/session/time");
  Send(request);
  RunFor(1);
  EXPECT_FALSE(request.IsDone());
  request.Cancel();
  // This runs past the delay of 2 seconds, so a late reply would trip the callback's check for a
  // second answer.
  RunFor(3);
  EXPECT_TRUE(request.IsDone());
  EXPECT_EQ(response.value().Error(), ApiError::WwwError);
  EXPECT_EQ(response->Reason(), "aborted");

  // The cancelled object is sent again. The restart falls in the middle of the delay, and the
  // check comes 2 seconds after the reply was due.
  Send(request);
  RunFor(1);
  PreloaderScene::Restart();
  RunFor(3);
  EXPECT_FALSE(response);
}

TEST_F(ApiRequestTest, TheLogNeverHoldsWhatWasSentOrAnswered) {
  Start("debugApi=true");
  CapturedLog everything;
  // The replies include JSON that is cut short and text that is no JSON, since a message about a
  // failed parse could quote what it read.
  for (const char* reply :
       {R"({"data":{"token":"hush"}})", R"({"data":"hush"})", R"({"data":{"token":"hush)", "hush"}) {
    ReplyWith(reply);
    ApiRequest request("players/token");
    request.AddField("token", "hush");
    const std::string text = Call(request).ToString();
    const std::string logged = testing::PrintToString(std::exchange(everything.Lines, {}));
    EXPECT_THAT(text + logged, testing::Not(HasSubstr("hush")));
    // Where the development log is built in, the path must appear, which proves that the search
    // above had something to search.
    EXPECT_EQ(logged.find("players/token") != std::string::npos, Quelmar::Dev::HasDevelopmentLog);
  }
}

}  // namespace
}  // namespace Tovra
