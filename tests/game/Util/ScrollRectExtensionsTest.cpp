/*
 * Computes where a scroll view must stand to show an element, and scrolls there at once or over
 * time. The fixture builds one vertical list, and the tests compare the helpers' answers with
 * positions worked out by hand, in which 1 is the top and 0 the bottom. Later tests cover missing
 * objects, content that needs no scrolling, and scrolls that are interrupted.
 */
#include "engine/Interface/ScrollView.h"
#include "game/Quelmar/QuelmarUIExtensions.h"
#include "game/Util/ScrollRectExtensions.h"
#include "tests/support/TouchTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using namespace ScrollRectExtensions;

// Ten rows of 100 behind a view of 200, so that 800 are hidden. Some have a part at their lower end.
class ScrollRectExtensionsTest : public TouchTest {
 protected:
  ScrollRectExtensionsTest() {
    std::string layout = R"(<ScrollView name="View" size="200" content="#Rows"><with><Image/></with>
      <Grid id="Rows" anchor="top" size="200 1000" cell="200 100">)";
    for (int row = 0; row < 10; row++)
      layout += "<Object name=\"Row" + std::to_string(row) +
                R"("><Object name="Part" size="20" position="0 -40"/></Object>)";
    Build(layout + "</Grid></ScrollView>");
    view = &Get<ScrollView>("View");
    RunFrames(2);
  }

  Ref<ScrollView> view;
};

TEST_F(ScrollRectExtensionsTest, AnElementIsCentredOrPutAtTheTopAsFarAsTheEndsAllow) {
  struct Case {
    const char* Name;
    float Centred, AtTop;
  };
  // Row4 spans 400 to 500 from the top. To centre it the view begins at 350, which gives 1 - 350 /
  // 800 = 0.5625; to put it at the top it begins at 400, which gives 0.5. Row0 and Row9 would need
  // -50 and 850 to be centred and are held to the ends.
  for (const Case& row : {Case{"Row0", 1, 1}, {"Row4", 0.5625f, 0.5f}, {"Row9", 0, 0}}) {
    SceneObject& object = Object(row.Name);
    // Wherever it stands just now.
    for (const float now : {1.0f, 0.3f}) {
      view->SetNormalizedPosition({0, now});
      EXPECT_FLOAT_EQ(NormalizedYForElement(view, object), row.Centred) << row.Name;
      EXPECT_FLOAT_EQ(NormalizedYToShowElementAtTop(view, object), row.AtTop) << row.Name;
    }
  }
  // The part's centre lies 40 below that of its row, at 490, so the view begins at 390: 1 - 390 /
  // 800 = 0.5125.
  EXPECT_FLOAT_EQ(NormalizedYForElement(view, Object("Row4").Child(0)), 0.5125f);
  EXPECT_EQ(NormalizedYToShowElementAtTop(view, Object("Row4").Child(0)), 1);
  Quelmar::QuelmarUIExtensions::CenterToItem(view, Object("Row4"));
  EXPECT_FLOAT_EQ(view->NormalizedPosition().Y, 0.5625f);
}

TEST_F(ScrollRectExtensionsTest, WhatIsMissingOrAllInViewAsksForNoWay) {
  EXPECT_EQ(NormalizedXForElement(nullptr, Object("Row4")), 0);
  EXPECT_EQ(NormalizedYToShowElementAtTop(nullptr, Object("Row4")), 1);
  EXPECT_TRUE(TransformBoundsTo(nullptr, view->transform()).IsEmpty());
  EXPECT_FALSE(ScrollYTo(nullptr, Object("Row4"), 1).IsPlaying());
  // Now the view is higher than the 1000 of its rows, so there is no hidden length to divide by.
  view->transform().SetHeight(2000);
  EXPECT_EQ(NormalizedYToShowElementAtTop(view, Object("Row4")), 1);
  EXPECT_EQ(NormalizeScrollDistance(*view, Axis::Vertical, 100), 0);
}

TEST_F(ScrollRectExtensionsTest, AScrollTakesThePlaceOfTheLastOneAndYieldsToAFinger) {
  ScrollYTo(view, Object("Row9"), 1);
  // Halfway through its 0.5 seconds this scroll has come from 1 to about 0.75. The second wait
  // outlasts the first scroll too, which would have ended at 0 had it gone on.
  ScrollYToTop(view, Object("Row4"), 0.5f);
  RunFor(0.25);
  EXPECT_NEAR(view->NormalizedPosition().Y, 0.75f, 0.05f);
  RunFor(1);
  EXPECT_FLOAT_EQ(view->NormalizedPosition().Y, 0.5f);

  // It lasts 5 seconds, so it is far from its end when the finger moves, and only the drag can
  // have stopped it.
  const Tween scroll = ScrollYTo(view, Object("Row0"), 5);
  RunFor(0.1);
  finger.Press({0, 0});
  finger.MoveTo({0, 60}, 5);
  RunFrames(2);
  EXPECT_FALSE(scroll.IsPlaying());
}

}  // namespace
}  // namespace Tovra
