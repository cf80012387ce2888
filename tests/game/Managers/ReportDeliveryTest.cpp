/*
 * Checks that entries written to ServiceLog are posted to the address in the live configuration,
 * and that without one they stay out of all requests. Start must write the configuration before
 * Boot, and Sent picks the report bodies out of what the scripted network recorded.
 */
#include "game/Core/ServiceLog.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

class ReportDeliveryTest : public GameTest {
 protected:
  void Start(std::string_view liveConfig) {
    dataFolder.Write("LiveConfig.txt", liveConfig);
    Boot();
  }

  std::vector<std::string> Sent() const {
    std::vector<std::string> bodies;
    for (const Engine::HttpRequest& request : server.Network.Requests) {
      if (request.Url == "https://studio.example/reports") bodies.push_back(request.Body);
    }
    return bodies;
  }
};

TEST_F(ReportDeliveryTest, NothingLeavesTheMachineWithoutAnAddress) {
  Start("debugApi=false");
  ServiceLog::Write(OutsideService::Attribution, "seen");
  RunFor(60);
  for (const Engine::HttpRequest& request : server.Network.Requests)
    EXPECT_EQ(request.Body.find("\"attribution\""), std::string::npos) << request.Url;
}

TEST_F(ReportDeliveryTest, AServerThatFailsIsAskedAgainAndLosesNothing) {
  // The first two posts get no answer but are recorded all the same, so sent[2] is the first that
  // can succeed, and it must repeat the body of sent[0].
  server.Network.Rules = {
      {.UrlPart = "studio", .fault = Engine::ScriptedTransport::Fault::Silent, .Times = 2}};
  Start("reportsUrl=https://studio.example/reports");
  ServiceLog::Write(OutsideService::Attribution, "seen");
  RunFor(120);
  const std::vector<std::string> sent = Sent();
  ASSERT_GE(sent.size(), 3u);
  EXPECT_EQ(sent[0], sent[2]);
  EXPECT_NE(sent[0].find("\"name\":\"seen\""), std::string::npos);
  EXPECT_TRUE(sent[0].ends_with("}\n"));
}

}  // namespace
}  // namespace Tovra
