/*
 * Plays days and weeks of goals against a clock that the tests set, and checks which goals are
 * handed out, what they pay and when chests open. The fixture replaces the configuration, moves
 * time with PassTo and raises the saved totals that goals count; the manager takes notice in the
 * frames that run afterwards. Points of a collected goal go to both the day and the week, and each
 * balance opens its own chest. Slots and chests fetched before a change are kept by the tests, to
 * show that old ones cannot be paid again.
 */
#include "bench/samples/ScriptedConsent.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/FakeServices.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using Manager = MainGameGoalManager;

constexpr std::int64_t Day = 86'400;
// Day 0 of the clock was a Thursday, and 19,723 leaves 4 when divided by 7, which makes this day a
// Monday. Weeks begin here, so Monday + 7 * Day is the first moment of the next one.
constexpr std::int64_t Monday = 19'723 * Day;

// Goals that are reached by opening a crate, watching a video and spending a gem, for 2 points each. The
// daily chest takes 3 points and the weekly one 4, and each holds 10 gems.
class DailyGoals : public SmallBusinessTest {
 protected:
  // The closing brace is left out of these rows on purpose: SetGoals appends the counts, the
  // points and the brace. A row written whole would make the configuration unreadable.
  static constexpr std::string_view Crates = R"({"id": "crate", "c": "A", "gtp": "OpenCrate")";
  static constexpr std::string_view Videos = R"({"id": "video", "c": "B", "gtp": "WatchAd")";
  static constexpr std::string_view Gems = R"({"id": "gem", "c": "C", "gtp": "SpendGems")";

  DailyGoals() {
    SetGoals({Crates, Videos});
    PassTo(Monday + 10 * 3600);
  }

  // Every goal gets a count of 1 and 2 points, so two goals bring 4: enough for the daily chest at
  // 3 and exactly enough for the weekly one at 4.
  static void SetGoals(const std::vector<std::string_view>& goals) {
    std::string rows;
    for (const auto goal : goals)
      rows += (rows.empty() ? "" : ",") + std::string(goal) +
              R"(, "gcmn": 1, "gcmx": 1, "gpmn": 2, "gpmx": 2, "mx": 9})";
    ConfigureWith(R"("goals2": [)" + rows + R"(],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1}],
        "lootBoxes": [{"i": "box", "t": "gems", "qm": 10, "qx": 10}],
        "goalRewardSchedule": [{"i": "day", "t": "daily", "lb": "box", "rp": 3, "mx": 9},
                               {"i": "week", "t": "weekly", "lb": "box", "rp": 4, "mx": 9}])");
  }
  // Setting the clock alone changes no slots; the manager needs frames to see that a day or a week
  // has passed.
  void PassTo(std::int64_t time) {
    SetNow(time);
    RunFrames(4);
  }
  // Raises the totals behind the crate and the video goal and lets the manager notice. Nothing is
  // collected, as the tests differ in who collects and when.
  void FinishBoth() {
    state->Totals->TotalCratesOpened++;
    state->Commerce->TotalAdsViewed++;
    RunFrames(4);
  }
  std::vector<std::string> GoalIds() const {
    std::vector<std::string> ids;
    for (const auto& slot : state->Challenges->DailyGoalSlots) ids.push_back(slot->goalState->GoalId);
    return ids;
  }
};

TEST_F(DailyGoals, AreOneForEachCategoryAndBeginAnewAtMidnightAndOnMonday) {
  EXPECT_THAT(GoalIds(), ElementsAre("crate", "video"));
  // Days 0 and 1 are played, then days are left out up to the last of the week, and day 7 is the
  // next Monday. The week has 0, 4 and 8 points at the start of the first three, since two days at
  // 4 points were collected by then, and 0 again on day 7.
  for (const int day : {0, 1, 6, 7}) {
    PassTo(Monday + day * Day + 10);
    const auto before = state->Challenges->DailyGoalSlots;
    EXPECT_EQ(Manager::GetDailyGoalPoints(), 0) << day;
    EXPECT_EQ(Manager::GetWeeklyGoalPoints(), day % 7 == 0 ? 0 : 4 * std::min(day, 2)) << day;
    FinishBoth();
    for (const auto& slot : before) EXPECT_TRUE(Manager::CollectDailyGoalSlot(*slot));
    // One second before midnight the slots must still be the same. On day 1 the week then has that
    // second and 6 - 1 = 5 whole days left; on day 6 both resets are one second away.
    PassTo(Monday + (day + 1) * Day - 1);
    EXPECT_EQ(state->Challenges->DailyGoalSlots, before);
    EXPECT_EQ(Manager::TimeSpanUntilDailyGoalReset(), std::chrono::seconds(1));
    EXPECT_EQ(Manager::TimeSpanUntilWeeklyGoalReset(), std::chrono::seconds(1 + (6 - day % 7) * Day));
  }
}

TEST_F(DailyGoals, AGoalAndAChestArePaidOnceAndNotBeforeTheyAreEarned) {
  const auto slots = Manager::AllGoalSlots();
  const auto chest = Manager::GetDailyGoalRewards().at(0);
  EXPECT_FALSE(Manager::CollectDailyGoalSlot(*slots[0]));
  EXPECT_FALSE(Manager::ClaimReward(chest));
  int finished = 0;
  Manager::Instance()->OnGoalProgress().Subscribe(*Manager::Instance().Get(),
                                                  [&](const auto&) { finished++; });
  FinishBoth();
  // More frames than needed run here, because a finished goal that was reported again would raise
  // the count above 2.
  RunFrames(9);
  EXPECT_EQ(finished, 2);
  EXPECT_EQ(Manager::GetGoalPendingPoints(), 2);
  for (const auto& slot : slots) {
    EXPECT_TRUE(Manager::CollectDailyGoalSlot(*slot));
    EXPECT_FALSE(Manager::CollectDailyGoalSlot(*slot));
  }
  // The number is the same as before, but it now stands for other things: the two goals are
  // collected, and their 4 points have made the daily and the weekly chest ready. Opening one of
  // them leaves 1.
  EXPECT_EQ(Manager::GetGoalPendingPoints(), 2);
  // Made only now, so that the calls it records are those of the chest. The last of them must be
  // the full save.
  FakeServices services;
  EXPECT_TRUE(Manager::ClaimReward(chest));
  EXPECT_FALSE(Manager::ClaimReward(chest));
  EXPECT_EQ(state->Gems(), 10);
  EXPECT_EQ(services.Calls.back(), "full save");
  EXPECT_EQ(Manager::GetGoalPendingPoints(), 1);
}

TEST_F(DailyGoals, NoChestOfTheDayAsksForMoreThanItsGoalsBring) {
  SetGoals({Crates});
  PassTo(Monday + Day);
  FinishBoth();
  // One goal brings 2 points while the schedule asks for 3. The chest has to settle for the 2, or
  // nobody could open it on such a day.
  const auto chest = Manager::GetDailyGoalRewards().at(0);
  EXPECT_FALSE(Manager::IsRewardReadyToClaim(*chest));
  EXPECT_TRUE(Manager::CollectDailyGoalSlot(*Manager::AllGoalSlots().at(0)));
  EXPECT_TRUE(Manager::IsRewardReadyToClaim(*chest));
}

TEST_F(DailyGoals, AnUpdateThatBringsAnotherTrackOpensNoChestTwice) {
  ConfigureWith(R"("goalRewardSchedule": [{"i": "week", "t": "weekly", "rp": 4, "mx": 1},
      {"i": "week-far", "t": "weekly", "rp": 4, "ml": 2, "mx": 9}])");
  SavedChallenges& saved = *state->Challenges;
  saved.LocationUnlockCountWhenGoalsAssigned = 2;
  saved.WeeklyGoalPointBalance = 4;
  const auto chest = Manager::GetWeeklyGoalRewards().at(0);
  EXPECT_TRUE(Manager::IsRewardReadyToClaim(*chest));
  // The claim is stored under the id of one row, and the count of 2 set above goes with the ml of
  // the other. The chest on offer must count as opened all the same.
  saved.WeeklyGoalRewardsClaimed = {"week"};
  EXPECT_FALSE(Manager::IsRewardReadyToClaim(*chest));
}

TEST_F(DailyGoals, WhatIsFinishedAtMidnightCountsOnceForTheWeekAndOpensTheChestThatItReached) {
  FakeScreens screens;
  const auto yesterday = Manager::AllGoalSlots();
  const auto chest = Manager::GetDailyGoalRewards().at(0);
  FinishBoth();
  // He has taken 2 points and left 2 lying, so the chest at 3 is still closed. Only the second
  // goal, counted at midnight, gets him there.
  EXPECT_TRUE(Manager::CollectDailyGoalSlot(*yesterday[0]));
  // As long as a reward cannot be shown, the gems are held back and not quietly added. They come
  // with the first frames after the way is free.
  screens.RewardLeave = Presentation::Leave::Later;
  PassTo(Monday + Day);
  EXPECT_EQ(state->Gems(), 0) << "Nobody would see it.";
  screens.RewardLeave = Presentation::Leave::Now;
  PassTo(Monday + Day + 60);
  EXPECT_EQ(state->Gems(), 10);
  EXPECT_EQ(Manager::GetDailyGoalPoints(), 0);
  // These are 2 points that he collected and 2 that midnight added. A goal counted both times
  // would make it 6.
  EXPECT_EQ(Manager::GetWeeklyGoalPoints(), 4);
  EXPECT_FALSE(Manager::CollectDailyGoalSlot(*yesterday[1]));
  EXPECT_FALSE(Manager::ClaimReward(chest));
}

TEST_F(DailyGoals, WhatWasLeftUndoneAtMidnightPaysNothingAnyMore) {
  const auto yesterday = Manager::AllGoalSlots();
  PassTo(Monday + Day);
  // The totals rise only after midnight. Yesterday's slots watch the same totals, yet they must
  // not be finished by what is done today.
  FinishBoth();
  for (const auto& slot : yesterday) EXPECT_FALSE(Manager::CollectDailyGoalSlot(*slot));
  EXPECT_EQ(Manager::GetWeeklyGoalPoints(), 0);
}

TEST_F(DailyGoals, AClockThatJumpsLeavesNobodyWithoutGoals) {
  // The clock goes far ahead, back, back by one more day and ahead again. Goals must be handed out
  // whenever the day is another one, not only when it is a later one.
  for (const int day : {400, 3, 2, 1000}) {
    PassTo(Monday + day * Day);
    EXPECT_THAT(GoalIds(), SizeIs(2)) << day;
    FinishBoth();
    for (const auto& slot : state->Challenges->DailyGoalSlots)
      EXPECT_TRUE(Manager::CollectDailyGoalSlot(*slot)) << day;
  }
}

TEST_F(DailyGoals, AWrongDateTakesNothingFromTheWeek) {
  FinishBoth();
  for (const auto& slot : Manager::AllGoalSlots()) EXPECT_TRUE(Manager::CollectDailyGoalSlot(*slot));
  const auto chest = Manager::GetWeeklyGoalRewards().at(0);
  EXPECT_TRUE(Manager::ClaimReward(chest));
  // A clock that is wrong in either direction shows an empty week. Once it is back on the
  // Wednesday of the week that was played, the 4 points and the opened chest must be there again,
  // so that the chest cannot be opened twice.
  for (const int days : {400, -400}) {
    PassTo(Monday + days * Day);
    EXPECT_EQ(Manager::GetWeeklyGoalPoints(), 0);
    PassTo(Monday + 2 * Day);
    EXPECT_EQ(Manager::GetWeeklyGoalPoints(), 4);
    EXPECT_TRUE(Manager::HasClaimedReward(*chest));
  }
  PassTo(Monday + 7 * Day);
  EXPECT_EQ(Manager::GetWeeklyGoalPoints(), 0);
  EXPECT_FALSE(Manager::HasClaimedReward(*chest));
}

// Days and weeks have the same numbers as last year.
TEST_F(DailyGoals, WhoeverComesBackAYearLaterHasNewOnes) {
  PassTo(Monday + 60 * Day);
  PassTo(Monday + 70 * Day);
  // The first step goes 365 days on and so to the next weekday, the second 51 whole weeks. Points,
  // claims and collected slots must not be taken for those of the new day, however alike the two
  // dates look.
  for (const int days : {365, 364 - 7}) {
    const auto old = Manager::AllGoalSlots();
    FinishBoth();
    for (const auto& slot : old) EXPECT_TRUE(Manager::CollectDailyGoalSlot(*slot));
    EXPECT_TRUE(Manager::ClaimReward(Manager::GetWeeklyGoalRewards().at(0)));
    PassTo(TimeManager::Time() + days * Day);
    EXPECT_EQ(Manager::GetDailyGoalPoints(), 0) << days;
    EXPECT_EQ(Manager::GetWeeklyGoalPoints(), 0) << days;
    EXPECT_FALSE(Manager::HasClaimedReward(*Manager::GetWeeklyGoalRewards().at(0))) << days;
    for (const auto& slot : Manager::AllGoalSlots()) EXPECT_FALSE(slot->HasClaimed) << days;
  }
}

TEST_F(DailyGoals, AGoalThatTheConfigurationDropsIsPaidIfFinishedAndElseReplaced) {
  // Only the video is finished. When both goals are dropped, it pays its 2 points and the crate
  // pays nothing, which is why the day stands at 2 below.
  state->Commerce->TotalAdsViewed++;
  RunFrames(4);
  SetGoals({Gems});
  PassTo(Monday + 11 * 3600);
  EXPECT_THAT(GoalIds(), ElementsAre("gem"));
  EXPECT_EQ(Manager::GetDailyGoalPoints(), 2);
  EXPECT_THAT(TakeLog(), ElementsAre("Invalid goal or drop assigned to slot: 1, skipping crate",
                                     "Invalid goal or drop assigned to slot: 2, skipping video"));
  // No frame runs between the spending and the collecting, so CollectDailyGoalSlot has to look at
  // the total itself.
  state->Totals->TotalGemsSpent++;
  EXPECT_TRUE(Manager::CollectDailyGoalSlot(*state->Challenges->DailyGoalSlots[0]));
  EXPECT_EQ(Manager::GetDailyGoalPoints(), 4);
}

TEST_F(DailyGoals, AReplacementIsPreferablyOfATypeThatThePlayerHasNotGotToday) {
  constexpr std::string_view OtherVideos = R"({"id": "other", "c": "D", "gtp": "WatchAd")";
  constexpr std::string_view Advice = R"({"id": "advice", "c": "Advisor", "gtp": "SpendGems")";
  // The crate is dropped and the video stays, so the new goal is one for gems and not a second one
  // for videos.
  SetGoals({Videos, Gems, OtherVideos, Advice});
  PassTo(Monday + 11 * 3600);
  EXPECT_THAT(GoalIds(), ElementsAre("gem", "video"));
  // Now the gem goal is dropped too, and he has had both remaining types today. A repeated type is
  // better than an empty slot, so he gets the other video goal.
  SetGoals({Videos, OtherVideos, Advice});
  PassTo(Monday + 12 * 3600);
  EXPECT_THAT(GoalIds(), ElementsAre("other", "video"));
  EXPECT_THAT(TakeLog(), SizeIs(2));
}

TEST_F(DailyGoals, ASkippedGoalMakesWayForOneOfAnotherType) {
  constexpr std::string_view OtherCrates = R"({"id": "other", "c": "D", "gtp": "OpenCrate")";
  SetGoals({Crates, Videos, Gems, OtherCrates});
  GoalSlotState& slot = *Manager::AllGoalSlots()[0];
  for (const char* next : {"gem", "other"}) {
    // Set by hand to show that a skip clears it along with HasSeen. Otherwise the new goal would
    // look as if it had been paid already.
    slot.HasClaimed = true;
    Manager::SkipGoalInSlot(slot);
    // The first skip must bring the gem goal. The second has to leave that type, and as both crate
    // goals would do, only the first letter is compared.
    EXPECT_EQ(slot.goalState->GoalId.substr(0, 1) == "g", *next == 'g') << slot.goalState->GoalId;
    EXPECT_FALSE(slot.HasSeen || slot.HasClaimed);
  }
  EXPECT_EQ(slot.PreviousGoalType, "SpendGems");
}

TEST_F(DailyGoals, WhoeverRefusesVideosIsAskedForSomethingElse) {
  using enum ConsentService::Status;
  SetGoals({Videos});
  PassTo(Monday + Day);
  // He holds a video goal when the consent is withdrawn, and there is now something to put in its
  // place. The unfinished goal is exchanged within the same day.
  SetGoals({Videos, Gems});
  Bench::ScriptedConsent consent(Required);
  PassTo(Monday + Day + 60);
  EXPECT_THAT(GoalIds(), ElementsAre("gem"));
  PassTo(Monday + 2 * Day);
  EXPECT_THAT(GoalIds(), ElementsAre("gem"));

  consent.Now = Obtained;
  PassTo(Monday + 3 * Day);
  EXPECT_THAT(GoalIds(), ElementsAre("video", "gem"));
  state->Commerce->TotalAdsViewed++;
  RunFrames(4);
  // Losing the consent takes away only a goal that is still open. This one is finished, so it
  // stays in its slot and can be collected.
  consent.Now = Required;
  PassTo(Monday + 3 * Day + 60);
  EXPECT_TRUE(Manager::CollectDailyGoalSlot(*Manager::AllGoalSlots()[0])) << "he has watched it before";
  TakeLog();
}

TEST_F(DailyGoals, ADayWithoutGoalsGetsThemOnceThereIsSomethingToAskFor) {
  // Without an event this goal cannot be asked for, and the day begins with no slots. They are
  // filled a minute later, without waiting for the next midnight.
  SetGoals({R"({"id": "event", "gt": "Event", "gtp": "WatchAd")"});
  PassTo(Monday + Day);
  EXPECT_THAT(GoalIds(), IsEmpty());
  SetGoals({Gems});
  PassTo(Monday + Day + 60);
  EXPECT_THAT(GoalIds(), ElementsAre("gem"));
  TakeLog();
}

TEST_F(DailyGoals, TodaysGiftIsAskedForOnlyWhileItWaits) {
  SetGoals({Crates, R"({"id": "gift", "c": "D", "gtp": "ClaimDailyLogin")"});
  // The gift was collected at the very start of this day, one second before the clock is looked
  // at, so it waits again only from the next midnight on.
  state->Challenges->LastDailyRewardCollectTime = Monday + Day;
  PassTo(Monday + Day + 1);
  EXPECT_THAT(GoalIds(), ElementsAre("crate"));
  PassTo(Monday + 2 * Day);
  EXPECT_THAT(GoalIds(), ElementsAre("crate", "gift"));
  TakeLog();
}

TEST_F(DailyGoals, TokinsOfAnEventAreAskedForOnlyWhereItHasSome) {
  ConfigureWith(R"("goals2": [{"id": "tokins", "gt": "Event", "gtp": "CollectEventTokins", "gcmn": 1,
                               "gcmx": 1, "mx": 9}],
      "events": [{"k": "eventA", "l": "balance", "sts": 1, "dd": 99999}])");
  // The only goal is for tokins, so an empty list shows that this type of event has none to
  // collect. With the other type, set below, the same goal is given.
  PutBalance("balance", R"({"etp": "AssignedStrains"})");
  JoinEvent("eventA");
  PassTo(Monday + Day);
  EXPECT_THAT(GoalIds(), IsEmpty());
  PutBalance("balance", R"({"etp": "Card"})");
  PassTo(Monday + 2 * Day);
  EXPECT_THAT(GoalIds(), ElementsAre("tokins"));
  TakeLog();
}

TEST_F(DailyGoals, ANewPlayerHasNoneUntilHisLesson) {
  // The state of the fixture has goals already, so a fresh one takes its place. With the first
  // town alone it gets none, and one second after the second town is unlocked it has both.
  state = Engine::MakePtr<GameState>();
  GameStateManager::SetState(state);
  StandAt("1").IsUnlocked = true;
  PassTo(Monday + 2 * Day);
  EXPECT_THAT(GoalIds(), IsEmpty());
  StandAt("2").IsUnlocked = true;
  PassTo(Monday + 2 * Day + 1);
  EXPECT_THAT(GoalIds(), SizeIs(2));
}

}  // namespace
