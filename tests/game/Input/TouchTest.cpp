/*
 * Plays scripted fingers, wheel turns and keys against a small scene and checks who receives them.
 * A stroke goes through the TouchController, which either calls the touched object or lets the
 * camera drag the floor, and the fixture records those calls as texts. Further tests cover the
 * limits of the camera's movement and its rides to a target. The last one checks which buttons a
 * name filter leaves within reach.
 */
#include "engine/Drawing/View.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Button.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Sound/Audio.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/FilteredInputModule.h"
#include "game/Input/TouchController.h"
#include "game/Input/TouchableObject.h"
#include "game/Managers/Device/SoundManager.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

struct TouchTest : StageTest {
  TouchTest() {
    // The bounds reach from -960 to 5040, and the ends that the tests expect for the view's
    // centre, 0 and 4080, lie 960 inside them. Left covers -200 to 0 and Right 1 to 201, so they
    // do not overlap. One image lies in the world's layer and one in the HUD's, which the touch
    // tests treat differently.
    Build(R"(<Object>
      <Camera id="Camera"><with><DraggableCamera/><TouchController DraggableCamera="#Camera"/></with></Camera>
      <BoxCollider name="Bounds" size="6000 1080" position="2040 0"/>
      <BoxCollider name="Left" size="200 200" position="-100 0" layer="Gameplay Interactable"/>
      <BoxCollider name="Right" size="200 200" position="101 0" layer="Gameplay Interactable"/>
      <Image sprite="White" size="100 100" position="-100 -90" layer="UI [World]" takesTouches="true"/>
      <Image sprite="White" size="100 100" position="-100 90" layer="UI [HUD]" takesTouches="true"/></Object>)");
    for (const char* name : {"Left", "Right"}) Object(name).Add<TouchableObject>();
    Get<DraggableCamera>("Camera").rootBoundsCollider = Get<BoxCollider>("Bounds");
    TouchController::Instance()->OnCall.Subscribe(
        lifetime, [this](TouchableObject& object, std::string_view call) {
          // Interact is left out of the record, so the expected lists hold the other calls only.
          if (call != "Interact") calls.push_back(object.Object().Name() + ' ' + std::string(call));
        });
    RunFrames();
  }

  // Each stroke starts from the camera's first position and hands over the calls made since the
  // last one, leaving the list empty. Strokes in one test therefore do not affect each other's
  // results.
  std::vector<std::string> Stroke(Vector2 from, Vector2 to) {
    Get<DraggableCamera>("Camera").ReturnToStart();
    finger.Press(from);
    finger.MoveTo(to, 10);
    RunFrames();
    finger.Release();
    return std::exchange(calls, {});
  }

  ScriptedFinger finger{platform, application};
  std::vector<std::string> calls;
  Lifetime lifetime;
};

TEST_F(TouchTest, ATapStaysOnOneObjectAndADragTapsNothing) {
  // A move of 10 still counts as a tap. The drag of 200 below ends over Left, yet Left hears
  // nothing and Right gets no tap. The view follows by 180, which is 20 less than the finger
  // moved.
  EXPECT_THAT(Stroke({-100, 0}, {-110, 0}), ElementsAre("Left TouchStarted", "Left Tapped"));
  EXPECT_FALSE(TouchController::DidScrollLastTouch);
  EXPECT_THAT(Stroke({100, 0}, {-100, 0}), ElementsAre("Right TouchStarted"));
  EXPECT_TRUE(TouchController::DidScrollLastTouch);
  EXPECT_NEAR(View::Center().X, 180, 0.1);
}

TEST_F(TouchTest, TheHudTakesATouchWhollyAndAControlOfTheFloorStillLetsItDrag) {
  EXPECT_THAT(Stroke({-100, 90}, {-300, 0}), IsEmpty());
  EXPECT_EQ(View::Center().X, 0);
  // The image in the world's layer keeps the touch from the objects, but the floor still moves by
  // the same 180 as in a plain drag.
  EXPECT_THAT(Stroke({-100, -90}, {-300, -90}), IsEmpty());
  EXPECT_NEAR(View::Center().X, 180, 0.1);
  EXPECT_TRUE(TouchController::DidScrollLastTouch);
}

TEST_F(TouchTest, TheWheelAndTheArrowKeysMoveTheFloorUpToItsEnds) {
  // The place is counted from the view's centre, so it stays the same spot on the screen however
  // far the floor has moved. The second that follows lets the movement come to rest before it is
  // read.
  const auto turn = [this](Vector2 notches, Vector2 place) {
    platform.Events().TurnWheel(notches, View::WorldToPixel(View::Center() + place));
    RunFor(1);
    return View::Center().X;
  };
  const float notch = turn({0, -1}, {500, 0});
  EXPECT_GT(notch, 100);
  // Distances add up from here: one notch down and two sideways make three, one back leaves two,
  // and two presses of the left arrow lead to 0 again.
  EXPECT_NEAR(turn({2, 0}, {500, 0}), 3 * notch, 1);
  EXPECT_NEAR(turn({0, 1}, {500, 0}), 2 * notch, 1);
  platform.Events().Type(std::string(2, EditingKeys::Left));
  RunFor(1);
  EXPECT_NEAR(View::Center().X, 0, 1);
  EXPECT_NEAR(turn({0, -1}, {-100, 90}), 0, 1) << "over the HUD";
  EXPECT_NEAR(turn({0, -100}, {500, 0}), 4080, 1);
}

TEST_F(TouchTest, ARideEndsWithinTheBoundsAndCallsBackOnceEvenWhenAFingerEndsIt) {
  DraggableCamera& camera = Get<DraggableCamera>("Camera");
  SceneObject& target = Root().AddChild("Target");
  // The target lies beyond the bounds, so the ride has to stop at 4080 and still report its
  // arrival.
  target.transform().SetPosition({9000, 0});
  Root().AddChild("Sounds").Add<SoundManager>();
  int arrivals = 0;
  camera.ScrollToTransform(target.transform(), 4000, [&] { arrivals++; });
  EXPECT_TRUE(Audio::Current().IsPlaying("Camera-Ride"));
  RunFor(1.2);
  EXPECT_EQ(View::Center().X, 4080);
  camera.ScrollToTransform(Object("Left").transform(), 4000, [&] { arrivals++; });
  RunFor(0.5);
  // The tap comes half a second into the ride back. The view must stay well away from Left, and
  // the callback must run once for this ride too, which makes two in all.
  finger.Tap(View::Center());
  RunFor(2);
  EXPECT_GT(View::Center().X, 1500);
  EXPECT_EQ(arrivals, 2);
  EXPECT_NEAR(DraggableCamera::SpringFactor(10, 1 / 60.0f), 0.157, 0.001);
}

using FilteredInputTest = StageTest;

TEST_F(FilteredInputTest, ANameLetsThroughItsElementThoseWithinItAndThoseBesideIt) {
  Build(R"(<FilteredInputModule name="Input">
    <Object><Use file="Kit/Button" name="A" position="-500 0"/><Object name="beside"/></Object>
    <Object name="above"><Object><Use file="Kit/Button" name="B" position="500 0"/></Object></Object></FilteredInputModule>)");
  std::string clicks;
  Lifetime lifetime;
  for (const char* name : {"A", "B"})
    Get<Button>(name).OnClick.Subscribe(lifetime, [&clicks, name] { clicks += name; });
  // Returns the names of the buttons that were reached, in the order of the taps, and empties the
  // record for the next filter.
  const auto tapBoth = [&] {
    for (const char* name : {"A", "B"}) ScriptedFinger(platform, application).Tap(Object(name));
    return std::exchange(clicks, {});
  };
  FilteredInputModule& input = Get<FilteredInputModule>("Input");
  // B is reached by its own name and by that of an object further up, A by that of its neighbour.
  // A name that no object has shuts out both.
  for (const auto& [filter, reached] :
       {std::pair{"B", "B"}, {"above", "B"}, {"beside", "A"}, {"", "A"}, {"None_none", ""}}) {
    input.SetNameFilter(filter);
    EXPECT_EQ(tapBoth(), reached) << filter;
  }
  input.UnsetNameFilter();
  // Without a filter the module can still be switched off as a whole, and switching it on brings
  // both buttons back.
  input.DeactivateInput();
  EXPECT_EQ(tapBoth(), "");
  input.ActivateInput();
  EXPECT_EQ(tapBoth(), "AB");
}

}  // namespace
}  // namespace Tovra
