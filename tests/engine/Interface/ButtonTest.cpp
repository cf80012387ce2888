/*
 * Presses and taps buttons with simulated fingers and checks clicks, look and squeeze. The layout
 * calls ButtonOwner's Buy with 1 for the button Buy and with 10 for Other, so the sum in Bought
 * tells which of them clicked. Sprites are compared by address, which relies on the library giving
 * the same one for the same name.
 */
#include "bench/samples/Allocations.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Input/EventSystem.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "tests/support/TouchTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct ButtonOwner : Component {
  void Buy(int count) { Bought += count; }
  // The name given here is what the click attribute in the layout refers to, and the registration
  // below lets the layout create the component by its tag.
  void Fields(FieldList& f) { f("Buy", &ButtonOwner::Buy); }

  int Bought = 0;
};

const ComponentRegistration<ButtonOwner> RegisteredButtonOwner;

class ButtonTest : public TouchTest {
 protected:
  ButtonTest() {
    // The delimiter x is needed because the bracket and quote after Buy(1 would otherwise end the
    // raw string.
    Build(R"x(<ButtonOwner name="Screen"><with><Canvas/></with>
      <Image name="Buy" sprite="Button-Green" size="200 100">
        <with><Button click="Buy(1)" pressedSprite="Button-Green-Pressed" disabledSprite="Button-Disabled"
                      content="#Content" pressedOffset="6" pressedScale="0.9"/></with>
        <FadeGroup name="Content" id="Content"><Image name="Icon" size="40 40"/></FadeGroup>
      </Image>
      <Image name="Other" position="400 0" size="200 100"><with><Button click="Buy(10)"/></with></Image>
    </ButtonOwner>)x");
  }

  static int Bought() { return Get<ButtonOwner>("Screen").Bought; }
  static Button& Buy() { return Get<Button>("Buy"); }
  static const Sprite* Shown() { return Get<Image>("Buy").ShownSprite(); }
  static const Sprite* Named(std::string_view name) { return SpriteLibrary::Current().Find(name); }
};

TEST_F(ButtonTest, ClicksOnlyWhenReleasedOverTheButtonThatWasPressed) {
  finger.Press(Object("Icon"));
  EXPECT_EQ(Bought(), 0);
  // Icon reaches 20 to either side, so at 80 the finger has left it but is still over Buy.
  finger.MoveTo({80, 0});
  finger.Release();
  EXPECT_EQ(Bought(), 1);

  finger.Press(Object("Buy"));
  finger.MoveTo({400, 0});
  finger.Release();
  EXPECT_EQ(Bought(), 1);
}

TEST_F(ButtonTest, ThePressedLookFollowsTheFingerOffAndBack) {
  finger.Press(Object("Buy"));
  EXPECT_EQ(Shown(), Named("Button-Green-Pressed"));
  // The offset of 6 gives -6, or -5.4 if the scale of 0.9 applies to it, and both pass.
  EXPECT_LT(Object("Content").transform().WorldPosition().Y, -5);
  finger.MoveTo({0, 300});
  EXPECT_EQ(Shown(), Named("Button-Green"));
  EXPECT_EQ(Object("Content").transform().WorldPosition().Y, 0);
  EXPECT_TRUE(Buy().IsPressed());
  finger.MoveTo({0, 0});
  EXPECT_EQ(Shown(), Named("Button-Green-Pressed"));

  // A sprite set during the press must survive the release, which may not put Button-Green back.
  Get<Image>("Buy").SetSprite(Named("Button-Blue"));
  finger.Release();
  EXPECT_EQ(Shown(), Named("Button-Blue"));
  EXPECT_EQ(Bought(), 1);
}

TEST_F(ButtonTest, TheSqueezeLeavesTheScaleAloneAndKeepsAFingerAtTheEdge) {
  Transform& transform = Buy().transform();
  // Half the width is 100, squeezed to 90, so a finger at 98 is outside the shrunk button but must
  // still click. Squeeze and scale are separate: changing the scale during the press must leave no
  // trace, as the final 200 * 2 = 400 shows.
  finger.Press(Vector2{98, 0});
  RunFor(0.5);
  EXPECT_FLOAT_EQ(transform.WorldBounds().Width(), 180);
  transform.SetScale({2, 2});
  RunFrames();
  transform.SetScale({1, 1});
  finger.Release();
  EXPECT_EQ(Bought(), 1);
  transform.SetScale({2, 2});
  RunFor(0.5);
  EXPECT_EQ(transform.WorldBounds().Width(), 400);
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(3); }), 0);
}

TEST_F(ButtonTest, ACopyOfAPressedOrDisabledButtonShowsItsOwnState) {
  finger.Press(Object("Buy"));
  RunFrames(5);
  // The copy must start at rest: green sprite, content neither moved nor squeezed.
  Button& ofPressed = Instantiate(Buy(), Root());
  EXPECT_EQ(ofPressed.Graphic()->ShownSprite(), Named("Button-Green"));
  EXPECT_EQ(ofPressed.Object().Child(0).transform().World(), Matrix{});

  Buy().SetInteractable(false);
  Button& ofDisabled = Instantiate(Buy(), Root());
  EXPECT_EQ(ofDisabled.Graphic()->ShownSprite(), Named("Button-Disabled"));
  EXPECT_LT(FindBelow<FadeGroup>(ofDisabled.Object())->Alpha(), 1);
  // The copy was made while dimmed. Enabling it must bring alpha back to 1 rather than take the
  // dimmed value as normal.
  ofDisabled.SetInteractable(true);
  EXPECT_EQ(ofDisabled.Graphic()->ShownSprite(), Named("Button-Green"));
  EXPECT_EQ(FindBelow<FadeGroup>(ofDisabled.Object())->Alpha(), 1);
}

TEST_F(ButtonTest, APressThatIsInterruptedNeverClicks) {
  const std::pair<const char*, std::function<void(bool)>> switches[] = {
      {"inactive", [](bool isOn) { Object("Screen").SetActive(isOn); }},
      {"canvas", [](bool isOn) { Get<Canvas>("Screen").SetEnabled(isOn); }},
      {"component", [](bool isOn) { Buy().SetEnabled(isOn); }},
      {"interactable", [](bool isOn) { Buy().SetInteractable(isOn); }},
      {"input", [](bool isOn) { EventSystem::Current().SetEnabled(isOn); }},
      {"canceled", [&](bool) { platform.Events().Fingers().CancelHeld(); }}};
  for (const auto& [name, set] : switches) {
    SCOPED_TRACE(name);
    finger.Press(Object("Buy"));
    set(false);
    // The frame in between matters: an object switched off and on again within one frame keeps its
    // press, as the next test shows.
    RunFrames();
    set(true);
    EXPECT_FALSE(Buy().IsPressed());
    EXPECT_EQ(Shown(), Named("Button-Green"));
    finger.Release();
    RunFor(0.5);
    EXPECT_EQ(Buy().transform().Squeeze(), 1);
    EXPECT_EQ(Bought(), 0);
  }
  finger.Press(Object("Buy"));
  Object("Buy").Destroy();
  RunFrames();
  finger.Release();
  EXPECT_EQ(Bought(), 0);
}

TEST_F(ButtonTest, ARefreshThatHidesAndShowsItWithinAFrameKeepsThePress) {
  finger.Press(Object("Buy"));
  Object("Buy").SetActive(false);
  Object("Buy").SetActive(true);
  finger.Release();
  EXPECT_EQ(Bought(), 1);
  EXPECT_EQ(Shown(), Named("Button-Green"));
}

TEST_F(ButtonTest, TwoFingersLiftedTogetherMakeOneClick) {
  int expected = 0;
  for (const char* second : {"Buy", "Other"}) {
    finger.Press(Object("Buy"));
    secondFinger.Press(Object(second));
    // Both fingers go up together. Even with the second one on Other the sum must rise by 1, not
    // by 11.
    secondFinger.Lift();
    finger.Release();
    EXPECT_EQ(Bought(), ++expected) << second;
  }
}

TEST_F(ButtonTest, AListenerMayFailOrDestroyTheScreen) {
  const Lifetime owner;
  int sounds = 0;
  // OnAnyClick is static and would outlive the test, while the lambda refers to a local variable,
  // so the subscription is tied to owner, which ends with the test.
  Button::OnAnyClick.Subscribe(owner, [&](Button&) {
    sounds++;
    throw std::runtime_error("no sound");
  });
  Buy().OnClick.Subscribe(owner, [] { Object("Screen").Destroy(); });
  finger.Tap(Object("Buy"));
  EXPECT_EQ(sounds, 1);
  EXPECT_EQ(Root().ChildCount(), 0);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("no sound")));
}

TEST_F(ButtonTest, AGraphicElsewhereTakesItsTouches) {
  // The image lies 300 above the button and takes no touches by itself, so a tap on it counts only
  // while it is the button's graphic.
  Image& art = *FindOn<Image>(Build(R"(<Image position="0 300" size="50 50" takesTouches="false"/>)"));
  Buy().SetGraphic(art);
  finger.Tap(art.Object());
  EXPECT_EQ(Bought(), 1);
  EXPECT_EQ(Button::Of(art.Object()).Get(), &Buy());
  Buy().SetGraphic(nullptr);
  finger.Tap(art.Object());
  EXPECT_EQ(Bought(), 1);
}

}  // namespace
