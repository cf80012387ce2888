#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Quelmar;
using namespace QuelmarTransformExtensions;

namespace {

class SceneExtensionsTest : public StageTest {
 protected:
  SceneObject& top = Build(R"(
    <Object name="Top">
      <Object/><Object/><Object active="false"/>
    </Object>)");
};

TEST_F(SceneExtensionsTest, ChildrenAreDestroyedAtTheEndOfTheFrameUnlessAtOnce) {
  EXPECT_EQ(DestroyChildren(top).ChildCount(), 3);
  RunFrames();
  EXPECT_EQ(top.ChildCount(), 0);
  top.AddChild("New");
  EXPECT_EQ(DestroyChildrenImmediate(top).ChildCount(), 0);
}

}  // namespace
