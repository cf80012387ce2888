/*
 * Plays the shipped fair through its reward track, its vault offers and its end. The fixture makes
 * the vault sellable, starts the event, builds the screens and earns enough for two goals; tests
 * then raise the earnings, grant the pass or let the event run out. Most checks read the event's
 * state, which disappears once the rewards are paid, so its absence is how a test knows that the
 * event is over. The fair's settings are shared with other tests and must be put back afterwards.
 */
#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Button.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Hud/Events/GoalProgressDotList.h"
#include "game/UI/Popup/Events/PopupEventRewards.h"
#include "game/UI/Popup/Events/Track/PopupEventPremiumRewardList.h"
#include "game/UI/Popup/Events/Track/PopupPremiumEventRewards.h"
#include "game/UI/Popup/Events/Track/PopupVaultFinalOffer.h"
#include "game/UI/Popup/Events/Track/PremiumOfferSummary.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/UI/Popup/Store/StoreGoodsWidget.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;

constexpr std::int64_t Opening = 1'700'000'000;
// Thirty days in seconds, 2,592,000.
constexpr std::int64_t LongAgo = 30 * 86'400;
// Reaches the first two goals but not the third.
constexpr double ForTwoGoals = 3.5e6;
// The third pays gems.
constexpr double ForThreeGoals = 5e10;

// The shipped fair, which sells its vault.
class TrackTest : public EconomyTest {
 protected:
  TrackTest() {
    Layouts::Current().Define("Track", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupPremiumEventRewards"/><Use file="Screens/PopupPremiumVaultOffer"/>
      <Use file="Screens/PopupEventMilestonesCompleted"/><Use file="Screens/PopupVaultFinalOffer"/>
      <Use file="Screens/PopupEventStore"/><Use file="Screens/PopupEventRewards"/>
      <Use file="Hud/Tooltip"/></PopupController>)");
    SetNow(Opening);
    fair->SetStartTimestamp(Opening);
    Sell("com.quelmar.tovra.eventpremiumpass_01", "com.quelmar.tovra.eventpremiumplus",
         "com.quelmar.tovra.eventpremiumbonus");
    EventManager::StartCardEvent(fair->Key, false);
    StandAt(fair->Key);
    RunFrames(2);
    screens = Layouts::Instantiate("Track", World::Current().Root());
    GameEvents::Trigger_LocationChanged();
    Earn(ForTwoGoals);
  }
  // The setting outlives the fixture, so the product IDs and the start time changed by the
  // constructor are undone here.
  ~TrackTest() override {
    Sell("", "", "");
    fair->SetStartTimestamp(shippedStart);
  }

  // Empty IDs leave the vault with nothing to sell. It can be const because it changes only the
  // setting that fair points to.
  void Sell(const char* pass, const char* plus, const char* bonus) const {
    EventBalanceSetting& balance = *fair->BalanceSettings();
    balance.PremiumPassSkuID = pass;
    balance.PremiumPlusSkuID = plus;
    balance.PremiumBonusSkuID = bonus;
    balance.FinalOfferExtraLevels = 2;
  }
  // Sets the lifetime total instead of adding to it: Earn(ForThreeGoals) after the constructor
  // gives 5e10, whatever was there before. The two frames let the goals notice.
  void Earn(double total) {
    Event().countryState()->LifeTimeEarning = total;
    RunFrames(2);
  }
  // Takes the player out of the event, then moves its start thirty days back so that its time is
  // up. The event's state can outlive this call, until the final offer closes or finds nothing to
  // sell.
  void EndAtHome() {
    StandAt("1");
    fair->SetStartTimestamp(Opening - LongAgo);
    RunFrames(2);
  }
  bool IsOver() const { return !EventManager::FindEventState(fair->Key); }
  // Dereferences without a check, so it may be called only while IsOver() is false.
  EventState& Event() const { return *EventManager::FindEventState(fair->Key); }
  static bool IsVisible(std::string_view screen) { return Screens::IsVisible(screen); }

  Ptr<EventSetting> fair = EventManager::FindEventSetting("eventFair");
  // Must stay below fair, which it reads: members are initialised in the order of declaration. It
  // is read before the constructor's body overwrites the start time.
  std::int64_t shippedStart = fair->StartTimestamp();
  Ref<SceneObject> screens;
};

TEST_F(TrackTest, TheRewardsArePaidOnceAsTheLastOfferCloses) {
  Earn(ForThreeGoals);
  // Read after the third goal is reached and before the event ends, so the difference later is the
  // payout alone.
  const int gems = state->Gems();
  EndAtHome();
  Screens::Show("PopupVaultFinalOffer", {.Key = fair->Key});
  RunFrames(30);
  ASSERT_TRUE(IsVisible("PopupVaultFinalOffer"));
  EXPECT_FALSE(IsOver());
  EXPECT_EQ(state->Gems(), gems);

  // The second round hides a popup that has already closed and paid, and must add nothing: the sum
  // stays at gems + 3.
  for (int times = 0; times < 2; times++) PopupVaultFinalOffer::Instance()->Hide();
  EXPECT_TRUE(IsOver());
  EXPECT_EQ(state->Gems(), gems + 3);
  // The event's state is gone by now, so showing the offer again has nothing left to pay.
  Screens::Show("PopupVaultFinalOffer", {.Key = fair->Key});
  EXPECT_EQ(state->Gems(), gems + 3);
}

TEST_F(TrackTest, TheEventsStoreLeadsToTheVaultUntilItIsBought) {
  // Closes and reopens the store each time, so the goods are counted as a player would find them
  // on a new visit.
  const auto offers = [this] {
    Screens::HideAll();
    Screens::Show("PopupEventStore");
    RunFrames(30);
    return FindAllBelow<StoreGoodsWidget>(FindBelow<StoreGoodsSection>(*screens)->Object());
  };
  const auto beside = offers();
  ASSERT_EQ(beside.size(), 2u) << "and the gems in front";
  // Index 0 is the gems, index 1 the vault, whose Buy leads to another popup.
  beside[1]->Buy();
  EXPECT_TRUE(IsVisible("PopupPremiumVaultOffer"));
  Event().SetHasPurchasedPremiumPass(true);
  EXPECT_EQ(offers().size(), 1u);
}

TEST_F(TrackTest, OnlyPrizesWithDetailsTakeATouch) {
  Screens::Show("PopupEventRewards", {.Key = fair->Key});
  RunFrames(30);
  int touchable = 0;
  const auto cards = FindBelow<PopupEventRewardsCashGoalList>(*screens)->CurrentDisplayItems();
  for (const auto& card : cards) {
    // Among::All lets the search find the object on cards where it is inactive; its active flag
    // then tells the two kinds of card apart.
    const bool isStrain = FindNamed(card->Object(), "VisibleIfRewardsStrain", Among::All)->IsActive();
    EXPECT_EQ(FindOn<Button>(card->Object())->IsInteractable(), isStrain);
    touchable += isStrain;
  }
  // Both kinds of card must occur, or the check in the loop would have proved only one side.
  EXPECT_GT(touchable, 0);
  EXPECT_LT(touchable, std::ssize(cards));
}

TEST_F(TrackTest, WithNothingToSellTheRewardsArePaidAtOnce) {
  // Comes before the event ends, so the final offer finds no product, stays closed and settles the
  // event at once.
  Sell("", "", "");
  EndAtHome();
  Screens::Show("PopupVaultFinalOffer", {.Key = fair->Key});
  EXPECT_FALSE(IsVisible("PopupVaultFinalOffer"));
  EXPECT_TRUE(IsOver());
}

TEST_F(TrackTest, TheLastOfferSellsWhatThePlayerLacks) {
  using enum VaultOfferViews;
  // Without the pass the view is Plus, with it Boost. Reaching all goals or the simple flow gives
  // Default, here with the pass still missing. Each round sets all three inputs, so no case
  // depends on the one before.
  const struct {
    bool HasPass, HasAllGoals, IsSimple;
    VaultOfferViews View;
  } cases[] = {{false, false, false, Plus},
               {true, false, false, Boost},
               {false, true, false, Default},
               {false, false, true, Default}};
  for (const auto& expected : cases) {
    Event().SetHasPurchasedPremiumPass(expected.HasPass);
    for (const auto& goal : Event().RewardGoalState) goal->HasHitTargetValue = expected.HasAllGoals;
    fair->BalanceSettings()->SimplifyFinalOfferFlow = expected.IsSimple;
    EXPECT_EQ(PopupVaultFinalOffer::ViewFor(Event()), expected.View);
  }
  // The fixture's destructor does not reset this flag, so the test does.
  fair->BalanceSettings()->SimplifyFinalOfferFlow = false;
}

TEST_F(TrackTest, AnOfferSumsUpWhatManyGoalsBringOfOneKind) {
  std::vector<Ptr<EventRewardDrop>> rewards;
  // The values are text but have to be added as numbers: "1" and "2" make one row of "3", not
  // "12".
  for (const char* count : {"1", "2"}) {
    rewards.push_back(MakePtr<EventRewardDrop>());
    rewards.back()->mRewardType = "SkillPoints";
    rewards.back()->mRewardValue = count;
  }
  const auto rows = PremiumOfferSummary::FromRewards(rewards);
  ASSERT_EQ(rows.size(), 1u);
  EXPECT_EQ(rows[0].Description, "Research Points");
  EXPECT_EQ(rows[0].Quantity, "3");
}

TEST_F(TrackTest, WhoeverClosesTheTrackEarlyIsCongratulatedTheNextTime) {
  // Far above the last goal's target, which the next line confirms.
  Earn(1e300);
  ASSERT_TRUE(Event().HasClearedAllGoals());
  Screens::Show("PopupPremiumEventRewards");
  RunFrames(30);
  EXPECT_FALSE(IsVisible("PopupEventMilestonesCompleted"));
  // After thirty frames the congratulation has not come yet, so hiding the track now is the early
  // closing that the next visit must make up for.
  PopupPremiumEventRewards::Instance()->Hide();
  Screens::Show("PopupPremiumEventRewards");
  RunFrames(30);
  EXPECT_TRUE(IsVisible("PopupEventMilestonesCompleted"));
}

TEST_F(TrackTest, TheHudLightsAGoalsDotAlsoWhileEarlierGoalsAreNews) {
  SceneObject& bar = Layouts::Instantiate("Hud/EventGoals", World::Current().Root());
  RunFrames(2);
  // The track is not opened in this test, so the first two goals are still uncelebrated when the
  // third, at index 2, is reached.
  Earn(ForThreeGoals);
  EXPECT_TRUE(FindNamed(FindAllBelow<GoalProgressDot>(bar)[2]->Object(), "DotOnIcon"));
}

TEST_F(TrackTest, EachGoalIsCelebratedOnceAndTheLocksOpenWithThePass) {
  const auto& goals = Event().RewardGoalState;
  ASSERT_GT(goals.size(), 2u);
  EXPECT_TRUE(goals[1]->HasHitTargetValue && !goals[1]->HasSeenTrophyAnimation);
  Screens::Show("PopupPremiumEventRewards");
  RunFrames(60);
  EXPECT_TRUE(goals[0]->HasSeenTrophyAnimation && goals[1]->HasSeenTrophyAnimation);
  // The third goal is not reached yet, so opening the track must not mark it as seen.
  EXPECT_FALSE(goals[2]->HasSeenTrophyAnimation);

  // Found while the lock still shows and kept by reference, so the same object can be checked
  // after it has opened.
  const SceneObject& lock =
      *FindNamed(FindBelow<PopupEventPremiumRewardListItem>(*screens)->Object(), "Lock");
  EXPECT_TRUE(lock.IsActiveInTree());
  Event().SetHasPurchasedPremiumPass(true);
  RunFrames(90);
  FindBelow<PopupEventPremiumRewardListItem>(*screens)->PremiumItemTapped();
  EXPECT_FALSE(FindOn<ClipPlayer>(lock)->IsPlaying("shake"))
      << "It is open, and nothing more is to be bought.";
  // The third goal is reached with the track open. Ninety frames, not the two of Earn, leave the
  // animations time to finish before the lock is checked.
  Event().countryState()->LifeTimeEarning = ForThreeGoals;
  RunFrames(90);
  EXPECT_FALSE(lock.IsActiveInTree());
  EXPECT_TRUE(goals[0]->HasSeenUnlockAnimation);
}

}  // namespace
}  // namespace Tovra
