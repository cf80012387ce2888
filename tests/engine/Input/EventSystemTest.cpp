/*
 * Plays fingers and a wheel against a scene in which the button Row lies inside List, and checks
 * who hears of them. Row takes presses and clicks, while drags, wheel turns, hovering and
 * selection pass up to the List component, which records them for the tests to compare.
 */
#include "bench/samples/Allocations.h"
#include "engine/Input/Delivery.h"
#include "engine/Input/EventSystem.h"
#include "engine/Interface/Button.h"
#include "tests/support/TouchTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct List : Component, DragHandler, WheelHandler, HoverHandler, SelectionHandler {
  void OnBeginDrag(Pointer&) override { Calls.push_back("begin"); }
  void OnDrag(Pointer&) override { Calls.push_back("drag"); }
  void OnEndDrag(Pointer&) override { Calls.push_back("end"); }
  void OnWheel(Pointer& pointer) override { Scrolled += pointer.Scroll.Y; }
  void OnPointerEnter(Pointer&) override { Fingers++; }
  void OnPointerExit(Pointer&) override { Fingers--; }
  void OnSelect() override { IsSelected = true; }
  void OnDeselect() override { IsSelected = false; }

  std::vector<std::string> Calls;
  float Scrolled = 0;
  int Fingers = 0;
  bool IsSelected = false;
};

struct NameFilter : Component, InputModule {
  bool IsBlocked(const Pointer& pointer) const override {
    return !pointer.Hit || pointer.Hit->Name() != Name;
  }

  std::string Name;
};

// Passes presses on to all that lies under it.
struct Veil : Component, PressHandler {
  void OnPointerDown(Pointer& pointer) override {
    std::vector<Ref<SceneObject>> hits;
    EventSystem::Current().FindHits(pointer.Position, hits);
    for (const Ref<SceneObject>& hit : hits) {
      // Skipping its own object keeps the press from coming back here without end. The exception
      // is thrown after the loop, so the others have their press by then.
      if (hit.Get() != &Object()) Delivery::Send(hit, &PressHandler::OnPointerDown, pointer);
    }
    throw std::runtime_error("torn veil");
  }
};

class EventSystemTest : public TouchTest {
 protected:
  EventSystemTest() {
    Build(
        R"(<Image name="List" size="600 600"><Image name="Row" size="400 200"><with><Button/></with></Image></Image>)");
    list = Object("List").Add<List>();
    Get<Button>("Row").OnClick.Subscribe(*list, [this] { clicks++; });
  }

  Ref<List> list;
  int clicks = 0;
};

TEST_F(EventSystemTest, AWobbleStillClicksButADragTakesThePressAway) {
  finger.Press(Object("Row"));
  finger.MoveTo({0, 15});
  finger.Release();
  EXPECT_EQ(clicks, 1);
  EXPECT_THAT(list->Calls, IsEmpty());

  // At this density the same 15 units pass the drag threshold. The press is then gone for good, so
  // returning to the start does not click. The move that begins the drag also counts as its first
  // drag.
  platform.SetScreenDensity(96);
  finger.Press(Object("Row"));
  finger.MoveTo({0, 15});
  EXPECT_FALSE(Get<Button>("Row").IsPressed());
  finger.MoveTo({0, 0});
  finger.Release();
  EXPECT_EQ(clicks, 1);
  EXPECT_THAT(list->Calls, ElementsAre("begin", "drag", "drag", "end"));
}

// Both fingers enter the list, but the second one's move gives no call while the first is
// dragging. Pausing ends the drag and takes both fingers off the list.
TEST_F(EventSystemTest, OneFingerDragsAtATimeAndACanceledDragEnds) {
  finger.Press(Object("Row"));
  secondFinger.Press(Object("Row"));
  finger.MoveTo({0, 50});
  secondFinger.MoveTo({0, -50});
  EXPECT_EQ(list->Fingers, 2);
  platform.Events().Pause();
  RunFrames();
  EXPECT_THAT(list->Calls, ElementsAre("begin", "drag", "end"));
  EXPECT_EQ(list->Fingers, 0);
}

TEST_F(EventSystemTest, TheWheelAndTheSelectionGoToTheNearestHandlerAboveTheHit) {
  platform.Events().TurnWheel({0, 2}, View::WorldToPixel({0, 0}));
  finger.Press(Object("Row"));
  EXPECT_EQ(list->Scrolled, 2);
  EXPECT_TRUE(list->IsSelected);
  EXPECT_TRUE(EventSystem::Current().IsPointerOverInterface());
  // The first frames may still allocate; after them a held finger must cost no allocation.
  RunFrames(3);
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(3); }), 0);
  finger.Release();

  finger.Press(Vector2{800, 0});
  EXPECT_FALSE(list->IsSelected);
  EXPECT_FALSE(EventSystem::Current().IsPointerOverInterface());
}

TEST_F(EventSystemTest, AModuleFiltersPointersAndABlockedReleaseLeavesNothingPressed) {
  NameFilter& filter = Object("List").Add<NameFilter>();
  EventSystem::Current().SetModule({filter, filter});
  finger.Tap(Object("Row"));
  EXPECT_EQ(clicks, 0);

  filter.Name = "Row";
  finger.Press(Object("Row"));
  // Here the pointer hits nothing, so the filter blocks it and the button does not hear of the
  // move. The release is blocked as well, yet it must end the press, without a click.
  finger.MoveTo({800, 0});
  EXPECT_TRUE(Get<Button>("Row").IsPressed());
  finger.Release();
  EXPECT_FALSE(Get<Button>("Row").IsPressed());
  EXPECT_EQ(clicks, 0);

  // This name would block the tap, so the click shows that a destroyed module no longer counts.
  filter.Name = "Nothing";
  filter.Destroy();
  finger.Tap(Object("Row"));
  EXPECT_EQ(clicks, 1);
}

// Veil covers Row and is what the finger hits. Row gets its press only from Veil, so it must be
// released with the finger but not clicked.
TEST_F(EventSystemTest, APressThatWasPassedOnEndsWithItsFingerEvenIfThePasserFails) {
  Build(R"(<Image size="900 900"/>)").Add<Veil>();
  finger.Press(Object("Row"));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("torn veil")));
  EXPECT_TRUE(Get<Button>("Row").IsPressed());
  finger.Release();
  EXPECT_FALSE(Get<Button>("Row").IsPressed());
  EXPECT_EQ(clicks, 0);
}

}  // namespace
