/*
 * Captures the log to check the exact lines that messages produce, with and without metadata and
 * by kind of build.
 */
#include <gmock/gmock.h>

#include "game/Quelmar/Util/DevLog.h"
#include "tests/support/CapturedLog.h"

namespace Quelmar {
namespace {

using testing::ElementsAre;

TEST(Dev, ARichMessageNamesItsTimeFileAndCaller) {
  const CapturedLog log;
  Dev::LogError("bare");
  Dev::LogError("rich", true);
  Dev::LogCrashReportException("bad");
  // The pattern must match the whole line. It names this file and the calling function, so moving
  // the calls into a helper would change it.
  EXPECT_THAT(
      log.Lines,
      ElementsAre("bare", testing::MatchesRegex(R"(\[[-0-9]{10} [:.0-9]{12}\]\[DevLogTest::TestBody\] rich)"),
                  "bad", "Non-fatal exception in DevLogTest::TestBody: bad"));
  EXPECT_THAT(Dev::AddMetadata("text", "", ""), testing::EndsWith("][::] text"));
}

TEST(Dev, DevelopmentAndBotMessagesAppearOnlyInTheirBuilds) {
  const CapturedLog log;
  // An inserted {1} is not expanded again, doubled braces become single ones around 0.5, and what
  // has no argument or no end stays as written.
  Dev::LogFormat("{1} {0} {{2}} {3} {4} {x} {0", "{1}", 7, 0.5, true);
  Dev::BotTestLog("boot", false);

  std::vector<std::string> expected;
  if (Dev::HasDevelopmentLog) expected.emplace_back("7 {1} {0.5} True {4} {x} {0");
  if (Dev::HasBotLog) expected.emplace_back("[BOT_LOG:False] boot");
  EXPECT_EQ(log.Lines, expected);
}

}  // namespace
}  // namespace Quelmar
