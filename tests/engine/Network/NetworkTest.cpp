#include "tests/support/NetworkTest.h"

#include "engine/Core/Codecs.h"
#include "engine/Network/ScriptedTransport.h"

namespace Engine {
namespace {

using namespace std::string_literals;
using Fault = ScriptedTransport::Fault;

struct ScriptedNetwork : NetworkTest<ScriptedTransport> {
  ScriptedNetwork() {
    transport.Server = [this](const HttpRequest&) { return reply; };
  }

  HttpResponse reply{.Status = 200, .Body = "hay"};
};

TEST_F(ScriptedNetwork, UnpacksWhatTheReplyNamesAndHoldsItToTheLimit) {
  using enum HttpFailure;
  const std::string full(1000, 'x');
  const std::string gzip = Codecs::ToGzip(full);
  const struct {
    std::string Encoding, Sent;
    HttpFailure Failure;
    std::string Received;
  } cases[] = {
      {"", full, None, full},
      {"", full + "x", TooLarge, ""},
      {"X-GZIP", gzip, None, full},
      {"gzip", Codecs::ToGzip(full + "x"), TooLarge, ""},
      {"gzip", gzip.substr(0, gzip.size() - 1), Damaged, ""},
      {"gzip", "hay", Damaged, ""},
      {"deflate", "\x78\x9c\xcb\x48\xac\x04\x00\x02\x76\x01\x43"s, None, "hay"},
      {"Deflate", "\xcb\x48\xac\x04\x00"s, None, "hay"},
      {"identity", "hay", None, "hay"},
  };
  for (const auto& [encoding, sent, failure, received] : cases) {
    SCOPED_TRACE(encoding + " " + std::to_string(sent.size()));
    reply = {.Status = 200, .Body = sent, .ContentEncoding = encoding};
    const HttpResponse response = Fetch({.MostBytes = full.size()});
    EXPECT_EQ(response.Failure, failure);
    EXPECT_EQ(response.Body, received);
    EXPECT_EQ(response.IsOk(), response.Reason.empty());
  }
  reply.ContentEncoding = "gzip";
  EXPECT_TRUE(Fetch({.Method = HttpMethod::Head}).IsOk()) << "it has no body to unpack";
}

TEST_F(ScriptedNetwork, AnswersOnceByTheDeadlineHoweverLateTheReply) {
  const struct {
    ScriptedTransport::Rule Rule;
    HttpFailure Failure;
    double Seconds;
  } cases[] = {
      {{}, HttpFailure::None, 0},
      {{.Delay = 4.9}, HttpFailure::None, 4.9},
      {{.Delay = 5.1}, HttpFailure::TimedOut, 5},
      {{.fault = Fault::Silent}, HttpFailure::TimedOut, 5},
      {{.UrlPart = "/other", .fault = Fault::Silent}, HttpFailure::None, 0},
      {{.fault = Fault::Refused}, HttpFailure::NoConnection, 0},
  };
  const Lifetime owner;
  for (const auto& row : cases) {
    transport.Rules = {row.Rule};
    const double start = platform.RealTime();
    int answers = 0;
    Network::Fetch(owner, {.Url = "http://farm/hay", .Timeout = 5}, [&](const HttpResponse& response) {
      answers++;
      EXPECT_EQ(response.Failure, row.Failure);
      EXPECT_NEAR(platform.RealTime() - start, row.Seconds, 0.05);
    });
    EXPECT_EQ(answers, 0);
    RunFor(7);
    EXPECT_EQ(answers, 1);
  }
}

TEST_F(ScriptedNetwork, ARequestEndsWithItsOwner) {
  transport.Rules = {{.Delay = 1}};
  {
    const Lifetime owner;
    Network::Fetch(owner, {}, [](const HttpResponse&) { ADD_FAILURE(); });
    RunFrames();
  }
  RunFor(30);
  EXPECT_EQ(transport.Requests.size(), 1u);
}

}  // namespace
}  // namespace Engine
