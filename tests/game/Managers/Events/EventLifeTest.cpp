/*
 * Follows an event from joining to its end, claim and removal, chiefly on the card event eventA in
 * the world that SmallWorldTest sets up. The tests join through EventManager, end the event by
 * moving its start timestamp back, and let RunFrames do the work that happens on its own. They
 * then check the records left in Challenges, Business and Account, the popups opened and the
 * service calls made. The player's place matters to the order: a claim or a reset is held back
 * while he stands in the event, so a test moves him with StandAt or waits for the trip home.
 */
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr std::int64_t SecondsADay = 86400;

struct EventLifeTest : SmallWorldTest {
  EventLifeTest() {
    ConfigureWith(
        R"("lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1}])");
    // The two goals pay 4 and 8 gems, so claiming both adds 12, and the later goal carries
    // Trophy2.
    PutBalance(
        "balanceA",
        R"({"etp": "Card", "cardEventStrains": [{"key": "Fig", "sl": 1}], "ctcr": 0.5, "curves": {"bottlingProduction_balanceA": [{"xMin": 1, "xMax": 99, "curve": "Linear", "c": 1, "m": 1}], "dispensaryProfit_balanceA": [{"xMin": 1, "xMax": 99, "curve": "Linear", "c": 1, "m": 1}]},
        "eventRewards": [{"k": "a", "tr": "1", "gt": 10, "tph": "Trophy1", "r": [{"t": "Gems", "v": "4"}]},
                         {"k": "b", "tr": "1", "gt": 20, "tph": "Trophy2", "r": [{"t": "Gems", "v": "8"}]}]})");
  }

  // Looks the setting up at each call and dereferences it unchecked, so it needs a configuration
  // that still holds eventA.
  static EventSetting& Fair() { return *EventManager::FindEventSetting("eventA"); }
  // A day ago.
  static void EndTheFair() { Fair().SetStartTimestamp(TimeManager::Time() - 20001 * SecondsADay); }

  // The player has joined it and reached both goals.
  EventState& WinAtTheFair() {
    EventManager::StartCardEvent("eventA", false);
    EventState& event = *EventManager::FindEventState("eventA");
    for (const char* key : {"a", "b"}) {
      // The goals are written by hand as already hit, with no earnings behind them. A test that
      // wants real progress has to set TargetValue and clear the flag first.
      auto& goal = *event.RewardGoalState.emplace_back(Engine::MakePtr<EventRewardGoalState>());
      goal.RewardKey = key;
      goal.LocationId = "eventA";
      goal.HasHitTargetValue = true;
    }
    event.EventTokins = 100;
    return event;
  }
  // One surviving record in the three stores is enough for true. A false result therefore proves
  // that all three are gone, while a true one does not prove that all three remain.
  bool HasTracesOfTheFair() const {
    return state->Challenges->AllEventState.Contains("eventA") ||
           state->Business->AllCountriesState.Contains("eventA") ||
           state->Business->AllGrowLocationsState.Contains("eventA");
  }
};

TEST_F(EventLifeTest, TheFirstJoinDealsTheCardsAndASecondOneChangesNothing) {
  // eventA is a card event, so joining it as a skill tree event must leave no state behind.
  EventManager::StartSkillTreeEvent("eventA", false);
  EXPECT_FALSE(EventManager::FindEventState("eventA")) << "of another type";
  state->Account->StrainSortOrder = StrainSortOptions::HighToLow;
  EventManager::StartCardEvent("eventA", false);
  EventState& event = *EventManager::FindEventState("eventA");
  // Joining copies the general strain order to the event's own. The exchange checks that copy and
  // at once plants "lth", so that a second copy would show up below.
  EXPECT_EQ(std::exchange(state->Account->EventStrainSortOrder, "lth"), StrainSortOptions::HighToLow);
  EXPECT_TRUE(event.HasJoinedEvent() && event.HasEventStrain("Fig") && event.locationState()->IsUnlocked);
  EXPECT_EQ(event.AssignedRewardTier, "1");

  // The emptied strains and the timestamp 7 are values that a repeated join would overwrite if it
  // dealt the cards again.
  event.EventStrains.Clear();
  event.StartedTimestamp = 7;
  const auto calls = services.Calls;
  EventManager::StartCardEvent("eventA", false);
  EXPECT_EQ(event.StartedTimestamp, 7);
  EXPECT_TRUE(event.EventStrains.empty());
  EXPECT_EQ(state->Account->EventStrainSortOrder, "lth");
  EXPECT_EQ(services.Calls, calls);
}

TEST_F(EventLifeTest, WithoutItsBalanceFileAnEventCanNeitherBeJoinedNorBeLost) {
  WinAtTheFair();
  EndTheFair();
  // The goals are won and the event is over, yet without a balance the claim has nothing to work
  // out the rewards from, so the records must stay for later.
  EventBalanceStore::Put("balanceA", nullptr);
  EventManager::StartEvent("eventA", Fair().EventType(), false);
  EventManager::CollectRewardsForEvent(*EventManager::FindEventState("eventA"));
  EXPECT_TRUE(HasTracesOfTheFair());
}

TEST_F(EventLifeTest, AClaimBooksEverythingOnceAndOnlyThenSaves) {
  // Holds its own pointer, because the claim takes the record out of AllEventState while the
  // repeated claims below still use the object.
  const Engine::Ptr<EventState> event = EventManager::FindEventState(WinAtTheFair().Key);
  EventManager::CollectRewardsForEvent(*event);
  EXPECT_TRUE(HasTracesOfTheFair()) << "it is not over yet";
  EndTheFair();
  StandAt("eventA");
  EventManager::CollectRewardsForEvent(*event);
  EXPECT_TRUE(HasTracesOfTheFair()) << "he is still there";

  StandAt("1");
  // A card of the event's strain in the main inventory; the claim has to clear it away as well.
  state->Business->InventoryState.Set("scFig", 3);
  const int gems = state->Gems();
  // Runs at the moment a save is requested, so the 12 gems must be booked and the event's records
  // removed before that. Saving earlier could store the payment together with a record that can be
  // claimed again.
  const auto check = [&](bool) {
    EXPECT_EQ(state->Gems(), gems + 12);
    EXPECT_FALSE(HasTracesOfTheFair());
  };
  SaveRequests::OnRequested.Subscribe(listener, check);
  services.Calls.clear();
  // Three claims in a row, two through the flow and one direct, must still give one payment, one
  // full save and one completed record.
  EventManager::StartCollectRewardsForEventFlow(*event);
  EventManager::StartCollectRewardsForEventFlow(*event);
  EventManager::CollectRewardsForEvent(*event);
  EXPECT_EQ(CountCalls("full save"), 1);
  EXPECT_EQ(state->Gems(), gems + 12);
  EXPECT_THAT(state->Business->InventoryState, IsEmpty());
  ASSERT_EQ(state->Challenges->AllEventCompletedState.size(), 1);
  // Both goals were reached, so the record keeps the trophy of the second one and not Trophy1.
  EXPECT_EQ(state->Challenges->AllEventCompletedState.front()->RewardType, "Trophy2");
}

TEST_F(EventLifeTest, WhatItEarnedWhileThePlayerWasAtHomeCountsAtItsEnd) {
  EventState& event = WinAtTheFair();
  event.RewardGoalState[0]->TargetValue = 10;
  event.RewardGoalState[1]->TargetValue = 20;
  for (const auto& goal : event.RewardGoalState) goal->HasHitTargetValue = false;
  // 15 lies between the targets of 10 and 20: once the cash is counted as earnings it clears the
  // first goal and not the second.
  event.locationState()->UncollectedCash = 15;
  RunFrames(2);
  EXPECT_EQ(event.countryState()->LifeTimeEarning, 0) << "it goes on, and he may still come back";
  EndTheFair();
  RunFrames(2);
  EXPECT_EQ(event.countryState()->LifeTimeEarning, 15);
  EXPECT_EQ(event.AllClearedGoals().size(), 1);
  // Raising the total after the end still counts: 20 meets the second target exactly, and the next
  // frame clears that goal.
  event.countryState()->LifeTimeEarning = 20;
  RunFrames(1);
  EXPECT_EQ(event.AllClearedGoals().size(), 2) << "what was sold on leaving counts, too";
}

TEST_F(EventLifeTest, TheLastOfferComesBeforeThePaymentAndTakesNothingAway) {
  EventState& event = WinAtTheFair();
  EndTheFair();
  // With screens available the flow stops at the offer and pays nothing yet. In the claim test,
  // which leaves this flag alone, the same call pays at once.
  screens.HasScreens = true;
  const int gems = state->Gems();
  EventManager::StartCollectRewardsForEventFlow(event);
  EXPECT_THAT(screens.Opened, ElementsAre("PopupVaultFinalOffer eventA"));
  EXPECT_TRUE(event.HasUncollectedRewards());
  EXPECT_EQ(state->Gems(), gems);
}

TEST_F(EventLifeTest, AnEventThatEndsLeadsHomeThoughTheFirstTripFails) {
  WinAtTheFair();
  StandAt("eventA");
  // Makes the first trip fail, as the player would be sent back to a place called "gone".
  state->Business->PreviousLocationId = "gone";
  EndTheFair();
  // As long as the reward screen has not let him go, no trip may start, even though the event is
  // over.
  screens.RewardLeave = FakeScreens::Leave::Later;
  RunFrames(3);
  EXPECT_FALSE(TravelManager::Instance()->IsTraveling()) << "he is being paid";
  screens.RewardLeave = FakeScreens::Leave::Now;
  RunFrames(30);
  EXPECT_EQ(state->CurrentLocationId, "eventA");
  // Thirty frames alone did not bring him home. After the clock has moved on, a further attempt
  // reaches location 1, and the popup is not opened a second time.
  platform.JumpClock(10);
  RunFrames(30);
  EXPECT_EQ(state->CurrentLocationId, "1");
  EXPECT_THAT(screens.Opened, ElementsAre("PopupEventVaultEnd eventA"));
  EXPECT_TRUE(EventManager::FindEventState("eventA")->HasUncollectedRewards());
}

TEST_F(EventLifeTest, AnEventThatVanishesSendsThePlayerHomeAndBarsNoOther) {
  // A joined record whose event is not in the configuration: it must send the player home without
  // a popup, yet stay in case the event returns.
  JoinEvent("eventGone").StartedTimestamp = TimeManager::Time() - SecondsADay;
  StandAt("eventGone");
  RunFrames(30);
  EXPECT_EQ(state->CurrentLocationId, "1");
  EXPECT_THAT(screens.Opened, IsEmpty());
  EXPECT_TRUE(EventManager::FindEventState("eventGone")) << "it may come back";
  // The leftover record of eventGone must not count as the active event, or it would keep eventA
  // from being offered and joined.
  EventManager::InitiateEventJoinFlow();
  EXPECT_THAT(screens.Opened, ElementsAre("PopupEventBegin eventA"));
  WinAtTheFair();
  EXPECT_EQ(EventManager::ActivePlayerEvent()->Key, "eventA");
  TakeLog();
}

TEST_F(EventLifeTest, AResetForgetsAllEventsOnceThePlayerIsHome) {
  WinAtTheFair();
  JoinEvent("eventGone");
  state->Challenges->AllEventCompletedState.push_back(
      EventCompletedState::CreateForEventId("eventX", "Trophy2"));
  StandAt("eventA");
  // The reset is put off while the player stands in an event; the frames below take him home first
  // and then clear the records.
  EventManager::Instance()->ResetAllEvents();
  EXPECT_TRUE(HasTracesOfTheFair()) << "he still stands there";
  RunFrames(30);
  EXPECT_EQ(state->CurrentLocationId, "1");
  EXPECT_FALSE(HasTracesOfTheFair());
  EXPECT_THAT(state->Challenges->AllEventState, IsEmpty());
  EXPECT_THAT(state->Challenges->AllEventCompletedState, IsEmpty());
}

TEST_F(EventLifeTest, TheSweepKeepsWhatMayStillBeClaimedAndTheBestCupOfEachEvent) {
  // Days since the start, with the sweep's limit on either side: eventLong survives 17 days and
  // goes at 18, event3day survives 16 and goes at 17. A negative number is a start that still lies
  // ahead of the clock.
  const struct {
    const char* Key;
    std::int64_t DaysAgo;
    bool IsKept;
  } cases[] = {{"eventLong", 17, true},
               {"eventLong", 18, false},
               {"event3day", 17, false},
               {"event3day", 16, true},
               {"eventWhileTheClockIsBehind", -2, true},
               {"eventNever", 0, false}};
  for (const auto& test : cases) {
    SCOPED_TRACE(&test - cases);
    // Zero days is a special mark here: it writes timestamp 0, an event that was never started,
    // rather than one started just now.
    JoinEvent(test.Key).StartedTimestamp =
        test.DaysAgo == 0 ? 0 : TimeManager::Time() - test.DaysAgo * SecondsADay;
    EventManager::CleanupEventStateData();
    EXPECT_EQ(state->Challenges->AllEventState.Contains(test.Key), test.IsKept);
    // Clears the record whether or not the sweep kept it, since two cases in turn use the same
    // key.
    state->Challenges->AllEventState.Erase(test.Key);
  }
  TakeLog();

  WinAtTheFair();
  EndTheFair();
  // Standing there leaves a location record with no joined event behind it; going back to location
  // 1 frees it for the sweep.
  StandAt("eventOrphan");
  StandAt("1");
  for (const char* trophy : {"Trophy2", "Trophy2", "Trophy4", "Trophy1"})
    state->Challenges->AllEventCompletedState.push_back(
        EventCompletedState::CreateForEventId("eventX", trophy));
  EventManager::CleanupEventStateData();
  EXPECT_TRUE(HasTracesOfTheFair());
  EXPECT_FALSE(state->Business->AllGrowLocationsState.Contains("eventOrphan"));
  // Trophy4 is third of the four cups, so keeping simply the first or the last one would fail.
  ASSERT_EQ(state->Challenges->AllEventCompletedState.size(), 1);
  EXPECT_EQ(state->Challenges->AllEventCompletedState.front()->RewardType, "Trophy4");

  // A document without events is not the whole one.
  Configure("");
  EventManager::CleanupEventStateData();
  EXPECT_TRUE(HasTracesOfTheFair());
}

}  // namespace
}  // namespace Tovra
