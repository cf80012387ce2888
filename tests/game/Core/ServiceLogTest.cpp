/*
 * Checks the log of what is sent to outside services: one JSON object a line, long texts cut, user
 * folders removed, and entries held back until the player has answered. The fixture sets up a log
 * on a temporary file, with a clock fixed at 7 seconds and an answer that the tests change
 * directly. The static Write calls end up in that log, and Written waits for it before reading the
 * file.
 */
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Core/ServiceLog.h"
#include "tests/support/Matchers.h"

namespace Tovra {
namespace {

using std::chrono_literals::operator""s;

struct ServiceLogTest : testing::Test {
  std::string Written() {
    log.WaitUntilWritten();
    // While entries are held back there may be no file yet, which counts as empty text.
    return exists(path) ? Engine::Files::Read(path) : "";
  }

  // The order of the members matters: the log is built last from the path and destroyed first,
  // while the folder and the answer it refers to still exist.
  Engine::TemporaryFolder folder;
  std::filesystem::path path = folder.Path() / "log";
  std::optional<bool> consent = true;
  ServiceLog log{path, [this] { return consent; }, [] { return Engine::Timestamp(7s); }};
};

TEST_F(ServiceLogTest, WritesAnObjectALine) {
  const std::vector<std::string> list{"app", "web"};
  ServiceLog::Write(OutsideService::Attribution, "a \"b\"\n",
                    {{"nothing", {}},
                     {"flag", true},
                     {"count", 3},
                     {"share", 0.5},
                     {"text", std::string("x")},
                     {"list", list}});
  ServiceLog::WriteJson(OutsideService::Segmentation, "query", "{}");
  EXPECT_EQ(Written(),
            R"({"time":7,"service":"attribution","name":"a \"b\"\n","parameters":)"
            R"({"nothing":null,"flag":true,"count":3,"share":0.5,"text":"x","list":["app","web"]}})"
            "\n"
            R"({"time":7,"service":"segmentation","name":"query","parameters":{}})"
            "\n");
}

TEST_F(ServiceLogTest, NoTextIsLongEnoughForASavedGame) {
  std::string text = "x";
  // The letter takes two bytes in UTF-8, so the text has 20,001. The leading x shifts the letters
  // to odd offsets, so a cut at an even length would split one.
  for (int letter = 0; letter < 10'000; letter++) text += "\u00e4";
  ServiceLog::Write(OutsideService::CrashReports, "error", {{"text", text}});
  const std::string line = Written();
  EXPECT_LT(line.size(), 1200u);
  EXPECT_NE(line.find("\u00e4\"}}"), std::string::npos) << "no letter is torn apart";
}

TEST_F(ServiceLogTest, LeavesOutWhoseFolderIsMeant) {
  ServiceLog::Write(OutsideService::CrashReports, "error",
                    {{"text", "cannot copy /home/ann miller/a.json to /home/bob"}});
  // The name goes up to the next slash, blank included, or up to the end of the text.
  EXPECT_NE(Written().find(R"("cannot copy /home//a.json to /home/"}})"), std::string::npos);
}

TEST_F(ServiceLogTest, HoldsBackWhatThePlayerHasNotAnsweredYet) {
  for (const bool answer : {false, true}) {
    consent.reset();
    ServiceLog::Write(OutsideService::Attribution, "early");
    // In the second round this also shows that the refused entries of the first never reached the
    // file.
    EXPECT_EQ(Written(), "") << answer;
    consent = answer;
    ServiceLog::Write(OutsideService::Attribution, "late");
  }
  const std::string text = Written();
  EXPECT_EQ(std::ranges::count(text, '\n'), 2) << "one from each side of the yes, and none of the no";
  EXPECT_LT(text.find("early"), text.find("late"));
}

TEST_F(ServiceLogTest, ALaterYesDoesNotBringBackWhatWasRefused) {
  consent.reset();
  ServiceLog::Write(OutsideService::Attribution, "early");
  consent = false;
  // This is the one call to the log while the answer is no, and the early entry must not survive
  // it.
  EXPECT_FALSE(ServiceLog::IsWanted());
  consent = true;
  ServiceLog::Write(OutsideService::Attribution, "late");
  EXPECT_EQ(Written().find("early"), std::string::npos);
}

}  // namespace
}  // namespace Tovra
