/*
 * Checks which events and tournaments a Schedule finds by key, and with which dates and goals. The
 * first test takes the built-in configuration and holds the schedule against the game's own
 * Calendar. The others write small configurations to a temporary folder, where an event's "l"
 * names the balance file its goals come from. They cover events that stand in a group's file
 * alone, and a configuration file that is completed after a first lookup failed.
 */
#include "engine/Records/Json.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Index/Calendar.h"
#include "server/Tournaments/Schedule.h"
#include "tests/support/CapturedLog.h"

namespace Server {
namespace {

using Dates = Schedule::Dates;

TEST(ScheduleTest, HasTheDatesThatTheGameHas) {
  const Engine::Resources content = Engine::Resources::BuiltIn();
  Schedule schedule(content, Dates::AsConfigured);
  const auto document = Tovra::GameConfigData::Parse(content.Read("Config/LocalGameConfig.json"));
  const auto expectSame = [&](const auto& rows, const auto& durationOf) {
    const Tovra::Calendar calendar(rows);
    ASSERT_FALSE(rows.empty());
    for (const auto& row : rows) {
      // Each key is tried bare and with endings both sides must judge alike, among them a leading
      // zero, a huge round and one that is no number.
      for (const char* round : {"", "-1", "-7", "-07", "-0", "-1000000", "-x"}) {
        const auto& expected = calendar.Find(row->Key + round);
        const auto found = schedule.Find(row->Key + round);
        // A failed ASSERT leaves just this call of the lambda, so the tournaments are still
        // compared after a failure among the events.
        ASSERT_EQ(found.has_value(), bool(expected)) << row->Key << round;
        // Dates are not compared where nothing was found or where the event is timed for each
        // player separately.
        if (!found || found->IsOfEachPlayer) continue;
        EXPECT_EQ(found->Start, expected->ConfiguredStart()) << row->Key << round;
        EXPECT_EQ(found->Duration, durationOf(*expected)) << row->Key << round;
      }
    }
  };
  expectSame(document->Settings.Events, [](const auto& event) { return event.DurationSeconds(); });
  expectSame(document->Settings.Tournaments,
             [](const auto& tournament) { return tournament.EndTimestamp - tournament.StartTimestamp; });
}

TEST(ScheduleTest, KnowsWhatOnlyAGroupOfPlayersHas) {
  const Engine::TemporaryFolder folder;
  // eventA has 2 days here and 9 in the group's file; the lookup below expects 2, so this file
  // takes precedence.
  folder.Write("Config/LocalGameConfig.json",
               R"({"Settings":{"events":[{"k":"eventA","l":"A","bka":"B","dd":2,"lrg":"event"}]}})");
  folder.Write("Config/Groups/some.json",
               R"({"Settings":{"events":[{"k":"eventA","l":"A","dd":9,"lrg":"event"},
                                         {"k":"eventB","l":"B","dd":3,"lrg":"event"},
                                         {"k":"eventC","l":"C","dd":3,"lrg":"event"},
                                         {"k":"eventD","l":"A","dd":3}]}})");
  folder.Write("Event-Balance/A.json", R"({"eventRewards":[{"gt":1},{"gt":10}]})");
  folder.Write("Event-Balance/B.txt", R"({"eventRewards":[{"gt":7}]})");
  const Engine::Resources content(folder.Path());
  Schedule schedule(content, Dates::AsConfigured);
  EXPECT_EQ(schedule.Find("eventA").value().Duration, 2 * SecondsADay);
  EXPECT_THAT(schedule.Find("eventA").value().Goals, testing::ElementsAre(1, 10));
  EXPECT_THAT(schedule.Find("eventA__B").value().Goals, testing::ElementsAre(7)) << "for a test group";
  EXPECT_TRUE(schedule.Find("eventB"));
  // eventA__C names a balance other than its "bka", eventB__B belongs to an event without "bka",
  // eventC has no balance file, and eventD lacks "lrg" although A.json exists.
  for (const char* unknown : {"", "-", "eventA__", "eventA__C", "eventB__B", "eventC", "eventD", "eventE"})
    EXPECT_FALSE(schedule.Find(unknown)) << unknown;
}

TEST(ScheduleTest, ReadsAFileAgainThatWasHalfWritten) {
  const CapturedLog log{Engine::Log::Level::Warning};
  const Engine::TemporaryFolder folder;
  const std::string whole = R"({"Settings":{"events":[{"k":"eventA","l":"A","dd":2,"lrg":"event"}]}})";
  folder.Write("Event-Balance/A.json", R"({"eventRewards":[{"gt":1}]})");
  const auto file = folder.Write("Config/LocalGameConfig.json", whole.substr(0, whole.size() / 2));
  const auto second = std::filesystem::last_write_time(file);
  const Engine::Resources content(folder.Path());
  // Zero seconds, because the two lookups follow each other without a wait and the second must
  // already see the completed file.
  Schedule schedule(content, Dates::AsConfigured, std::chrono::seconds(0));
  EXPECT_FALSE(schedule.Find("eventA"));
  EXPECT_THAT(log.Lines, testing::SizeIs(1));
  folder.Write("Config/LocalGameConfig.json", whole);
  // With the old modification time restored, a newer time cannot be what reveals the change.
  std::filesystem::last_write_time(file, second);
  EXPECT_TRUE(schedule.Find("eventA"));
}

}  // namespace
}  // namespace Server
