/*
 * Tests how players are divided into test groups: drawn by odds, set by a row for one player, kept
 * across documents and forgotten after a test's end. Each test serves a made-up configuration,
 * waits for its download and reads the groups from the account. Group B is the one that counts as
 * assigned, while A is remembered so that the player is not drawn again.
 */
#include "engine/Core/Digests.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"
#include "tests/support/DownloadTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr std::int64_t Day = 24 * 3600;

struct TestGroupManagerTest : DownloadTest {
  static SavedAccount& Account() { return *BaseNonComponent::gameState()->Account; }
  static std::vector<std::string> Groups() { return TestGroupManager::GroupAssignmentsUserProperty(); }
  // Live since nine days ago, and for that many more.
  static std::string Test(const std::string& id, const std::string& odds, const std::string& more = "",
                          std::int64_t days = 1, const std::string& minimumVersion = "4.0") {
    // All times are relative to the present: 0 days ends the test now, and -1 ended it a day ago.
    // The extra text goes in just before the closing brace, so it has to begin with a comma.
    const std::int64_t now = TimeManager::Time();
    return Strings::Format(
        R"({"k": "{0}", "o": {1}, "sts": {2}, "ets": {3}, "mr": "{4}"{5}})",
        {id, odds, std::to_string(now - 9 * Day), std::to_string(now + days * Day), minimumVersion, more});
  }

  void Download(const std::string& tests, const std::string& fixed = "") {
    // Static, so that worlds keep different names across all tests of a run, not just within one.
    static int number = 0;
    std::string world = WorldNamed("tests" + std::to_string(++number));
    constexpr std::string_view Settings = R"("Settings":{)";
    // The lists go in right behind the opening brace of the settings. The world must contain that
    // exact text and have a further setting after it, because the inserted part ends in a comma.
    world.insert(world.find(Settings) + Settings.size(),
                 R"("testGroups":[)" + tests + R"(],"testGroupAssignments":[)" + fixed + "],");
    Serve("/Config.json", world, std::to_string(number));
    GameConfigLoadManager::Instance()->DownloadConfig();
    RunUntil([] { return !GameConfigLoadManager::IsDownloadingConfig(); });
  }
};

TEST_F(TestGroupManagerTest, DrawsOnceAndKeepsTheGroupUntilTheTestIsLongOver) {
  Boot();
  ASSERT_TRUE(TestGroupManager::HasCheckedForAssignments());
  // With odds of 100 the player lands in B, and with 0.5 in A. Three are special: none has no odds
  // and is not recorded, soon has an end that lies before its start and is left out, and later
  // asks for version 9.0 and gives A despite its odds.
  Download(Test("all", "100") + "," + Test("none", "0") + "," + Test("few", "0.5") + "," +
           Test("soon", "100", "", -10) + "," + Test("later", "100", "", 1, "9.0"));
  EXPECT_THAT(Groups(), ElementsAre("all || B", "few || A", "later || A"));
  EXPECT_THAT(TestGroupManager::GetAllAssignedTestGroups(), ElementsAre("all"));

  // The odds are swapped, yet both groups stay. The test called later is no longer in the document
  // and is dropped.
  Download(Test("all", "0.5") + "," + Test("few", "100"));
  EXPECT_THAT(Groups(), ElementsAre("all || B", "few || A")) << "nobody is drawn again";
  Download(Test("all", "0.5", R"(, "v": 1)") + "," + Test("few", "100", R"(, "v": 1)"));
  EXPECT_THAT(Groups(), ElementsAre("all || B", "few || B")) << "a new version draws group A anew";

  // One ends at this moment and is kept, the other ended a day ago and is forgotten.
  Download(Test("all", "0.5", R"(, "v": 1)", 0) + "," + Test("few", "0", R"(, "v": 1)", -1));
  EXPECT_THAT(Groups(), ElementsAre("all || B")) << "one has ended a day ago";
}

TEST_F(TestGroupManagerTest, TheDocumentThatShipsWithTheGameForgetsNoGroup) {
  Boot();
  Account().TestGroupDatas.push_back(Engine::MakePtr<TestGroupData>());
  // No document knows this test, so a cleanup would remove it. Coming back to the game leaves it
  // alone, and a downloaded document without tests removes it.
  Account().TestGroupDatas.back()->TestId = "earlier";
  Account().TestGroupDatas.back()->IsAssigned = true;
  PauseAndResume();
  EXPECT_THAT(Groups(), ElementsAre("earlier || B"));
  Download("");
  EXPECT_THAT(Groups(), IsEmpty());
}

TEST_F(TestGroupManagerTest, ARowForThePlayerCountsMoreThanTheDraw) {
  Boot();
  // Rows name a player by the SHA-1 of his ID, so the test has to build the same digest.
  const std::string player = Engine::Digests::Sha1(Account().PlayerID());
  const auto row = [&](const char* id, const std::string& who, const char* answer) {
    return Strings::Format(R"({"k": "{0}", "hp": "{1}", "a": "{2}"})", {id, who, answer});
  };
  const std::string tests = Test("a", "100") + "," + Test("b", "0");
  // The rows go against the odds on purpose: 100 with an n gives A, and 0 with a y gives B. The
  // row for someone else stands before the player's own and must be passed over.
  Download(tests, row("a", player, "n") + "," + row("b", "someone", "n") + "," + row("b", player, "y"));
  EXPECT_THAT(Groups(), ElementsAre("a || A", "b || B"));
  Download(tests);
  EXPECT_THAT(Groups(), ElementsAre("a || A", "b || B")) << "they stay as the rows have left them";
}

TEST_F(TestGroupManagerTest, ATestForNewPlayersTakesNobodyElse) {
  Boot();
  BaseNonComponent::gameState()->IsNewInstall = false;
  const std::string version = Account().InstallVersion;
  // A minute short of six hours is new enough and seven hours is not. In the last case the install
  // is a minute old, but its version is below the 4.0 that the test asks for.
  const std::tuple<std::int64_t, std::string, bool> cases[] = {
      {6 * 3600 - 60, version, true}, {7 * 3600, version, false}, {60, "3.9.0", false}};
  for (const auto& [age, installed, isTaken] : cases) {
    // A group once drawn is kept, so without this the first case would decide the others.
    Account().TestGroupDatas.clear();
    Account().InstallTimestamp = TimeManager::Time() - age;
    Account().InstallVersion = installed;
    Download(Test("new", "100", R"(, "np": 1)"));
    EXPECT_EQ(TestGroupManager::IsInGroup("new"), isTaken) << age << " " << installed;
  }
}

}  // namespace
}  // namespace Tovra
