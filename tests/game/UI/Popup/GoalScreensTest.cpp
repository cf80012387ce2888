/*
 * Plays the goals and daily gifts screens against a hand-set clock and saved state. The fixture
 * builds the HUD goals and both popups from one layout. The tests then change a goal, a purchase
 * or the day, run frames so that the widgets can follow, and read tabs, rows and labels back from
 * the tree under the screens field. Much of it checks that repeated taps pay once and that lists
 * change their order only when the screen is opened again.
 */
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/Goals/DailyGoalProgressAlert.h"
#include "game/UI/Popup/Goals/DailyGoalWidget.h"
#include "game/UI/Popup/Goals/DailyRewardItem.h"
#include "game/UI/Popup/Goals/GoalRewardWidget.h"
#include "game/UI/Popup/Goals/PopupDailyRewards.h"
#include "game/UI/Popup/Goals/PopupGoalsTabbed.h"
#include "game/UI/Widgets/UITabController.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;

constexpr std::int64_t Day = 86'400;
// One hour into day 20,000, so adding Day lands at the same hour of the next day and crosses
// exactly one day boundary.
constexpr std::int64_t Now = 20'000 * Day + 3600;

// The shipped goals and gifts, for a player with two towns.
class GoalScreensTest : public EconomyTest {
 protected:
  // The clock and the two unlocked towns are set before the screens are instantiated, so the
  // widgets find them in place from their first frame.
  GoalScreensTest() {
    Layouts::Current().Define("GoalScreens",
                              R"(<Object><Object><with><ScreenCanvas/></with><Use file="Hud/Goals"/></Object>
      <PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupGoalsTabbed"/><Use file="Screens/PopupDailyRewards"/></PopupController></Object>)");
    SetNow(Now);
    StandAt("2").IsUnlocked = true;
    StandAt("1").IsUnlocked = true;
    RunFrames(2);
    screens = Layouts::Instantiate("GoalScreens", World::Current().Root());
    RunFrames(2);
  }

  // An empty tab asks for no page and leaves the choice to the screen. A named tab is passed on as
  // the key and must win.
  void Open(const std::string& tab = "") {
    Screens::Show("PopupGoalsTabbed", {.Key = tab});
    RunFrames(60);
  }
  void Close() {
    Screens::HideAll();
    RunFrames(2);
  }
  // Whatever it asks for.
  void Reach(std::size_t number) {
    // Target and start drop by the same amount, so the span between them stays as it was. With a
    // target of 100, a start of 0 and a current value of 30, left is 70: the target becomes 30,
    // the start -70, and the span is still 100.
    GoalState& goal = *Slot(number)->goalState;
    const double left = goal.TargetValue - goal.CurrentValue();
    goal.TargetValue -= left;
    goal.ValueAtStart -= left;
    RunFrames(12);
  }
  // The number is an index from zero. A number past the last slot throws instead of reading beyond
  // the list.
  static const Ptr<GoalSlotState>& Slot(std::size_t number) {
    return MainGameGoalManager::AllGoalSlots().at(number);
  }
  template <class T>
  Ref<T> First() const {
    // Among::All makes the search reach inactive objects too. HasAlert relies on it, as it must
    // find the alert in order to see that it is inactive.
    return FindBelow<T>(*screens, Among::All);
  }
  const std::string& Tab() const { return First<UITabController>()->SelectedTab(); }
  const std::vector<Ptr<GoalSlotState>>& Rows() const {
    return First<DailyGoalWidgetListController>()->DataItems();
  }
  bool HasAlert() const { return First<DailyGoalProgressAlert>()->Object().IsActive(); }

  Ref<SceneObject> screens;
};

TEST_F(GoalScreensTest, GiftsOfCashPromiseMoreAsSoonAsAHigherProfitIsBought) {
  Bench::BuildBusiness({.LocationId = "1"});
  // The gifts around that day are in sight, and some are of cash.
  state->Challenges->DailyRewardCollectIndex = 27;
  const auto texts = [this] {
    std::vector<std::string> all;
    for (const auto& gift : FindAllBelow<DailyRewardItem>(*screens))
      for (const auto& label : FindAllBelow<Label>(gift->Object())) all.push_back(label->Text());
    return all;
  };
  for (const char* screen : {"PopupGoalsTabbed", "PopupDailyRewards"}) {
    // Put back at the start of each round. Otherwise the second screen would open with the
    // purchase already made, and its texts would have no reason to change.
    state->Commerce->HasPurchasedPermanentProfitMult = false;
    RateMarks::ProfitMultipliersChanged();
    Screens::Show(screen, {.Key = "DailyRewards"});
    RunFrames(60);
    const auto before = texts();
    state->Commerce->HasPurchasedPermanentProfitMult = true;
    RateMarks::ProfitMultipliersChanged();
    // The screen stays open across the purchase, so the new texts must come from a refresh and not
    // from opening it anew.
    RunFrames(2);
    EXPECT_NE(texts(), before) << screen;
    Close();
  }
}

TEST_F(GoalScreensTest, ItOpensWhereSomethingWaitsUnlessAPageIsAskedFor) {
  Open();
  EXPECT_EQ(Tab(), "DailyGoals");
  Open("DailyRewards");
  EXPECT_EQ(Tab(), "DailyRewards");
  // Shown again without closing in between, so the page in view must stay.
  Open();
  EXPECT_EQ(Tab(), "DailyRewards");
  Close();
  Open();
  EXPECT_EQ(Tab(), "DailyRewards");
  // Collecting the gift is all that differs between this opening and the next, so it accounts for
  // the change from DailyRewards to DailyGoals.
  First<DailyRewardItem>()->OnClicked();
  Close();
  Open();
  EXPECT_EQ(Tab(), "DailyGoals");
}

TEST_F(GoalScreensTest, AGoalPaysOnceAndKeepsItsPlaceUntilTheScreenOpensAnew) {
  // Reached before the screen opens, because the order of the rows is settled at opening and this
  // goal has to come first.
  Reach(3);
  Open("DailyGoals");
  ASSERT_EQ(Rows().front(), Slot(3));
  const Ref<DailyGoalWidget> row = First<DailyGoalWidget>();
  // Three taps on one widget must add the points of a single claim, which the next check compares
  // with one GoalPointDrop.
  for (int tap = 0; tap < 3; tap++) row->OnClaimButtonClicked();
  EXPECT_EQ(MainGameGoalManager::GetDailyGoalPoints(), Slot(3)->goalState->GoalPointDrop);
  RunFrames(5);
  // A paid row stays under the finger while the screen is open. It moves to the end only with the
  // next opening.
  EXPECT_EQ(Rows().front(), Slot(3));
  Close();
  Open("DailyGoals");
  EXPECT_EQ(Rows().back(), Slot(3));

  // One goal's points are enough for the first chest. The second click must add neither another
  // claimed entry nor another count to the total.
  const Ref<GoalRewardWidget> chest = First<GoalRewardWidget>();
  chest->OnClicked();
  chest->OnClicked();
  EXPECT_EQ(state->Challenges->DailyGoalRewardsClaimed.size(), 1);
  EXPECT_EQ(state->Totals->TotalGoalRewardsClaimed, 1);

  SetNow(Now + Day);
  RunFrames(5);
  // On the new day the rows must hold the manager's slots of that moment, each once. Their order
  // is left open.
  EXPECT_THAT(Rows(), testing::UnorderedElementsAreArray(MainGameGoalManager::AllGoalSlots()));
}

TEST_F(GoalScreensTest, AGoalExplainsItselfWhereItsTitleDoesNot) {
  for (const auto& [id, explanation] :
       {std::pair("managers", "Each of them counts again after a rest"), std::pair("gift", "")}) {
    // All slots get the same goal id, so it doesn't matter which slot the first row shows.
    for (const auto& slot : MainGameGoalManager::AllGoalSlots()) slot->goalState->GoalId = id;
    Open("DailyGoals");
    const Ref<SceneObject> label = FindNamed(First<DailyGoalWidget>()->Object(), "SubTitleLabel", Among::All);
    EXPECT_EQ(FindOn<Label>(*label)->Text(), explanation);
    // The first character of an empty text is the terminating zero, so an empty explanation
    // expects a hidden label.
    EXPECT_EQ(label->IsActive(), *explanation != 0);
    Close();
  }
}

TEST_F(GoalScreensTest, EachChestHasAnEqualShareOfTheBar) {
  // Each chest owns an equal part of the bar, and points fill the part of the next chest in
  // proportion. With 10, 25 and 50 required, 30 points pass two chests and make 5 of the 25 points
  // to the third: (2 + 0.2) / 3 = 0.7333. Points beyond the last chest stop at 1, and an empty
  // list gives 0.
  const struct {
    std::vector<int> Required;
    int Points;
    float Fill;
  } cases[] = {{{10, 25, 50}, 0, 0},
               {{10, 25, 50}, 5, 1 / 6.0f},
               {{10, 25, 50}, 10, 1 / 3.0f},
               {{10, 25, 50}, 30, 0.7333f},
               {{10, 25, 50}, 60, 1},
               {{20, 40}, 15, 0.375f},
               {{}, 5, 0}};
  for (const auto& [required, points, fill] : cases)
    EXPECT_NEAR(GoalRewardWidgetListController::FillAmount(required, points), fill, 1e-4) << points;
}

TEST_F(GoalScreensTest, TheChestsAreTheSameAtAnEvent) {
  const auto pictures = [this] {
    Open("DailyGoals");
    // Sprites are compared by pointer, so the event must use the very same pictures in the same
    // order.
    std::vector<const Sprite*> sprites;
    for (const auto& image : FindAllBelow<Image>(First<GoalRewardWidget>()->Object(), Among::All))
      sprites.push_back(image->sprite());
    Close();
    return sprites;
  };
  const auto atHome = pictures();
  StandAt("eventFair");
  EXPECT_EQ(pictures(), atHome);
}

TEST_F(GoalScreensTest, AGiftIsCollectedOnceFromEitherCalendar) {
  Open("DailyRewards");
  const Ref<DailyRewardItem> today = First<DailyRewardItem>();
  today->OnClicked();
  today->OnClicked();
  EXPECT_EQ(state->Totals->TotalDailyLoginRewardsClaimed, 1);
  // A day later the next gift is due, so the total of 2 means one gift from each calendar in spite
  // of the double clicks.
  SetNow(Now + Day);
  Close();
  Screens::Show("PopupDailyRewards");
  RunFrames(5);
  PopupDailyRewards& calendar = *PopupDailyRewards::Instance();
  calendar.CollectButtonClicked();
  calendar.CollectButtonClicked();
  EXPECT_EQ(state->Totals->TotalDailyLoginRewardsClaimed, 2);
  EXPECT_FALSE(calendar.IsVisible());
}

TEST_F(GoalScreensTest, EveryGiftSaysWhatItIsAndHasAPicture) {
  std::vector<std::string> firstWeek;
  for (const auto& day : DailyRewardManager::GetAllDailyRewards()) {
    // Only the first seven days are compared word for word and in order, while the icon is checked
    // for every day in the loop.
    if (day->Day <= 7) firstWeek.push_back(day->RewardText());
    EXPECT_TRUE(day->IconSprite()) << day->Key;
  }
  using testing::MatchesRegex;
  EXPECT_THAT(firstWeek, testing::ElementsAre(MatchesRegex("[0-9]+ Tokins"), MatchesRegex("[0-9]+ Gems"),
                                              MatchesRegex("2x Profit .[0-9]+h."),
                                              MatchesRegex("[0-9]+ Research Points"), "Manager Bag",
                                              MatchesRegex("[0-9]+ Tokins"), "Studded Crate"));
}

TEST_F(GoalScreensTest, AReachedGoalTellsOfItselfOnceWhileNothingElseShows) {
  Open("DailyGoals");
  Reach(1);
  Reach(2);
  RunFrames(60);
  EXPECT_FALSE(HasAlert());
  // Goal 1 is collected while the screen is open, which leaves goal 2 as the one still to be
  // announced after closing.
  EXPECT_TRUE(MainGameGoalManager::CollectDailyGoalSlot(*Slot(1)));
  Close();
  RunFrames(15);
  EXPECT_TRUE(HasAlert());
  RunFrames(150);
  EXPECT_FALSE(HasAlert());
  // A further wait shows that the same goal isn't announced a second time.
  RunFrames(60);
  EXPECT_FALSE(HasAlert());

  Reach(4);
  EXPECT_FALSE(Screens::IsAnyVisible());
  RunFrames(40);
  First<DailyGoalProgressAlert>()->ButtonOnClick();
  EXPECT_TRUE(PopupGoalsTabbed::Instance()->IsVisible());
  EXPECT_EQ(Tab(), "DailyGoals");
}

TEST_F(GoalScreensTest, ItCostsNoMemoryToWatchAGoalGrow) {
  GoalState& goal = *Slot(2)->goalState;
  // A fresh state drops whatever the slot held before, so progress counts from zero.
  goal = GoalState();
  goal.GoalId = "spend-cash";
  goal.Data = "1";
  goal.TargetValue = 123.4e9;
  Open("DailyGoals");
  // The rows have their own order, so the slot's position is looked up before asking for its
  // widget.
  const auto row = std::ranges::find(Rows(), Slot(2)) - Rows().begin();
  const auto progress = [&] {
    return FindNamed(First<DailyGoalWidgetListController>()->DisplayItem(row)->Object(), "ProgressLabel",
                     Among::All);
  };
  const auto play = [this] {
    for (int frame = 0; frame < 120; frame++) {
      GameEvents::Trigger_CashRemoved("1", 123.4e6);
      RunFrames();
    }
  };
  // This first run brings one-time allocations to an end before counting starts, and makes the
  // progress to be read: 120 frames of 123.4 million are 14.808 billion, shown as 14.8B.
  play();
  // The game looks at one goal a frame.
  RunFrames(10);
  EXPECT_EQ(FindOn<Label>(*progress())->Text(), "14.8B / 123.4B");
  EXPECT_EQ(AllocationsDuring(play), 0);
}

}  // namespace
}  // namespace Tovra
