/*
 * Checks how the controller stacks, shows and hides screens, using three copies of a small trial
 * screen that counts what happens to it. The controller gives out the canvas orders and raises an
 * event when the stack changes, while each screen subscribes and redraws only for the time it is
 * open. Tests of fast tapping add the input filter themselves, because the fixture has none.
 * Others count allocations and work per frame.
 */
#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Interface/Button.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Input/FilteredInputModule.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"
#include "tests/support/TouchTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;

struct TrialScreen final : BasePopup<TrialScreen> {
  void OnShow() override {
    GameEvents::OnInventoryClosed.Subscribe(Showing(), [this] { Heard++; });
    // Two causes may ask for this redraw: the event and a changed Value. The gems event is not
    // raised in these tests, so OtherDrawings counts just the first drawing of each showing.
    KeepFresh([this] { Drawings++; }, {GameEvents::OnGearsAdded, [this] { return Value; }});
    KeepFresh([this] { OtherDrawings++; }, {GameEvents::OnGemsAdded});
  }
  void OnHide() override {
    Hides++;
    if (Successor) Successor->Show();
  }
  void StepWhileVisible() override { Steps++; }

  Ref<TrialScreen> Successor;
  int Heard = 0, Hides = 0, Steps = 0;
  int Value = 0, Drawings = 0, OtherDrawings = 0;
};
const ComponentRegistration<TrialScreen> RegisteredTrialScreen;

class PopupControllerTest : public TouchTest {
 protected:
  PopupControllerTest() {
    Build(
        R"(<PopupController name="Screens"><with><ScreenCanvas layer="UI [Popups]"/></with></PopupController>)");
    // The canvas and the sorting group lie 5 above the order of their screen, and of the two
    // buttons Collect alone answers at once. The tests rely on both.
    Layouts::Current().Define("Trial", R"(<TrialScreen anchor="fill"><Use file="Kit/Screen" title="Trial">
      <Canvas><with><PopupCanvasOffset OrderOffset="5"/></with></Canvas>
      <SortingGroup><with><SortingGroupSortFromCanvasOffset OrderOffset="5"/></with></SortingGroup>
      <Use file="Kit/Button" name="Pay" position="-300 0"/>
      <Use file="Kit/Button" name="Collect" position="300 0" answersAtOnce="true"/>
      <TooltipComponent name="Tooltip"/></Use></TrialScreen>)");
    // The three screens share the name TrialScreen, and Screens finds the last one added by it,
    // which is c.
    for (Ref<TrialScreen>* screen : {&a, &b, &c}) *screen = AddScreen();
    GameEvents::OnPopupStateChanged.Subscribe(Controller(), [this] { events++; });
  }

  static PopupController& Controller() { return *PopupController::Instance(); }
  static Ref<TrialScreen> AddScreen() {
    return FindOn<TrialScreen>(Layouts::Instantiate("Trial", Object("Screens")));
  }
  std::vector<int> Orders() const {
    return {a->RootCanvas()->Key().Order, b->RootCanvas()->Key().Order, c->RootCanvas()->Key().Order};
  }

  Ref<TrialScreen> a, b, c;
  int events = 0;
};

// Visible screens get 50, 100 and 150 from bottom to top, hidden ones -100. Showing a again lifts
// it from the bottom instead of adding an entry. When b leaves, c falls to 50 and a to 100, so the
// canvas within a lies at 100 + 5. Four shows and one hide make five events.
TEST_F(PopupControllerTest, TheScreenShownLastIsOnTopAndTheOrdersCloseUpWhenOneLeaves) {
  for (const auto& screen : {a, b, c, a}) screen->Show();
  EXPECT_THAT(Orders(), ElementsAre(150, 50, 100));
  EXPECT_EQ(Controller().TopMostPopup(), Ref<IPopup>(a));

  b->Hide();
  EXPECT_THAT(Orders(), ElementsAre(100, -100, 50));
  EXPECT_EQ(FindBelow<Canvas>(*a->Frame())->Key().Order, 105);
  EXPECT_EQ(FindBelow<SortingGroup>(*a->Frame())->sorting().Over({}).Order, 106);
  EXPECT_EQ(events, 5);

  // With DisableAutoSort b opens but keeps its -100 and takes up no step among the others. It is
  // still the top one once c is gone, since it was shown after a.
  b->DisableAutoSort = true;
  b->Show();
  c->Show();
  EXPECT_THAT(Orders(), ElementsAre(50, -100, 100));

  c->Object().Destroy();
  EXPECT_EQ(Controller().TopMostPopup(), Ref<IPopup>(b));
  EXPECT_FALSE(Screens::Exists("TrialScreen"));
}

TEST_F(PopupControllerTest, AScreenSpringsOpenAndOnlyTheTopOneTakesTheTapThatClosesIt) {
  a->Show();
  EXPECT_TRUE(Screens::Show("TrialScreen"));
  // PopupStore is a known name without a screen here and fails silently; a misspelled name is
  // logged.
  EXPECT_FALSE(Screens::Show("PopupStore"));
  EXPECT_THAT(TakeLog(), testing::IsEmpty());
  EXPECT_FALSE(Screens::Show("PopupStoer"));
  EXPECT_THAT(TakeLog(), ElementsAre(testing::HasSubstr("there is no screen PopupStoer")));
  EXPECT_EQ(c->Frame()->transform().Scale(), Vector2{});
  EXPECT_FALSE(FindNamed(c->Object(), "Tooltip"));
  RunFor(0.5);
  EXPECT_EQ(c->Frame()->transform().Scale(), (Vector2{1, 1}));
  // Nothing has been hidden yet, so the time must read as long ago, though only half a second has
  // run.
  EXPECT_GT(Controller().TimeSincePopupHidden(), 1);

  finger.Tap(*FindNamed(c->Object(), "Close"));
  EXPECT_FALSE(Screens::IsVisible("TrialScreen"));
  EXPECT_TRUE(a->IsVisible());
  EXPECT_LT(Controller().TimeSincePopupHidden(), 0.1);
}

TEST_F(PopupControllerTest, TheSecondTapOfADoubleTapReachesNoScreenThatTheFirstHasOpenedOrUncovered) {
  Object("Screens").Add<FilteredInputModule>();
  for (const auto& screen : {b, a}) {
    screen->UseShowAnimation = false;
    screen->Show();
  }
  RunFrames();
  const Vector2 close = FindNamed(a->Object(), "Close")->transform().WorldPosition();
  const auto tapClose = [&] { finger.Tap(close); };
  tapClose();
  EXPECT_TRUE(a->IsVisible());
  RunFor(0.3);
  tapClose();
  tapClose();
  EXPECT_FALSE(a->IsVisible());
  EXPECT_TRUE(b->IsVisible());
  RunFor(0.3);
  tapClose();
  EXPECT_FALSE(b->IsVisible());
}

TEST_F(PopupControllerTest, ATapMeansWhatStoodThereWhenItsFingerTappedUnlessAllIsHarmless) {
  Object("Screens").Add<FilteredInputModule>();
  a->UseShowAnimation = false;
  SceneObject& pay = *FindNamed(a->Object(), "Pay", Among::All);
  SceneObject& collect = *FindNamed(a->Object(), "Collect", Among::All);
  std::string clicks;
  for (SceneObject* object : {&pay, &collect})
    FindOn<Button>(*object)->OnClick.Subscribe(*a, [&clicks, object] { clicks += object->Name(); });
  const auto tap = [&](const SceneObject& object) {
    finger.Tap(object);
    return std::exchange(clicks, {});
  };
  const auto tapOnceItIsOpen = [&](const SceneObject& object, double seconds) {
    a->Show();
    RunFor(seconds);
    const std::string clicked = tap(object);
    a->Hide();
    RunFor(2);
    return clicked;
  };
  tapOnceItIsOpen(pay, 0.5);

  // The screen is closed, so this clicks nothing and merely makes Pay's place the last one tapped.
  // Pay then refuses after 0.3 seconds and answers after 0.5.
  tap(pay);
  EXPECT_EQ(tapOnceItIsOpen(pay, 0.3), "");
  tap(pay);
  EXPECT_EQ(tapOnceItIsOpen(pay, 0.5), "Pay") << "He has had the time to read it.";
  tap(collect);
  EXPECT_EQ(tapOnceItIsOpen(pay, 0.3), "Pay") << "He has aimed at it.";
  tap(collect);
  EXPECT_EQ(tapOnceItIsOpen(collect, 0.3), "Collect");
  // A drag is no tap: the place tapped last remains that of Collect, or Pay would refuse below.
  finger.Press(pay);
  finger.MoveTo(collect.transform().WorldPosition());
  finger.Release();
  EXPECT_EQ(tapOnceItIsOpen(pay, 0.3), "Pay") << "He has scrolled.";

  a->Show();
  RunFor(1);
  EXPECT_EQ(tap(pay), "Pay");
  EXPECT_EQ(tap(pay), "Pay") << "It has been there all the time.";
  // A dialog that at once asks something else.
  a->Hide();
  a->Show();
  RunFor(0.3);
  EXPECT_EQ(tap(pay), "");
  // An answer that comes late.
  pay.SetActive(false);
  RunFor(0.5);
  // The wait starts when the button itself appears: the screen has been open for 0.8 seconds, Pay
  // for none.
  pay.SetActive(true);
  EXPECT_EQ(tap(pay), "");
}

TEST_F(PopupControllerTest, WhatAScreenHasUncoveredTakesNoTapWhereThatWasTappedLastAndAnswersElsewhere) {
  Object("Screens").Add<FilteredInputModule>();
  int payments = 0;
  SceneObject& pay = *FindNamed(b->Object(), "Pay", Among::All);
  FindOn<Button>(pay)->OnClick.Subscribe(*b, [&] { payments++; });
  for (const char* name : {"Pay", "Collect"})
    FindOn<Button>(*FindNamed(a->Object(), name, Among::All))->OnClick.Subscribe(*a, [this] { a->Hide(); });
  b->Show();
  const auto payAfterClosing = [&](const char* name, double seconds) {
    a->Show();
    RunFor(1);
    finger.Tap(*FindNamed(a->Object(), name));
    RunFor(seconds);
    finger.Tap(pay);
    return std::exchange(payments, 0);
  };
  // The Pay buttons of a and b share a place, so after the closing tap b's still refuses at 0.4
  // seconds and answers at 0.5. If Collect has closed a, the finger comes from elsewhere and 0.1
  // is enough.
  EXPECT_EQ(payAfterClosing("Pay", 0.4), 0);
  EXPECT_EQ(payAfterClosing("Pay", 0.5), 1);
  EXPECT_EQ(payAfterClosing("Collect", 0.1), 1);
}

TEST_F(PopupControllerTest, AScreenDrawsAPartAnewOnceAFrameAndOnlyWhileItIsVisible) {
  const auto change = [this] {
    GameEvents::OnGearsAdded.Raise(1);
    GameEvents::OnGearsAdded.Raise(1);
    a->Value++;
  };
  change();
  // Each showing draws once on opening and once for the change, whose two events and new value
  // fall into one frame: 2, then 4. A change while hidden draws nothing; the next opening covers
  // it.
  for (const int drawings : {2, 4}) {
    a->Show();
    change();
    RunFrames(3);
    EXPECT_EQ(a->Drawings, drawings);
    EXPECT_EQ(a->OtherDrawings, drawings / 2);
    EXPECT_EQ(AllocationsDuring([&] { a->StepShowing(); }), 0);

    a->Hide();
    change();
    RunFrames(3);
    EXPECT_EQ(a->Drawings, drawings);
  }
}

TEST_F(PopupControllerTest, HidingThoseAboveAScreenTouchesOnlyTheOpenOnes) {
  for (const auto& screen : {a, b, c}) screen->Show();
  b->Hide();
  Controller().HideUntilPopup(*a);
  EXPECT_THAT((std::vector{a->Hides, b->Hides, c->Hides}), ElementsAre(0, 1, 1));
}

TEST_F(PopupControllerTest, HidingAllLeavesNothingOpenEvenIfScreensOpenEachOther) {
  a->Successor = b;
  // In the second round a and b would open each other without end if HideAll let a screen return
  // that it has just hidden. Each one therefore hides once a round. That refusal ends with the
  // call, as the last Show proves.
  for (const Ref<TrialScreen>& successorOfB : {Ref<TrialScreen>(), a}) {
    b->Successor = successorOfB;
    a->Show();
    c->Show();
    events = 0;
    Controller().HideAll();
    EXPECT_THAT(Orders(), ElementsAre(-100, -100, -100));
    EXPECT_FALSE(Controller().IsPopupVisible());
    // Three hide, one opens, and the last event stands for all.
    EXPECT_EQ(events, 5);
  }
  EXPECT_THAT((std::vector{a->Hides, b->Hides, c->Hides}), ElementsAre(2, 2, 2));

  events = 0;
  Controller().HideAll();
  EXPECT_EQ(events, 0);
  a->Show();
  EXPECT_TRUE(a->IsVisible());
}

// The second Show must not subscribe again. In the second round the screen is closed, so neither
// the event nor the frame counts.
TEST_F(PopupControllerTest, AScreenListensAndStepsOnceWhileItIsOpenHoweverOftenItWasShown) {
  a->Show();
  a->Show();
  for (int round = 0; round < 2; round++) {
    GameEvents::Trigger_InventoryClosed();
    RunFrames();
    a->Hide();
  }
  EXPECT_EQ(a->Heard, 1);
  EXPECT_EQ(a->Steps, 1);
}

TEST_F(PopupControllerTest, AnOpenScreenHearsNothingOnceItIsDestroyedThoughItsMemoryLastsForTheFrame) {
  a->Show();
  // Stays readable after Destroy until the frame ends, so no frame may run before the check.
  const TrialScreen& screen = *a;
  a->Object().Destroy();
  GameEvents::Trigger_InventoryClosed();
  EXPECT_EQ(screen.Heard, 0);
}

// Of several screens of one type the first is found. The swap removes the hidden a at once, but
// keeps the open b through the frames until it hides.
TEST_F(PopupControllerTest, AScreenThatIsOpenMakesRoomForAnotherOnceItHasHidden) {
  EXPECT_EQ(Controller().FindLocalPopupMatchingType(c->Object()), Ref<SceneObject>(a->Object()));
  EXPECT_FALSE(Controller().FindLocalPopupMatchingType(Controller().Object()));
  b->Show();
  for (const auto& screen : {a, b}) Controller().SwapInNewPopup(screen->Object());
  EXPECT_FALSE(a);
  RunFrames(3);
  ASSERT_TRUE(b);
  b->Hide();
  RunFrames(2);
  EXPECT_FALSE(b);
}

TEST_F(PopupControllerTest, AHundredAndThirtyHiddenScreensCostNothing) {
  // Three frames let pending work run out before the counters are reset and ten are measured.
  const auto workOfFrames = [this] {
    RunFrames(3);
    Counters::Work = {};
    EXPECT_EQ(AllocationsDuring([this] { RunFrames(10); }), 0);
    return Counters::Work;
  };
  for (const auto& screen : {a, b, c}) screen->Object().Destroy();
  const Counters::WorkCounts withNone = workOfFrames();

  for (int count = 0; count < 130; count++) AddScreen()->Show();
  RunFrames();
  Controller().HideAll();
  EXPECT_EQ(workOfFrames(), withNone);
  EXPECT_TRUE(application.Drawing().Quads().empty());
}

}  // namespace
}  // namespace Tovra
