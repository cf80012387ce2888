/*
 * Exercises scrolling and text entry through simulated touches, wheel turns and typed keys, with
 * frames run in between so that the controls can react. The scroll tests read the position of the
 * moved content, which is 0 at the start and 3600 at the end, the content's 4000 less the view's
 * 400. The text tests feed keys as characters of a string and compare the field's whole text after
 * each batch.
 */
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Interface/TextField.h"
#include "engine/Platform/EditingKeys.h"
#include "tests/support/TouchTest.h"

namespace Engine {
namespace {

// Twenty rows of 200 behind a view of 400, so the content travels from 200 to 3800.
class ScrollViewTest : public TouchTest {
 protected:
  ScrollViewTest() {
    std::string layout =
        R"(<ScrollView name="View" size="400" content="#Rows"><with><Image/><RectMask/></with>
      <Grid id="Rows" anchor="top" size="400 4000" cell="400 200">)";
    for (int row = 0; row < 20; row++) layout += R"(<Button><with><Image sprite="White"/></with></Button>)";
    Build(layout + "</Grid></ScrollView>");
    // The event is shared by all buttons, so one subscription counts clicks on whichever row the
    // finger meets.
    Button::OnAnyClick.Subscribe(Root(), [this](Button&) { clicks++; });
    RunFrames(3);
  }

  static ScrollView& View() { return Get<ScrollView>("View"); }
  static float Scrolled() { return Object("Rows").transform().AnchoredPosition().Y; }
  // Leaves the finger down, so the caller decides when to lift it. Fewer frames for the same
  // distance make a faster drag.
  void Drag(float distance, int frames) {
    finger.Press({0, 0});
    finger.MoveTo({0, distance}, frames);
  }

  int clicks = 0;
};

TEST_F(ScrollViewTest, AFlickGlidesOnUntilAFingerCatchesItAndNeitherClicks) {
  Drag(180, 6);
  finger.Release();
  const float atRelease = Scrolled();
  RunFrames(10);
  EXPECT_GT(Scrolled(), atRelease + 150);

  // This tap lands while the content still glides, so it stops the motion and is not passed on as
  // a click. The same tap on resting content does click.
  finger.Tap({0, 0});
  const float caught = Scrolled();
  RunFor(1);
  EXPECT_EQ(Scrolled(), caught);
  EXPECT_EQ(clicks, 0);

  finger.Tap({0, 0});
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, AFingerThatRestsBeforeItLiftsLeavesTheContentWhereItIs) {
  Drag(180, 6);
  // The pause with the finger down uses up the speed of the drag, so lifting it starts no glide.
  RunFor(0.3);
  const float held = Scrolled();
  finger.Release();
  RunFor(1);
  EXPECT_GT(held, 100);
  EXPECT_NEAR(Scrolled(), held, 1);
}

TEST_F(ScrollViewTest, ItGivesWayBeyondItsEndsAndSpringsBackAtAnyFrameRate) {
  // At 0.9 seconds a frame the two seconds of springing back are only a few large steps, which
  // must still end exactly at 0 and not swing past it.
  for (const double frameSeconds : {1 / 60.0, 0.9}) {
    platform.SetFrameLength(frameSeconds);
    View().SetNormalizedPosition({0, 1});
    Drag(-400, 10);
    // The finger moves 400 beyond the start, but the content follows by less than half of that.
    EXPECT_THAT(Scrolled(), testing::AllOf(testing::Lt(-50), testing::Gt(-200)));
    finger.Release();
    RunFor(2);
    EXPECT_EQ(Scrolled(), 0);
  }

  platform.SetFrameLength(1 / 60.0);
  // A normalized 1 is the start and 0 the end, so 0.1 stands at 3240. The drag of 300 cannot reach
  // 3600 by itself; the glide after it has to.
  View().SetNormalizedPosition({0, 0.1f});
  Drag(300, 3);
  finger.Release();
  RunFor(2);
  EXPECT_EQ(Scrolled(), 3600);
  EXPECT_EQ(View().NormalizedPosition().Y, 0);
}

TEST_F(ScrollViewTest, TheWheelScrollsNoFurtherThanTheEndsAndEachMoveIsAnnounced) {
  float announced = -1;
  View().OnValueChanged.Subscribe(Root(), [&](Vector2 position) { announced = position.Y; });
  // A notch moves 140, so two give 280 and one back from the end gives 3460. The announced
  // position runs the other way: 280 becomes 1 - 280 / 3600, about 0.922.
  for (const auto& [notches, scrolled] :
       {std::pair{-2.f, 280.f}, {-99.f, 3600.f}, {1.f, 3460.f}, {99.f, 0.f}}) {
    platform.Events().TurnWheel({0, notches}, {960, 540});
    RunFor(1);
    EXPECT_NEAR(Scrolled(), scrolled, 0.1);
    EXPECT_NEAR(announced, 1 - scrolled / 3600, 0.001);
  }
}

TEST_F(ScrollViewTest, ContentThatShrinksBelowTheViewComesToRestAtItsStart) {
  View().SetNormalizedPosition({0, 0});
  // The content is now shorter than the view, so there is nothing to scroll and the old offset of
  // 3600 must be given up.
  Object("Rows").transform().SetHeight(200);
  RunFor(2);
  EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ScrollViewTest, RowsThatAreOutOfSightAreNotAskedToDraw) {
  struct Counter final : Drawable {
    void Draw(DrawList&) override { Count++; }
    int Count = 0;
  };
  const Counter& last = Object("Rows").Child(19).Add<Counter>();
  RunFrames(3);
  EXPECT_EQ(last.Count, 0);
  View().SetNormalizedPosition({0, 0});
  RunFrames(3);
  // Once in sight, the last row is drawn exactly once in each of the three frames.
  EXPECT_EQ(last.Count, 3);
}

using TextFieldTest = TouchTest;

TEST_F(TextFieldTest, ItTakesWholePrintableCharactersWhileItHasTheFocus) {
  Build(R"(<TextField name="Field" size="400 100" label="#Text" maxLength="6">
    <with><Image/></with><Label id="Text"/></TextField>)");
  TextField& field = Get<TextField>("Field");
  int submissions = 0;
  field.OnSubmit.Subscribe(field, [&] { submissions++; });
  // Of this text only "<b>p" arrives when pasted behind "aü": the tab, the broken byte and the
  // line break are dropped, and the limit of six counts characters, not bytes.
  platform.device().SetClipboardText("\t<b>\xff\npasted");
  platform.Events().Type("unheard");
  RunFrames();
  finger.Tap(field.Object());

  // The rows continue one another. An erase removes a whole character even if it has several
  // bytes. The line break in the fifth row submits and ends the focus, so "late" and the final "x"
  // are not heard.
  const std::pair<const char*, const char*> cases[] = {
      {"\b", ""},         {"aä日", "aä日"},        {"\b\bü", "aü"},
      {"\x16", "aü<b>p"}, {"\b!\nlate", "aü<b>!"}, {"x", "aü<b>!"}};
  for (const auto& [typed, text] : cases) {
    platform.Events().Type(typed);
    RunFrames();
    EXPECT_EQ(field.Text(), text);
  }
  EXPECT_EQ(submissions, 1);
  EXPECT_EQ(Get<Label>("Text").Text(), "aü<b>!");
  // Typed tags must appear as they are, so the label may not read "<b>" as markup.
  EXPECT_FALSE(Get<Label>("Text").Style().ReadsTags);
}

TEST_F(TextFieldTest, KeysAndFingersMoveTheCaretAndSelect) {
  namespace Keys = EditingKeys;
  Build(R"(<TextField name="Field" size="900 100" label="#Text" maxLength="12">
    <with><Image/></with><Label id="Text" name="Text" anchor="fill"/></TextField>)");
  const TextField& field = Get<TextField>("Field");
  const auto type = [&](const std::string& keys) {
    platform.Events().Type(keys);
    RunFrames();
    return field.Text();
  };
  // Gives the world position of the caret in front of that character, as the label has it laid out
  // at the time of the call.
  const auto placeOf = [](std::size_t character) {
    const Label& label = Get<Label>("Text");
    return label.transform().ToWorld(label.Carets().at(character).Center());
  };
  finger.Tap(field.Object());
  EXPECT_EQ(type("grün hause"), "grün hause");
  // Four steps left from the end put the caret before the "a", which Delete removes forwards.
  EXPECT_EQ(
      type({Keys::Left, Keys::Left, Keys::Left, Keys::Left, Keys::Delete, 'o', Keys::Right, Keys::Right}),
      "grün house");
  // Shift applies to the single key after it, so it is repeated to select both letters that "Gr"
  // replaces.
  EXPECT_EQ(type({Keys::Home, Keys::Shift, Keys::Right, Keys::Shift, Keys::Right, 'G', 'r'}), "Grün house");
  // Right drops the selection and goes to its end. The copied "ün house" then finds room for two
  // characters, as 10 of 12 are taken.
  EXPECT_EQ(type({Keys::Shift, Keys::End, Keys::Copy, Keys::Right, Keys::Paste}), "Grün houseün")
      << "as much as there is room for";
  EXPECT_EQ(type({Keys::SelectAll, Keys::Cut}), "");
  EXPECT_EQ(type({Keys::Paste}), "Grün houseün");

  finger.Tap(placeOf(2));
  EXPECT_EQ(type({Keys::Erase}), "Gün houseün");
  // The wait keeps the next tap from counting as the second half of a double tap, which selects a
  // word.
  RunFor(1);
  finger.Tap(placeOf(6));
  finger.Tap(placeOf(6));
  EXPECT_EQ(type("x"), "Gün x");
  RunFor(1);
  finger.Press(placeOf(1));
  finger.MoveTo(placeOf(4), 5);
  finger.Release();
  // The drag selected characters 1 to 3 of "Gün x", the space included.
  EXPECT_EQ(type({Keys::Delete}), "Gx");
}

}  // namespace
}  // namespace Engine
