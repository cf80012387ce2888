/*
 * Builds small scenes from markup and checks the one order in which things are drawn and hit. The
 * squares lie around the origin, so the hits at one point spell that order from below. FindHits
 * must follow a change at once, while quads are counted after frames have run.
 */
#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/Image.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

class DrawOrderTest : public StageTest {
 protected:
  // "[a]" stands for a square image of that name around the origin, which takes further attributes.
  SceneObject& BuildSquares(std::string layout) {
    // "[b order='1']" becomes "<Image sprite='Circle' size='100' name='b' order='1'/>". The
    // closing bracket is replaced first, as it lies behind open and so leaves that index valid.
    for (std::size_t open = layout.find('['); open != std::string::npos; open = layout.find('[')) {
      layout.replace(layout.find(']'), 1, "/>");
      layout.replace(open, 2,
                     std::string("<Image sprite='Circle' size='100' name='") + layout[open + 1] + "'");
    }
    return Build("<Object>" + layout + "</Object>");
  }

  static std::string HitsFromBelow(Vector2 point = {}) {
    std::vector<Ref<Drawable>> hits;
    DrawOrder::Current().FindHits(point, hits);
    std::string names;
    // FindHits gives the topmost first, so each name goes in front of those before it.
    for (const Ref<Drawable>& hit : hits) names.insert(0, hit->Object().Name());
    return names;
  }
};

TEST_F(DrawOrderTest, OneKeyOrdersCanvasesGroupsAndSingleDrawables) {
  // Orders within a SortingGroup count only there: c with 900 stays below d with 3, because its
  // group stands at 2. The letters x, y and z mark what must not show, being disabled or below a
  // canvas that covers the screen.
  const std::pair<const char*, const char*> cases[] = {
      {"[a][b][c]", "abc"},
      {"[b order='1'][c order='1'][a order='-5000']", "abc"},
      {"[c layer='Tutorial' order='-9'][b][a layer='Background' order='9']", "abc"},
      {"<Canvas order='100'>[d]</Canvas>[c order='70']<Canvas order='50'>[a][b]</Canvas>", "abcd"},
      {"<Canvas layer='Tutorial'><Canvas order='1'>[c]</Canvas>[b]</Canvas>[a order='9']", "abc"},
      {"<SortingGroup order='2'>[c order='900'][b order='-900']</SortingGroup>[d order='3'][a order='1']",
       "abcd"},
      {"<SortingGroup>[d order='2']<SortingGroup order='1'>[c "
       "order='9'][b]</SortingGroup>[a]</SortingGroup>[e]",
       "abcde"},
      {"[a]<Canvas enabled='false'>[x]<Canvas order='1'>[y]</Canvas></Canvas>[z enabled='false']", "a"},
      {"[x]<Canvas order='5' coversScreen='true'>[a][b]</Canvas>[y order='4'][c order='6']", "abc"},
  };
  for (const auto& [layout, order] : cases) {
    SceneObject& root = BuildSquares(layout);
    RunFrames();
    EXPECT_EQ(HitsFromBelow(), order) << layout;
    EXPECT_EQ(application.Drawing().Quads().size(), std::string_view(order).size()) << layout;
    // Otherwise these squares would be hit together with those of the next layout.
    root.Destroy();
  }
}

TEST_F(DrawOrderTest, EveryChangeShowsAtOnce) {
  BuildSquares("<Canvas name='Canvas'>[a]</Canvas>[b][c]");
  EXPECT_EQ(HitsFromBelow(), "abc");
  Object("b").SetAsLastSibling();
  EXPECT_EQ(HitsFromBelow(), "acb");
  Get<Canvas>("Canvas").sorting().SetOrder(50);
  EXPECT_EQ(HitsFromBelow(), "cba");
  EXPECT_EQ(Get<Image>("a").Key().Order, 50);
  Get<Canvas>("Canvas").TakesTouches = false;
  EXPECT_EQ(HitsFromBelow(), "cb");
  Get<Image>("b").Destroy();
  EXPECT_EQ(HitsFromBelow(), "c");
  Object("c").transform().SetScale({});
  EXPECT_EQ(HitsFromBelow(), "");
}

TEST_F(DrawOrderTest, MasksAndFadesHoldForTheirBranchAlone) {
  BuildSquares(
      "<RectMask size='60'><RectMask size='60' position='20 0'><FadeGroup alpha='0.5'>[a][b maskable='false']"
      "</FadeGroup></RectMask></RectMask>[c]<SpriteMask sprite='Circle' size='20' "
      "inverted='true'>[d]</SpriteMask>");
  RunFrames();
  const std::span<const Quad> quads = application.Drawing().Quads();
  ASSERT_EQ(quads.size(), 4u);
  Rect cut;
  for (const Vertex& corner : quads[0]) cut = cut.Union({corner.Position, corner.Position});
  // The outer mask reaches from -30 to 30 and the inner one, shifted by 20, from -10 to 50; across
  // they share -10 to 30.
  EXPECT_EQ(cut, (Rect{{-10, -30}, {30, 30}}));
  // This is b: not being maskable frees it from the masks but not from the fade.
  EXPECT_NEAR(quads[1][0].paint.Tint.A, 128, 1);
  EXPECT_EQ(quads[2][0].paint.Tint.A, 255);
  EXPECT_EQ(HitsFromBelow(), "abc");
  // At -25 a is already cut away, while d shows because the point lies outside the hole of 20 at
  // the origin.
  EXPECT_EQ(HitsFromBelow({-25, 0}), "bcd");
}

TEST_F(DrawOrderTest, OnlyWhatLiesWhollyBehindAnOpaquePictureIsLeftOut) {
  BuildSquares(
      "<Object name='Order'>[a]</Object><FadeGroup name='Fade'><Image name='Paper' sprite='White' "
      "size='300'><with><Cover rim='50'/></with>[b]</Image></FadeGroup>[c]");
  const auto drawn = [this] {
    RunFrames();
    return application.Drawing().Quads().size();
  };
  EXPECT_EQ(drawn(), 3u);
  Transform& paper = Object("Paper").transform();
  // The rim of 50 leaves cover from -100 to 100. Shifted by 60 it begins at -40, so a, which
  // begins at -50, peeks out; shifted by 40 it begins at -60 and hides a again.
  paper.SetPosition({60, 0});
  EXPECT_EQ(drawn(), 4u);
  paper.SetPosition({40, 0});
  EXPECT_EQ(drawn(), 3u);
  // A turned picture is not counted as cover, whatever its size.
  paper.SetRotation(10);
  EXPECT_EQ(drawn(), 4u);
  paper.SetRotation(0);
  Get<FadeGroup>("Fade").SetAlpha(0.5f);
  EXPECT_EQ(drawn(), 4u);
  Get<FadeGroup>("Fade").SetAlpha(1);
  // Now a is drawn above the paper, which hides only what lies below it.
  Object("Order").SetAsLastSibling();
  EXPECT_EQ(drawn(), 4u);
}

TEST_F(DrawOrderTest, AScreenCanvasStaysOnTheScreenWhenTheCameraMovesAndTheWindowGrows) {
  BuildSquares("<Camera name='Camera'/><ScreenCanvas>[a anchor='top-right']</ScreenCanvas>");
  Object("Camera").transform().SetPosition({5000, 0});
  platform.SetScreenSize({1200, 540});
  RunFrames();
  // Anchored top-right, the image must touch the corner of the grown window, wherever the camera
  // has gone.
  EXPECT_EQ(View::WorldToPixel(Get<Image>("a").WorldBounds().Max), Vector2(1200, 540));
  EXPECT_EQ(HitsFromBelow(View::PixelToWorld({1190, 530})), "a");
  EXPECT_EQ(application.Drawing().Quads().size(), 1u);
}

}  // namespace
}  // namespace Engine
