/*
 * Drives a button, a toggle and a slider with a simulated finger and clock, then compares what
 * their events reported with what they show. The handlers subscribe before the first touch, so an
 * expected list also proves which actions stay silent. Steps within a test build on the state left
 * by earlier ones.
 */
#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/PressAndHold.h"
#include "engine/Interface/Slider.h"
#include "engine/Interface/Toggle.h"
#include "tests/support/TouchTest.h"

using namespace Engine;
using testing::ElementsAre;

using ControlsTest = TouchTest;

TEST_F(ControlsTest, AHoldRepeatsAfterItsDelayAndStillStandsInsideTheReleasingClick) {
  Build(
      R"(<Image name="Up" size="99 99"><with><Button/><PressAndHold firstDelay="0.45" period="0.1"/></with></Image>)");
  PressAndHold& hold = Get<PressAndHold>("Up");
  int repeats = 0;
  double heldAtClick = 0;
  hold.OnRepeat.Subscribe(hold, [&] { repeats++; });
  Get<Button>("Up").OnClick.Subscribe(hold, [&] { heldAtClick = hold.SecondsHeld(); });

  finger.Press(hold.Object());
  RunFor(1);
  // Repeats fall at 0.45, 0.55 and so on up to 0.95, which makes six in the first second.
  EXPECT_EQ(repeats, 6);
  platform.JumpClock(10);
  RunFrames(2);
  // The jump spans a hundred periods yet adds a single repeat, so a stall causes no burst.
  EXPECT_EQ(repeats, 7);
  finger.Release();
  EXPECT_NEAR(heldAtClick, 11.05, 0.001);
  EXPECT_FALSE(hold.IsHolding());

  finger.Press(hold.Object());
  // Losing interactability in mid-press ends the hold before its first delay has passed.
  Get<Button>("Up").SetInteractable(false);
  RunFor(1);
  EXPECT_FALSE(hold.IsHolding());
  EXPECT_EQ(repeats, 7);
}

TEST_F(ControlsTest, AToggleShowsItsStateAndTellsOfChangesUnlessAskedNotTo) {
  Build(R"(<Toggle name="Music" isOn="true" on="#On" off="#Off">
    <Image name="On" id="On" size="99 99"/><Image name="Off" id="Off" size="99 99"/></Toggle>)");
  Toggle& toggle = Get<Toggle>("Music");
  std::vector<bool> changes;
  toggle.OnChanged.Subscribe(toggle, [&](bool isOn) { changes.push_back(isOn); });
  EXPECT_FALSE(Object("Off").IsActive());

  finger.Tap(toggle.Object());
  EXPECT_TRUE(Object("Off").IsActive());
  EXPECT_FALSE(Object("On").IsActive());
  toggle.SetOn(false);
  toggle.SetOn(true);
  toggle.SetOnWithoutNotifying(false);
  EXPECT_THAT(changes, ElementsAre(false, true));
  EXPECT_TRUE(Object("Off").IsActive());
}

TEST_F(ControlsTest, ASliderFollowsTapsDragsAndCodeWithinItsRange) {
  Build(R"(<Image name="Volume" size="400 40">
    <with><Slider minimum="10" maximum="50" wholeNumbers="true" fill="#Fill" handle="#Knob"/></with>
    <Image name="Fill" id="Fill" anchor="fill"/><Image name="Knob" id="Knob" size="60 60"/></Image>)");
  Slider& slider = Get<Slider>("Volume");
  std::vector<float> changes;
  slider.OnChanged.Subscribe(slider, [&](float value) { changes.push_back(value); });
  EXPECT_EQ(Object("Knob").transform().WorldPosition().X, -200);

  finger.Tap(Vector2{102, 0});
  EXPECT_EQ(Get<Image>("Fill").FillAmount(), 0.75f);
  EXPECT_EQ(Object("Knob").transform().WorldPosition().X, 100);
  finger.Press(Vector2{120, 0});
  finger.MoveTo({20, 300});
  finger.MoveTo({900, 0});
  finger.Release();
  slider.SetValue(99);
  slider.SetRange(10, 20);
  slider.SetValue(NAN);
  // The tap gives 10 + 0.755 * 40 = 40.2, rounded to 40. The press at 120 grabs the knob 20 right
  // of its centre and keeps that offset, so moving to 20 puts it at 0, which is 30. 900 is held to
  // 50, 99 changes nothing, the narrower range pulls the value to 20, and NAN falls to the
  // minimum.
  EXPECT_THAT(changes, ElementsAre(40, 30, 50, 20, 10));
}
