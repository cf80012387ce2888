/*
 * Builds small scenes from markup, runs frames, and checks where rows, columns, grids, fitters and
 * safe areas put things. A scene's objects are found again by name, so a test can read their sides
 * or sizes before and after it changes a text, a size or the screen. The count of layouts and that
 * of allocations show that a change costs no more than what depends on it. What is built lies
 * around the middle of the world, so a row 400 wide reaches from -200 to 200.
 */
#include "bench/samples/Allocations.h"
#include "engine/Arranging/Grid.h"
#include "engine/Arranging/LayoutItem.h"
#include "engine/Arranging/LayoutPass.h"
#include "engine/Arranging/LineGroup.h"
#include "engine/Core/Counters.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Copy.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LayoutPassTest : public StageTest {
 protected:
  // Left, bottom, right and top in the world.
  static std::vector<float> Sides(std::string_view name) {
    const Rect bounds = Object(name).transform().WorldBounds();
    return {bounds.Min.X, bounds.Min.Y, bounds.Max.X, bounds.Max.Y};
  }
  static Vector2 SizeOf(std::string_view name) { return Object(name).transform().Size(); }
  // Labels are laid out with whole widths, so the preferred one is rounded up before it is
  // compared.
  static float TextWidth(std::string_view name) { return std::ceil(Get<Label>(name).PreferredSize(0).X); }

  // The counter runs on from frame to frame, so only the difference counts.
  std::int64_t LayoutsOfAFrame() {
    const std::int64_t before = Counters::Work.Layouts;
    RunFrames();
    return Counters::Work.Layouts - before;
  }

  // The popup is 400 wide and fits its height to a wrapping text, a button fitted to its icon and
  // price, and a row of fixed size. The ignored objects fill their parents like backgrounds and
  // take no room in the line. Tests rely on these numbers: a button without its price needs 68,
  // which is twice the padding of 10, the icon's 40 and the spacing of 8.
  SceneObject& BuildPopup() {
    return Build(R"(
      <Column name="Popup" size="400 0" padding="20" spacing="10">
        <with><SizeFitter height="true"/></with>
        <Object name="Back" anchor="fill"><with><LayoutItem ignored="true"/></with></Object>
        <Label name="Text" text="Short" wraps="true"/>
        <Row name="Button" spacing="8">
          <with><SizeFitter width="true" height="true" padding="10" minimum="100 80"/></with>
          <Object anchor="fill"><with><LayoutItem ignored="true"/></with></Object>
          <Object name="Icon" size="40 40"/>
          <Label name="Price" text="5"/>
        </Row>
        <Row size="300 50"><Label name="Note" text="a"/></Row>
      </Column>)");
  }
};

TEST_F(LayoutPassTest, ARowAlignsItsActiveChildrenWhateverTheirPivotAndScale) {
  Build(R"(
    <Row size="400 100" padding="10" spacing="20" align="BottomRight">
      <Object name="A" size="50 30" anchor="top-left"/>
      <Object name="Off" size="70 70" active="false"/>
      <Object size="100 40" scale="2 2"/>
    </Row>)");
  RunFrames();
  // The inner right edge is at 200 - 10 = 190. The last child takes 100, as its scale does not
  // count, and the spacing 20, so A ends at 70.
  EXPECT_THAT(Sides("A"), ElementsAre(20, -40, 70, -10));

  Object("Off").SetActive(true);
  RunFrames();
  EXPECT_THAT(Sides("A"), ElementsAre(-70, -40, -20, -10));

  // A child without width keeps its spacing: A ends at 90 - 20 - 0 - 20 = 50. RebuildNow has it
  // laid out without a frame.
  Object("Off").transform().SetWidth(0);
  RebuildNow(Object("Off"));
  EXPECT_THAT(Sides("A"), ElementsAre(0, -40, 50, -10));
}

TEST_F(LayoutPassTest, AHiddenRowKnowsWhatItHoldsNow) {
  SceneObject& row = Build(R"(<Row><Object name="A" size="50 30"/><Object size="20 30"/></Row>)");
  RunFrames();
  row.SetActive(false);
  Object("A").Destroy();
  // No frame has run since A went, so the 20 has to come from the children as they are, not from
  // the last layout, which held 70.
  EXPECT_EQ(FindOn<Row>(row)->ContentSize(Axis::Horizontal), 20);
}

TEST_F(LayoutPassTest, FlexibleChildrenShareWhatIsLeftAndGiveItBack) {
  SceneObject& column = Build(R"(
    <Column size="200 400" stretches="true">
      <Object name="Head" size="10 100"><with><LayoutItem/></with></Object>
      <Object name="A"><with><LayoutItem flexible="true"/></with></Object>
      <Object name="B"><with><LayoutItem flexible="true"/></with></Object>
    </Column>)");
  RunFrames();
  // Head leaves 300 of the 400, which A and B halve: A reaches from 200 - 100 = 100 down to -50.
  EXPECT_THAT(Sides("A"), ElementsAre(-100, -50, 100, 100));

  column.transform().SetSize({100, 200});
  RunFrames();
  EXPECT_THAT(Sides("B"), ElementsAre(-50, -100, 50, -50));

  Get<LayoutItem>("Head").SetIgnored(true);
  RunFrames();
  EXPECT_THAT(Sides("B"), ElementsAre(-50, -100, 50, 0));
}

TEST_F(LayoutPassTest, InAShortRowTheTextsThatCanYieldDoSo) {
  SceneObject& row = Build(R"(
    <Row size="300 50" spacing="10">
      <Object name="Icon" size="40 40"/>
      <Label name="Short" text="Free" shrinks="true"/>
      <Label name="Fixed" text="now"/>
    </Row>)");
  RunFrames();
  const float fixed = SizeOf("Fixed").X;
  EXPECT_EQ(SizeOf("Short").X, TextWidth("Short"));

  Get<Label>("Short").SetText("Free for everybody who can read all of this");
  RunFrames();
  EXPECT_EQ(SizeOf("Icon").X, 40);
  EXPECT_EQ(SizeOf("Fixed").X, fixed);
  // The outer children touch both ends of the row, so the long text has shrunk to just the room
  // that was left.
  EXPECT_NEAR(Sides("Icon")[0], -150, 0.01);
  EXPECT_NEAR(Sides("Fixed")[2], 150, 0.01);

  row.transform().SetWidth(2000);
  RunFrames();
  EXPECT_EQ(SizeOf("Short").X, TextWidth("Short"));
}

TEST_F(LayoutPassTest, AGridFillsItsCellsByCornerAxisAndConstraint) {
  // Each case names the place of the fourth child. Three cells and their spacing make 3 * 100 + 2
  // * 10 = 320, the whole width, so by default the fourth opens a second line at -110. A count of
  // 0 columns works as one column: five cells stand 60 apart, and the fourth is one step below the
  // middle.
  const std::pair<std::string, Vector2> cases[] = {
      {"", {-110, -30}},
      {R"(corner="BottomRight")", {110, 30}},
      {R"(axis="Vertical")", {55, 60}},
      {R"(constraint="Columns" count="2" align="TopLeft")", {0, 0}},
      {R"(constraint="Rows" count="1")", {110, 0}},
      {R"(constraint="Columns" count="0")", {0, -60}},
  };
  for (const auto& [settings, fourth] : cases) {
    SceneObject& grid = Build(R"(<Grid size="320 170" cell="100 50" spacing="10 10" )" + settings +
                              "><Object/><Object/><Object/><Object/><Object/></Grid>");
    RunFrames();
    EXPECT_EQ(grid.Child(3).transform().Position(), fourth) << settings;
    EXPECT_EQ(grid.Child(3).transform().Size(), (Vector2{100, 50}));
  }
}

TEST_F(LayoutPassTest, AFittedGridGrowsAcrossItsLines) {
  for (const std::string axis : {"Horizontal", "Vertical"}) {
    SceneObject& row = Build(R"(<Row><Grid axis=")" + axis + R"(">
      <with><SizeFitter width="true" height="true" maximum="300 300"/></with>
      <Object/><Object/><Object/><Object/></Grid></Row>)");
    RunFrames();
    // The maximum of 300 breaks four cells into a line of three and one of a single cell, so the
    // other side grows to 200.
    EXPECT_EQ(row.Child(0).transform().Size(), (axis == "Vertical" ? Vector2{200, 300} : Vector2{300, 200}));
    EXPECT_EQ(LayoutsOfAFrame(), 0);
  }
}

TEST_F(LayoutPassTest, NestedFittedGroupsAreLaidOutOnceEachAndFollowTheirTexts) {
  BuildPopup();
  // Three groups, two fitters and three labels.
  EXPECT_EQ(LayoutsOfAFrame(), 8);
  const Vector2 small = SizeOf("Popup");
  const float line = SizeOf("Text").Y;
  EXPECT_EQ(SizeOf("Button"), (Vector2{100, 80}));
  EXPECT_EQ(small.Y, 40 + line + 10 + 80 + 10 + 50);

  Get<Label>("Price").SetText("123.45 K");
  Get<Label>("Text").SetText("A text that is far too long for a single line of this popup");
  // These are the two labels, the button's group and fitter, and the popup's group and fitter. The
  // note and its row are left alone.
  EXPECT_EQ(LayoutsOfAFrame(), 6);
  EXPECT_EQ(SizeOf("Button").X, 20 + 40 + 8 + TextWidth("Price"));
  EXPECT_EQ(Sides("Icon")[0], -Sides("Price")[2]);
  EXPECT_EQ(SizeOf("Text").X, 360);
  EXPECT_GT(SizeOf("Text").Y, 2 * line);
  EXPECT_EQ(SizeOf("Back").Y, small.Y - line + SizeOf("Text").Y);

  Get<Label>("Text").SetText("Short");
  RunFrames();
  EXPECT_EQ(SizeOf("Popup"), small);
}

TEST_F(LayoutPassTest, OnlyWhatDependsOnAChangeIsLaidOutAndNothingIsAllocated) {
  BuildPopup();
  RunFrames(2);
  EXPECT_EQ(AllocationsDuring([&] { EXPECT_EQ(LayoutsOfAFrame(), 0); }), 0);
  Get<Label>("Note").SetText("m");
  // The label and its row are laid out. The row's size is fixed, so the change goes no further up.
  EXPECT_EQ(AllocationsDuring([&] { EXPECT_EQ(LayoutsOfAFrame(), 2); }), 0);
}

TEST_F(LayoutPassTest, AHiddenCopyCostsNothingAndIsRightInItsFirstFrame) {
  SceneObject& original = BuildPopup();
  RunFrames();
  SceneObject& copy = Instantiate(original, Root());
  // With the original gone, a search by name finds the parts of the copy.
  original.Destroy();
  copy.SetActive(false);
  Get<Label>("Price").SetText("1,000,000");
  EXPECT_EQ(LayoutsOfAFrame(), 0);

  copy.SetActive(true);
  RunFrames();
  EXPECT_EQ(SizeOf("Button").X, 68 + TextWidth("Price"));
}

TEST_F(LayoutPassTest, AFittedImageFollowsItsSpriteWithinTheLimits) {
  // A maximum of 0 sets no limit: the sprite's width of 70 stays, while its height of 90 is cut to
  // 50.
  Build(R"(<Image name="Icon"><with><SizeFitter width="true" height="true" maximum="0 50"/></with></Image>)");
  RunFrames();
  Sprite sprite;
  sprite.Size = {70, 90};
  Get<Image>("Icon").SetSprite(&sprite);
  RebuildNow(Object("Icon"));
  EXPECT_EQ(SizeOf("Icon"), (Vector2{70, 50}));
}

TEST_F(LayoutPassTest, WaitingWorkSeesFinalSizesFailsAloneAndHasItsChangesLaidOut) {
  SceneObject& popup = BuildPopup();
  SceneObject& gone = Root().AddChild("Gone");
  AfterLayout(gone, [] { ADD_FAILURE() << "its owner has ended"; });
  gone.Destroy();
  AfterLayout(popup, [] { throw std::runtime_error("broken"); });
  // The button has its minimum width of 100 when this runs, so the icon becomes 100 wide, and the
  // same frame lays the button out again with 20 + 100 + 8 and the price.
  AfterLayout(popup, [] { Object("Icon").transform().SetWidth(SizeOf("Button").X); });
  RunFrames();
  EXPECT_EQ(SizeOf("Button").X, 128 + TextWidth("Price"));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("broken")));
}

TEST_F(LayoutPassTest, TheSafeAreaIsFollowedOnTheChosenSides) {
  Build(R"(
    <ScreenCanvas>
      <SafeAreaFit name="Safe" top="false"/>
      <Object anchor="fill-right" size="300 0"><SafeAreaFit name="Side"/></Object>
    </ScreenCanvas>)");
  platform.SetSafeAreaInsets({100, 20, 0, 30});
  RunFrames();
  // The insets are those of the left, bottom, right and top. The left side moves in by 100 to
  // -860, and the top stays at 540 because it is not followed.
  EXPECT_THAT(Sides("Safe"), ElementsAre(-860, -520, 960, 540));

  platform.SetSafeAreaInsets({0, 20, 100, 30});
  RunFrames();
  // The object reached from 660 to 960. Only its right side lies in the inset of 100, so it gets
  // narrower and does not move.
  EXPECT_THAT(Sides("Side"), ElementsAre(660, -520, 860, 510));

  platform.SetScreenSize({2400, 1080});
  RunFrames();
  EXPECT_THAT(Sides("Safe"), ElementsAre(-1200, -520, 1100, 540));
  EXPECT_EQ(LayoutsOfAFrame(), 0);
}

TEST_F(LayoutPassTest, APaddingKeepsFurtherFromANotchAndABackgroundFillsTheScreenAllTheSame) {
  Build(R"(
    <ScreenCanvas>
      <SafeAreaFit name="Safe" padding="20 10">
        <field of="exempt"><item value="#Sky"/></field>
        <Object name="Sky" id="Sky"/>
      </SafeAreaFit>
    </ScreenCanvas>)");
  RunFrames();
  EXPECT_THAT(Sides("Safe"), ElementsAre(-960, -540, 960, 540));
  platform.SetSafeAreaInsets({100, 20, 0, 30});
  RunFrames();
  // The padding is added to the insets at the left, 100 + 20, and at the top, 30 + 10. Without any
  // inset, as above, there is none.
  EXPECT_THAT(Sides("Safe"), ElementsAre(-840, -520, 960, 500));
  EXPECT_THAT(Sides("Sky"), ElementsAre(-960, -540, 960, 540));
}

TEST_F(LayoutPassTest, AWindowNarrowerThanAnyScreenIsComposedAsOneOfFourToThree) {
  Build(R"(<ScreenCanvas name="Canvas"><SafeAreaFit name="Safe"/></ScreenCanvas>)");
  platform.SetScreenSize({720, 1080});
  RunFrames();
  EXPECT_THAT(Sides("Canvas"), ElementsAre(-720, -540, 720, 540));
  EXPECT_THAT(Sides("Safe"), ElementsAre(-720, -540, 720, 540));
  EXPECT_FALSE(View::Area().Contains({0, 600})) << "it is black there";
  // 720 pixels show 1440 units, two for each pixel. The height of 1080 pixels is then 2160 units,
  // half of it below the middle.
  EXPECT_EQ(View::PixelToWorld({0, 0}), (Vector2{-720, -1080}));
}

TEST_F(LayoutPassTest, SixteenByNineIsStillAPhone) {
  using enum AspectBand;
  // At this height the bands change between 1440 and 1469 and between 1920 and 1940. 1920 / 1080
  // is 1.78, and 1940 / 1080 is 1.80.
  const std::pair<int, AspectBand> cases[] = {{1440, Tablet}, {1469, Phone}, {1920, Phone}, {1940, Wide}};
  for (const auto& [width, band] : cases) {
    platform.SetScreenSize({width, 1080});
    EXPECT_EQ(View::Band(), band) << width;
  }
}

}  // namespace
