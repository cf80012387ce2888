/*
 * Checks which event is open, which comes next and what becomes of an event a player has joined,
 * with the clock set by hand. A repeating event is written once in the document, and its later
 * rounds are worked out from the date and get a number behind the key. The states of joined events
 * refer to these keys, so a round must still be found long after its time. The last test walks
 * through the calendar of the build itself.
 */
#include <set>

#include "game/Managers/Events/EventManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/StarterEvent.h"
#include "game/State/Root/SavedChallenges.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

constexpr std::int64_t Day = 86400;
constexpr std::int64_t NewYear2027 = 1'798'761'600;

// The weekly event starts on day 10 (864000 seconds) and round n on day 10 + 7n, so round 1 lasts
// from day 17 to day 20. The first round has the bare key. An event counts as coming from 4 days
// (345600 seconds) before its start.
class EventCalendarTest : public EconomyTest {
 protected:
  // From day 10 on, three of every seven days.
  static constexpr std::string_view Weekly =
      R"("defaults": {"eventComingSoonLimit": 345600}, "events": [{"k": "eventOnce", "sts": 86400, "dd": 1},
         {"k": "eventWeekly", "sts": 864000, "dd": 3, "rep": 7}],
         "tournaments": [{"k": "race", "sts": 864000, "ets": 950400, "rep": 2}])";

  static std::string KeyOf(const auto& event) { return event ? event->Key : ""; }
};

TEST_F(EventCalendarTest, ARecurringEventHasARoundOfItsOwnEachTime) {
  Configure(Weekly);
  // On day 14 the round of day 17 is 3 days off and is named as the next. On day 11 it is 6 days
  // off, beyond the limit of 4, so there is no next one. Day 710 is 10 + 7 * 100 and falls into
  // round 100.
  const struct {
    std::int64_t Day;
    const char *Open, *Next;
  } cases[] = {{1, "eventOnce", ""},      {8, "", "eventWeekly"},      {11, "eventWeekly", ""},
               {14, "", "eventWeekly-1"}, {19, "eventWeekly-1", ""},   {710, "eventWeekly-100", ""},
               {12, "eventWeekly", ""},   {724, "eventWeekly-102", ""}};
  state->Challenges->HasCompletedStarterEvent = true;
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Day);
    SetNow(expected.Day * Day);
    EXPECT_EQ(KeyOf(EventManager::FirstOpenEvent()), expected.Open);
    EXPECT_EQ(KeyOf(EventManager::NextAvailableEvent()), expected.Next);
    // The number of events must not grow with the date, although by day 724 more than a hundred
    // rounds have passed.
    EXPECT_LE(EventLookups::Events().size(), 9u);
  }
  // The race lasts one day and repeats every second day, so race-3 starts on day 10 + 3 * 2 = 16
  // and ends on day 17.
  EXPECT_EQ(EventLookups::FindTournament("race-3")->EndTimestamp, 17 * Day);
  // A round has exactly one spelling. The first has no number, so "-0" is nobody's, and leading
  // zeros, other characters, a second number, a number out of range and a number on an event that
  // does not repeat find nothing.
  for (const char* stranger : {"eventWeekly-0", "eventWeekly-01", "eventWeekly-", "eventWeekly-x",
                               "eventOnce-1", "eventWeekly-1-1", "eventWeekly-99999999999"})
    EXPECT_FALSE(EventManager::FindEventSetting(stranger)) << stranger;
}

TEST_F(EventCalendarTest, ARoundOutlastsMonthsAndANewDocument) {
  Configure(Weekly);
  SetNow(18 * Day);
  JoinEvent("eventWeekly-1");
  const auto& before = EventManager::LiveOrActiveEventSetting();
  // Kept as a number, since the document that the setting belongs to is replaced by the next
  // Configure.
  const std::int64_t end = before->EndTimestamp();

  Configure(Weekly);
  EXPECT_EQ(EventManager::LivePlayerEvent()->Key, "eventWeekly-1");
  // Round 1 ended on day 20. More than a year later its setting must still be found with the same
  // end, or the rewards could not be claimed.
  SetNow(400 * Day);
  EXPECT_EQ(EventManager::EventWithUncollectedRewards()->Key, "eventWeekly-1");
  EXPECT_EQ(EventManager::LiveOrActiveEventSetting()->EndTimestamp(), end);
  EventManager::CleanupEventStateData();
  EXPECT_TRUE(EventManager::FindEventState("eventWeekly-1")) << "its rewards still wait";
}

TEST_F(EventCalendarTest, AStartWithTheDateBehindCostsNobodyHisEventAndBarsNoOther) {
  Configure(Weekly);
  SetNow(18 * Day);
  JoinEvent("eventWeekly-1").StartedTimestamp = 18 * Day;
  // Day 16 lies before the joined round and day 11 inside the round before it. On both the event
  // is not active, and the cleanup must not take its state for a leftover.
  for (const std::int64_t behind : {16, 11}) {
    SetNow(behind * Day);
    EventManager::CleanupEventStateData();
    EXPECT_FALSE(EventManager::ActivePlayerEvent());
  }
  SetNow(18 * Day);
  EXPECT_EQ(KeyOf(EventManager::ActivePlayerEvent()), "eventWeekly-1");
}

TEST_F(EventCalendarTest, WhoeverLetsTheStarterEventPassMeetsTheOthers) {
  // The next event starts at second 1000000, about day 11.6, and on day 5 that is within the limit
  // of 10 days. It is still not announced then, because the starter event comes first.
  Configure(R"("defaults": {"starterEventId": "eventStarter", "eventComingSoonLimit": 864000},
               "events": [{"k": "eventStarter", "dd": 2}, {"k": "eventNext", "sts": 1000000, "dd": 1}])");
  SetNow(5 * Day);
  EXPECT_EQ(KeyOf(EventManager::FirstOpenEvent()), "eventStarter") << "everybody is in it without a test";
  EXPECT_FALSE(EventManager::NextAvailableEvent());
  state->Challenges->StarterEventStartTime = 5 * Day;
  // The starter event began on day 5 and lasts 2 days, so this is the first second after it.
  SetNow(7 * Day + 1);
  EXPECT_FALSE(EventManager::FirstOpenEvent());
  EXPECT_EQ(KeyOf(EventManager::NextAvailableEvent()), "eventNext");
  JoinEvent("eventStarter");
  EXPECT_FALSE(EventManager::NextAvailableEvent()) << "whoever has joined it claims it first";
}

TEST_F(EventCalendarTest, TheStarterEventBeginsWithWhoeverJoinsItHoweverHeFoundIt) {
  Configure(
      R"("defaults": {"starterEventId": "eventStarter"}, "events": [{"k": "eventStarter", "l": "first", "dd": 2}])");
  PutBalance("first", R"({"etp": "AssignedStrains", "eventAssignedStrains": [{"k": "Hay"}]})");
  SetNow(5 * Day);
  const auto& event = *EventManager::FindEventSetting("eventStarter");
  EXPECT_TRUE(StarterEvent::MayJoinEarly(event));
  EventManager::StartEvent("eventStarter", event.EventType(), false);
  // The document gives no start, so the 2 days are counted from the moment of joining on day 5,
  // which puts the end on day 7.
  EXPECT_EQ(event.TimeRemaining(), 2 * Day);
  SetNow(6 * Day);
  EXPECT_FALSE(EventManager::EventWithUncollectedRewards());
  SetNow(7 * Day + 1);
  EXPECT_TRUE(EventManager::EventWithUncollectedRewards());
  EXPECT_FALSE(StarterEvent::MayJoinEarly(event)) << "its time is over";
  TakeLog();
}

// At any hour of the coming years.
TEST_F(EventCalendarTest, TheShippedCalendarAlwaysHasOneEventRunningAndAnotherComing) {
  GameConfigData::Replace(GameConfigData::ConfigDataFromBuild());
  state->Challenges->HasCompletedStarterEvent = true;
  std::set<std::string> rounds;
  // Looks at half past every hour from 30 days before the new year to 760 days after it, which
  // makes 790 * 24 = 18960 moments.
  for (std::int64_t now = NewYear2027 - 30 * Day + 1800; now < NewYear2027 + 760 * Day; now += 3600) {
    SetNow(now);
    const auto& open = EventManager::FirstOpenEvent();
    const auto& next = EventManager::NextAvailableEvent();
    // Asserted rather than expected, so that a gap in the calendar stops the walk at its first
    // hour instead of failing for thousands.
    ASSERT_TRUE(open && next) << now;
    ASSERT_TRUE(open->BalanceSettings() && next->BalanceSettings()) << open->Key;
    ASSERT_NE(open->BalanceKeyDefault, next->BalanceKeyDefault) << "two alike in a row";
    rounds.insert(open->Key);
  }
  // More than 200 rounds in 790 days means that a round lasts less than 4 days on average. A
  // calendar stuck in one long event would pass the checks above.
  EXPECT_GT(rounds.size(), 200u);
}

}  // namespace
}  // namespace Tovra
