/*
 * Judges the tutorial's highlight mask by which of two buttons still answers a tap, and its
 * character message by how long it shows and where it stands. The fixture builds the aids together
 * with the buttons Near and Far, whose clicks append their names to one string, so tapping both
 * reads as "NearFar", "Near" or nothing. The tests let time or frames pass between a call on an
 * aid and the check of its effect.
 */
#include "engine/Drawing/View.h"
#include "engine/Interface/Button.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/UI/Tutorial/Aids/TutorialCharacterMessage.h"
#include "game/UI/Tutorial/Aids/TutorialHighlightController.h"
#include "tests/support/TouchTest.h"

namespace Tovra {
namespace {

using namespace Engine;

struct TutorialAidsTest : TouchTest {
  TutorialAidsTest() {
    Build(R"(<Object><with><ScreenCanvas/></with><Use file="Tutorial/Aids"/>
               <Button name="Near"><with><Image size="100"/></with></Button>
               <Button name="Far" position="500 0"><with><Image size="100"/></with></Button></Object>)");
    for (const char* name : {"Near", "Far"})
      Get<Button>(name).OnClick.Subscribe(listener, [this, name] { clicked += name; });
    RunFrames();
  }

  std::string TapBoth() {
    clicked.clear();
    finger.Tap(Object("Near"));
    finger.Tap(Object("Far"));
    return clicked;
  }

  Lifetime listener;
  std::string clicked;
};

TEST_F(TutorialAidsTest, OnlyWhatLiesInTheHoleCanBeTouched) {
  TutorialHighlightController& highlight = *TutorialHighlightController::Instance();
  EXPECT_EQ(TapBoth(), "NearFar");
  highlight.Show(Object("Near").transform().WorldBounds());
  RunFor(1);
  EXPECT_EQ(TapBoth(), "Near");
  // A screen has opened, which the player must be able to close.
  GameEvents::Trigger_PopupStateChanged();
  RunFrames();
  EXPECT_EQ(TapBoth(), "NearFar");
}

TEST_F(TutorialAidsTest, TheHoleGoesWithWhatItShowsUntilItCloses) {
  TutorialHighlightController& highlight = *TutorialHighlightController::Instance();
  highlight.Show(Object("Near"), {10, 10}, {}, true);
  RunFor(1);
  Object("Near").transform().SetPosition({0, 300});
  RunFrames();
  EXPECT_EQ(TapBoth(), "Near");
  // Touches stay blocked after this: even Near, which answered in the hole a moment ago, no longer
  // does.
  highlight.HideMaskOnly();
  RunFrames();
  EXPECT_EQ(TapBoth(), "");
}

TEST_F(TutorialAidsTest, AnOldHintDoesNotTakeANewOneAlong) {
  TutorialCharacterMessage& message = *TutorialCharacterMessage::Instance();
  // This message would end at 1.0. The second is shown at 0.8 and so is due at 1.8: it must still
  // show at 1.3, past the end of the first, and be gone at 1.9.
  message.Show({"", "First"}, 1);
  RunFor(0.8);
  message.Show({"", "Second"}, 1);
  RunFor(0.5);
  EXPECT_TRUE(message.IsShowing());
  RunFor(0.6);
  EXPECT_FALSE(message.IsShowing());
}

TEST_F(TutorialAidsTest, EverySpeechFitsTheWindowAtItsOwnHeight) {
  TutorialCharacterMessage::Instance()->Show({"", "Hello, dear!"});
  RunFor(1);
  const Transform& speech = Object("Speech").transform();
  const float top = speech.WorldBounds().Max.Y;
  for (const PixelSize window : {PixelSize{700, 700}, {640, 1000}, {1300, 600}}) {
    platform.SetScreenSize(window);
    RunFrames(2);
    const Rect bounds = speech.WorldBounds();
    // The union equals the area only if the speech lies wholly inside it.
    EXPECT_EQ(View::Area().Union(bounds), View::Area()) << window.Width;
    EXPECT_NEAR(bounds.Max.Y, top, 1) << window.Width;
  }
  EXPECT_EQ(speech.Squeeze(), 1);
}

}  // namespace
}  // namespace Tovra
