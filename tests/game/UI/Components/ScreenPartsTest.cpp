/*
 * Builds small layouts from markup, runs frames and checks what the screen parts make of them:
 * toggles, typed text, sprite sheets, colliders, arrangers, pulses and scales for tablets and
 * notches. Parts that work over time are read frame by frame or after a set time. Arrangers are
 * compared by their final centre and size.
 */
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Interface/Label.h"
#include "game/UI/Components/Arrangement/FitColliderToChildren.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Motion/SpriteRendererAnimation.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Components/Text/UITypewriterText.h"
#include "tests/support/BadTexts.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;

class ScreenPartsTest : public StageTest {
 protected:
  // What it reads in so many frames, without repeats.
  std::vector<std::string> Watch(int frames, const std::function<std::string()>& read) {
    // The first reading comes before any frame runs, so the starting value is listed too. Only
    // neighbouring repeats are dropped: a value that returns later is listed again.
    std::vector<std::string> seen{read()};
    for (int frame = 0; frame < frames; frame++) {
      RunFrames();
      if (read() != seen.back()) seen.push_back(read());
    }
    return seen;
  }

  UILabel& BuildLabel() { return *FindOn<UILabel>(Build("<Label><with><UILabel/></with></Label>")); }
};

TEST_F(ScreenPartsTest, AToggleKeepsWhatItWasToldBeforeItFirstShowed) {
  SceneObject& panel = Build(R"(<TransformToggle active="false" defaultContentName="A" hideAllOnAwake="true">
      <Object name="A"/><Object name="B"/><Object name="C"/></TransformToggle>)");
  TransformToggle& toggle = *FindOn<TransformToggle>(panel);
  const auto shown = [&] {
    std::string names;
    panel.ForEachChild([&](SceneObject& child) { names += child.IsActive() ? child.Name() : ""; });
    return names;
  };
  // The panel is still inactive, so this comes before the toggle wakes. Neither hideAllOnAwake nor
  // the default A may override it then.
  toggle.Show("B");
  panel.SetActive(true);
  RunFrames();
  EXPECT_EQ(shown(), "B");
  toggle.Show("C", false);
  // With false, what was already shown stays beside the new one.
  EXPECT_EQ(shown(), "BC");
  toggle.Show("D");
  // An unknown name hides everything and clears the active name, so both halves of this sum are
  // empty.
  EXPECT_EQ(shown() + toggle.ActiveContentName(), "");
  EXPECT_THAT(TakeLog(), testing::Each(testing::HasSubstr("UNABLE TO FIND CHILD TO SHOW: D")));
}

TEST_F(ScreenPartsTest, ATypewriterTypesWholeLettersAndWholeTags) {
  UILabel& label = BuildLabel();
  // The letter ä takes two bytes and the leaf four, and neither may be cut. A tag appears together
  // with a letter beside it, while the last < opens no tag and is typed as a letter.
  UITypewriterText::Animate(label, "<b>ä</b>\U0001F33F<", 0.125f);
  EXPECT_THAT(Watch(30, [&] { return label.Text(); }),
              ElementsAre("<b>ä", "<b>ä</b>\U0001F33F", "<b>ä</b>\U0001F33F<"));
}

TEST_F(ScreenPartsTest, ATypewriterEndsOnceWithTheWholeTextWhateverThatHolds) {
  UILabel& label = BuildLabel();
  for (const std::string& text : BadTexts()) {
    int endings = 0;
    UITypewriterText& typewriter = UITypewriterText::Animate(label, text, 0.01f, [&] { endings++; });
    RunFor(1);
    EXPECT_EQ(label.Text(), text);
    // The typewriter has already finished by itself, so skipping must not call the ending a second
    // time.
    typewriter.SkipToEnd();
    EXPECT_EQ(endings, 1) << text;
  }
}

TEST_F(ScreenPartsTest, ASheetRepeatsWithoutItsLastSpriteOrEndsOnItAndHides) {
  for (const bool repeats : {true, false}) {
    SceneObject& sheet = Build(R"(<SpriteRendererAnimation><with><SpriteRenderer sprite="Ring"/></with>
        <field of="Frames"><item value="Ring"/><item value="Glow"/><item value="Rays"/></field>
        </SpriteRendererAnimation>)");
    FindOn<SpriteRendererAnimation>(sheet)->Repeat = repeats;
    const auto seen = Watch(14, [&] {
      const Sprite* sprite = FindOn<SpriteRenderer>(sheet)->sprite();
      return sprite ? sprite->Name : "";
    });
    // A repeating sheet goes from Glow back to Ring and never shows Rays. One that runs once
    // reaches Rays and then has no sprite, which reads as an empty name.
    EXPECT_THAT(seen, ElementsAre("Ring", "Glow", repeats ? "Ring" : "Rays", repeats ? "Glow" : ""));
  }
}

TEST_F(ScreenPartsTest, AColliderCoversWhatIsDrawnBelowItAtAnyScale) {
  SceneObject& table = Build(R"(<FitColliderToChildren position="300 0" scale="2" padding="10 0">
      <Image sprite="White" size="100 40"/><Image sprite="White" size="20" position="0 100"/>
      <Image sprite="White" size="900" active="false"/></FitColliderToChildren>)");
  FindOn<FitColliderToChildren>(table)->Refresh();
  // The visible images span -50 to 50 across and -20 to 110 upwards. Scale 2 around x 300 makes
  // that 200 to 400 and -40 to 220, and the padding adds 10 at each side. The hidden image of 900
  // does not count.
  EXPECT_EQ(FindOn<BoxCollider>(table)->WorldBounds(), (Rect{{190, -40}, {410, 220}}));
}

TEST_F(ScreenPartsTest, EachArrangerPutsItsSubjectWhereItBelongs) {
  // In the grids a short last row is centred: with three columns, the fourth of five objects
  // shares its row with one other and sits at -50. Seven cells of 100 need three rows, so the last
  // stands alone at 0, -100, outside the 200 high parent. The grid that fits its height has 230
  // less 20 padding and 10 spacing, which leaves 100 for each of two rows.
  const struct {
    const char* Layout;
    // Hidden children take no room: the fixed spacing puts It at 50, not 100, and the width from
    // children is 20 + 40 + 4 = 64. The downward list starts at 0, so 50 + 10 + 30 + 10 and half
    // of 20 give -110. Children reaching from -20 to 60 make a height of 80.
    Vector2 Center, Size;
  } cases[] = {{R"(<TransformFixedSpacing spacing="50 0"><Object/><Object active="false"/>
          <Object name="It" position="0 7"/></TransformFixedSpacing>)",
                {50, 7},
                {}},
               {R"(<CenteredGridLayoutGroup size="300 200" constraint="Columns" count="3">
          <Object/><Object/><Object/><Object name="It"/><Object/></CenteredGridLayoutGroup>)",
                {-50, -50},
                {100, 100}},
               {R"(<Object size="300 200"><ShowcaseGrid anchor="fill" largest="1.5" cell="50 80">
          <Object name="It"/><Object/></ShowcaseGrid></Object>)",
                {-37.5f, 0},
                {50, 80}},
               {R"(<Object size="300 200"><ShowcaseGrid anchor="fill" cell="100" stretch="2">
          <Object/><Object/><Object name="It"/><Object/></ShowcaseGrid></Object>)",
                {-75, -50},
                {150, 100}},
               {R"(<Object size="300 200"><ShowcaseGrid anchor="fill" cell="100">
          <Object/><Object/><Object/><Object/><Object/><Object/><Object name="It"/></ShowcaseGrid></Object>)",
                {0, -100},
                {100, 100}},
               {R"(<Grid size="100 230" spacing="0 10" padding="0 10"><with><GridLayoutFitHeight/></with>
          <Object name="It"/><Object/></Grid>)",
                {0, 55},
                {100, 100}},
               {R"(<VerticalLayoutVariableHeight direction="DOWN" spacing="10">
          <Object size="50"/><Object size="30"/><Object name="It" size="20"/></VerticalLayoutVariableHeight>)",
                {0, -110},
                {20, 20}},
               {R"(<LayoutElementVariableSize name="It" size="5" resizeVertical="true">
          <Object size="20" position="0 50"/><Object size="40"/></LayoutElementVariableSize>)",
                {},
                {5, 80}},
               {R"(<RectTSizeFromChildren name="It" resizeHorizontal="true" padding="4 4">
          <Object size="20"/><Object size="40"/><Object size="9" active="false"/></RectTSizeFromChildren>)",
                {},
                {64, 0}},
               {R"(<Object size="1000 500"><AspectRatioScale name="It" anchor="fill" scaleToApply="0.5"
          expandToFillParent="true"/></Object>)",
                {},
                {2000, 1000}},
               {R"(<Object><Object id="Leader" position="30 40"/>
          <TransformFollowTarget name="It" target="#Leader" offset="1 1" followY="false"/></Object>)",
                {31, 0},
                {}},
               {R"(<ScreenPointAnchor name="It" viewportPosition="1 0"/>)", {960, -540}, {}}};
  for (const auto& [layout, center, size] : cases) {
    SceneObject& root = Build(layout);
    RunFrames(2);
    EXPECT_EQ(Object("It").transform().WorldBounds().Center(), center) << layout;
    // This size is taken before scaling. The showcase cell stays 50 wide although it covers 75 at
    // scale 1.5, hence its centre at -37.5, and a part scaled by 0.5 needs 2000 by 1000 to fill
    // 1000 by 500.
    EXPECT_EQ(Object("It").transform().Size(), size) << layout;
    // The layouts share the name It, so each must be gone before the next one is looked up.
    root.Destroy();
  }
}

TEST_F(ScreenPartsTest, APulseGrowsAndShrinksAtItsPace) {
  const Transform& pulse =
      Build(R"(<ConstantPulse minimum="1" maximum="1.2" speed="0.5" isPulsing="true"/>)").transform();
  // The speed is a share of the range per second: half of 0.2 is 0.1. A full pulse up and down
  // thus takes four seconds.
  for (const float scale : {1.1f, 1.2f, 1.1f, 1.0f, 1.1f}) {
    RunFor(1);
    EXPECT_NEAR(pulse.Scale().Y, scale, 0.01f);
  }
}

TEST_F(ScreenPartsTest, ATabletScaleFollowsTheShapeOfTheScreen) {
  const Transform& screen =
      Build(R"(<TabletScale scaleIfFoldable="false" scaleIfBetweenAspectRatio="true" interpolate="true"/>)")
          .transform();
  // The widths give aspect ratios of about 1.33, 1.6 and 2.22. The middle one lies between the two
  // ends and gets an interpolated scale.
  for (const auto& [width, scale] : {std::pair{1440, 0.8f}, {1728, 0.857f}, {2400, 1.0f}}) {
    platform.SetScreenSize({width, 1080});
    RunFrames(2);
    EXPECT_NEAR(screen.Scale().X, scale, 0.001f) << width;
  }
}

TEST_F(ScreenPartsTest, WhatAnObjectOfTheWorldLosesToANotchIsGivenBackWithIt) {
  const struct {
    std::string Border;
    float X, Y, Width, Height;
  } cases[] = {{"Bottom", 0, 18, 300, 180}, {"Left", 58, 0, 200, 200}, {"Right", -42, 0, 400, 200}};
  for (const auto& [border, x, y, width, height] : cases) {
    platform.SetSafeAreaInsets({});
    const Transform& shape =
        Build("<SafeAreaWorldSpaceOffset size=\"300 200\" offset=\"8 8\" border=\"" + border + "\"/>")
            .transform();
    RunFrames(2);
    // Without an inset the offset of 8 is not applied either.
    EXPECT_EQ(shape.Position(), Vector2()) << border;
    platform.SetSafeAreaInsets({100, 20, 0, 0});
    RunFrames(2);
    // Bottom loses 20 of its height, so its centre rises by 10, plus the offset of 8. Left loses
    // 100 of its width and moves by 50 + 8. Right gains 100 instead and moves by -50 + 8 = -42.
    EXPECT_EQ(shape.Position(), (Vector2{x, y})) << border;
    EXPECT_EQ(shape.Size(), (Vector2{width, height})) << border;
    platform.SetSafeAreaInsets({});
    RunFrames(2);
    EXPECT_EQ(shape.Size(), (Vector2{300, 200})) << border;
  }
}

}  // namespace
}  // namespace Tovra
