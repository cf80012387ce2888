/*
 * Tests how earnings clear an event's reward goals, and what the player is told and offered
 * afterwards. Earn sets the event's total and runs frames, in which goals are cleared; a Watcher
 * in place of the presentation layer notes the goals told of and the screens opened. Clearing
 * happens at once, while telling and opening wait until no screen is in the way. Further tests
 * cover a balance file that changes under existing goal records, the progress between two goals
 * and the pauses between offers of the premium pass.
 */
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventRewardProgress.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Notes what the player is told, and what opens.
struct Watcher final : Presentation, RewardPresentation {
  // Registers itself for as long as it lives. The destructor has to take it out again, or
  // Replacement would point to a dead object.
  Watcher() { Replacement = this; }
  ~Watcher() override { Replacement = nullptr; }

  // An open screen does not block when it is the very one the caller makes an exception for.
  bool IsScreenInTheWay(std::string_view exceptFor) const override {
    return !OpenScreen.empty() && OpenScreen != exceptFor;
  }
  RewardPresentation& Rewards() override { return *this; }
  void TellOfEventGoal(const EventRewardSetting& reward) override { Told.push_back(reward.Key); }
  bool ShowScreen(std::string_view name, std::string_view, std::string_view) override {
    Opened.emplace_back(name);
    return true;
  }

  std::string OpenScreen;
  std::vector<std::string> Told, Opened;
};

class EventRewardGoalManagerTest : public EconomyTest {
 protected:
  EventRewardGoalManagerTest() {
    Configure(R"("locationSettings": [{"id": "1", "o": 1, "pgs": [], "ps": []}],
                 "events": [{"k": "event1", "l": "cards", "sts": 1, "ets": 10000}])");
    PutBalance("cards", BalanceWith("a, b, c"));
    SetNow(100);
    // A newcomer is offered something only after a gift, which another test may have given.
    state->Account->InstallTimestamp = -7 * 86'400;
    // Must match the "tr" of the rows in BalanceWith, so that those goals are the player's.
    event.AssignedRewardTier = "1";
    StandAt("event1");
    RunFrames(2);
    GameEvents::OnGameConfigReloaded.Raise();
    RunFrames();
  }

  // Each goal asks for ten times the last, and opens what its letter says.
  static std::string BalanceWith(std::string_view keys) {
    std::string rows;
    // Adds a row if its letter occurs in keys, with a comma from the second row on, so any choice
    // of goals gives valid JSON.
    const auto add = [&](char key, const char* target, const char* opens) {
      if (keys.find(key) == std::string_view::npos) return;
      rows += std::string(rows.empty() ? "" : ",") + R"({"tr": "1", "k": ")" + key + R"(", "gt": )" + target +
              R"(, "ao": ")" + opens +
              R"(", "r": [{"t": "Gems", "v": "5"}], "pr": [{"t": "Buds", "v": "9"}]})";
    };
    add('a', "10", "PURCHASE");
    add('b', "100", "NONE");
    add('c', "1000", "PREMIUM_PASS");
    return R"({"etp": "Card", "eventRewards": [)" + rows + "]}";
  }
  // Sets the total and does not add to it: Earn(100) followed by Earn(2000) leaves 2000.
  void Earn(double total) {
    event.countryState()->LifeTimeEarning = total;
    RunFrames();
  }
  std::vector<std::string> Cleared() const {
    std::vector<std::string> keys;
    for (const auto& goal : event.AllClearedGoals()) keys.push_back(goal->RewardKey);
    return keys;
  }

  Watcher watcher;
  // Member initialisers run before the constructor's body, so the event is joined before Configure
  // and PutBalance supply its data.
  EventState& event = JoinEvent("event1");
};

TEST_F(EventRewardGoalManagerTest, AGoalIsClearedAtOnceAndToldOfWhenNoScreenIsInTheWay) {
  // Just short of the target of 10; the total must not be rounded up to clear the goal.
  Earn(9.999999);
  EXPECT_THAT(Cleared(), IsEmpty());
  watcher.OpenScreen = "PopupStore";
  Earn(10);
  EXPECT_THAT(Cleared(), ElementsAre("a"));
  EXPECT_THAT(watcher.Told, IsEmpty());
  // This screen is an exception for telling but not for opening: the goal is announced over it,
  // while the offer waits until it is closed.
  watcher.OpenScreen = "PopupPremiumEventRewards";
  RunFrames(3);
  EXPECT_THAT(watcher.Told, ElementsAre("a"));
  EXPECT_THAT(watcher.Opened, IsEmpty());
  watcher.OpenScreen.clear();
  RunFrames(3);
  EXPECT_THAT(watcher.Opened, ElementsAre("PopupPremiumVaultOffer"));
}

TEST_F(EventRewardGoalManagerTest, OfSeveralGoalsTheLastDecidesWhatOpens) {
  // Clears a and b in one go. The last, b, has NONE, so the PURCHASE that a asks for is dropped as
  // well.
  Earn(100);
  EXPECT_THAT(watcher.Told, ElementsAre("a", "b"));
  EXPECT_THAT(watcher.Opened, IsEmpty());
  Earn(2000);
  EXPECT_THAT(watcher.Opened, ElementsAre("PopupPremiumEventRewards"));
}

TEST_F(EventRewardGoalManagerTest, WhoHasThePassIsNotOfferedIt) {
  event.SetHasPurchasedPremiumPass(true);
  Earn(10);
  EXPECT_THAT(watcher.Opened, IsEmpty());
}

TEST_F(EventRewardGoalManagerTest, NobodyIsAskedForMoneyInHisFirstDays) {
  // The install time is set to now, which makes the player new. 9000 is still before the event's
  // end at 10000, so the silence is not due to the event being over.
  SetNow(9000);
  state->Account->InstallTimestamp = TimeManager::Time();
  Earn(10);
  EXPECT_THAT(watcher.Opened, IsEmpty());
}

TEST_F(EventRewardGoalManagerTest, NothingIsClearedAwayFromTheEvent) {
  StandAt("1");
  Earn(10);
  EXPECT_THAT(Cleared(), IsEmpty());
}

TEST_F(EventRewardGoalManagerTest, TheRecordsFollowTheGoalsOfANewBalanceFileAndOutlastAMissingOne) {
  Earn(150);
  // Leaving out a removes its record, but b must keep what it has already reached.
  PutBalance("cards", BalanceWith("b, c"));
  EXPECT_THAT(ValuesOf(event.RewardGoalState, &EventRewardGoalState::RewardKey), ElementsAre("b", "c"));
  PutBalance("cards", BalanceWith("a, b, c"));
  EXPECT_THAT(ValuesOf(event.RewardGoalState, &EventRewardGoalState::RewardKey), ElementsAre("a", "b", "c"));
  // The returning goal gets a new record that starts at the current total of 150. Since that is
  // past its target of 10, its progress is full at once.
  EXPECT_EQ(event.RewardGoalState[0]->ValueAtStart, 150);
  EXPECT_EQ(event.RewardGoalState[0]->Progress(), 1);
  EXPECT_TRUE(event.RewardGoalState[1]->HasHitTargetValue);
  // A balance without goals is treated as missing and not as "no goals", so the three records
  // stay.
  PutBalance("cards", "{}");
  EXPECT_EQ(event.RewardGoalState.size(), 3);
}

TEST_F(EventRewardGoalManagerTest, TheWayBetweenTwoGoalsIsLogarithmic) {
  const struct {
    double Earned;
    int Reached;
    float ToNext;
  } cases[] = {{0, 0, 0}, {1, 0, 0}, {10, 1, 0}, {31.6228, 1, 0.5f}, {99.9, 1, 0.9996f}, {1000, 3, 1}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Earned);
    // No frame runs here, so the progress must come from the total itself and not from goals
    // already marked as cleared.
    event.countryState()->LifeTimeEarning = expected.Earned;
    const EventRewardProgress progress = EventRewardProgress::Of(event);
    EXPECT_EQ(progress.Reached, expected.Reached);
    EXPECT_NEAR(progress.ToNext(), expected.ToNext, 1e-4);
  }
}

TEST_F(EventRewardGoalManagerTest, ThePassIsOfferedNowAndThenButNeverBeforeTheFirstPause) {
  TimerManager& timers = *TimerManager::Instance();
  // Before the first pause has been started there is no offer at all, rather than one that is due
  // immediately.
  EXPECT_FALSE(EventManager::ShouldShowPremiumPassPurchaseForEvent(event));
  EventManager::RestartPremiumPassInitialPurchaseCooldown(*event.eventSetting());
  // 299 seconds are too few and two more are enough, so the first pause ends between 299 and 301.
  timers.AdvanceTimers(299);
  EXPECT_FALSE(EventManager::ShouldShowPremiumPassPurchaseForEvent(event));
  timers.AdvanceTimers(2);
  EXPECT_TRUE(EventManager::ShouldShowPremiumPassPurchaseForEvent(event));
  EventManager::RestartPremiumPassPurchaseCooldown(*event.eventSetting());
  EXPECT_FALSE(EventManager::ShouldShowPremiumPassPurchaseForEvent(event));
  timers.AdvanceTimers(601);
  // Bought after the second pause has been waited out, so the refusal rests on the pass and not on
  // the timer.
  event.SetHasPurchasedPremiumPass(true);
  EXPECT_FALSE(EventManager::ShouldShowPremiumPassPurchaseForEvent(event));
}

}  // namespace
}  // namespace Tovra
