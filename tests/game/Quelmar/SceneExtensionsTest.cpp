/*
 * Tests the helpers that search, destroy and measure scene objects, on a small tree that is built
 * anew for each test. The tree has a branch and a leaf of the same name and an inactive last
 * child, so that a search has to choose between them.
 */
#include "engine/Scene/Tag.h"
#include "game/Quelmar/QuelmarGameObjectExtensions.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Quelmar/QuelmarUIExtensions.h"
#include "game/Util/EngineExtensions.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Quelmar;
using namespace QuelmarTransformExtensions;

namespace {

class SceneExtensionsTest : public StageTest {
 protected:
  SceneObject& top = Build(R"(
    <Object name="Top">
      <Object name="A"><Tag name="A"/></Object><Object name="B"/><Tag name="Off" active="false"/>
    </Object>)");
};

TEST_F(SceneExtensionsTest, SearchesTellLeavesAndInactiveChildrenApart) {
  // Both the object A and the Tag inside it bear the name, and the search returns the inner one,
  // which has no children.
  EXPECT_EQ(GetChildByName(top, "A")->Path(), "Top / A / A");
  EXPECT_EQ(GetLastChild(top)->Name(), "Off");
  EXPECT_EQ(GetLastChild(top, false)->Name(), "B");
  EXPECT_FALSE(GetLastChild(Object("B")));
  EXPECT_TRUE(QuelmarGameObjectExtensions::GetComponentOrInChildren<Tag>(Object("Off")));
  EXPECT_TRUE(Tovra::EngineExtensions::IsLastSibling(Object("Off")));
  EXPECT_FALSE(Tovra::EngineExtensions::IsLastSibling(Object("B")));
}

TEST_F(SceneExtensionsTest, ChildrenAreDestroyedAtTheEndOfTheFrameUnlessAtOnce) {
  DestroyChildrenOfType<Tag>(top);
  RunFrames();
  EXPECT_EQ(Object("A").ChildCount(), 0);
  // Still three: the Tag inside A is gone, but the inactive Off was passed over, and the children
  // destroyed here stay until the frame ends.
  EXPECT_EQ(DestroyChildren(top).ChildCount(), 3);
  RunFrames();
  EXPECT_EQ(top.ChildCount(), 0);
  top.AddChild("New");
  EXPECT_EQ(DestroyChildrenImmediate(top).ChildCount(), 0);
}

TEST_F(SceneExtensionsTest, BarsAndPointersAreMeasuredAgainstTheirCanvas) {
  SceneObject& bar = Build(R"(<Canvas size="960 540"><Object anchor="fill"/></Canvas>)").Child(0);
  QuelmarUIExtensions::SetProgress(bar.transform(), 0.25f);
  // The canvas reaches from -480 to 480, and a quarter of 960 is 240, so the bar ends at -240.
  EXPECT_EQ(bar.transform().WorldBounds().Max.X, -240);
  top.transform().SetPosition({480, -270});
  EXPECT_EQ(QuelmarUIExtensions::GetAnchorPositionFromWorld(top, bar), (Vector2{240, -135}));
}

}  // namespace
