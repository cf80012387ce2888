/*
 * Checks that random points fill a transformed box and that points turn the right way around a
 * pivot.
 */
#include "engine/Core/Random.h"
#include "game/Util/BoxCollider2DExtensions.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Tovra::BoxCollider2DExtensions;

using BoxCollider2DExtensionsTest = StageTest;

TEST_F(BoxCollider2DExtensionsTest, RandomPointsFillABoxThatIsOffsetTurnedAndScaledFromAbove) {
  Build(
      R"(<Object scale="0.5 0.5"><BoxCollider name="Box" boxSize="40 20" offset="300 0" rotation="90"/></Object>)");
  const BoxCollider& box = Get<BoxCollider>("Box");
  Random::Seed(1);
  // Turning the offset (300, 0) by 90 degrees and halving it gives the centre (0, 150). The 40 by
  // 20 box likewise becomes 10 wide and 20 high.
  Rect covered = Rect::Around({0, 150}, {});
  for (int draw = 0; draw < 200; draw++) {
    const Vector2 point = RandomPointInside(box);
    ASSERT_TRUE(box.Contains(point));
    covered = covered.Union({point, point});
  }
  EXPECT_NEAR(covered.Width(), 10, 1);
  EXPECT_NEAR(covered.Height(), 20, 1);
}

TEST_F(BoxCollider2DExtensionsTest, APointTurnsCounterClockwiseAroundThePivot) {
  EXPECT_LT((RotatePointAroundPivot({3, 1}, {1, 1}, 90) - Vector2{1, 3}).Length(), 1e-5);
}
