/*
 * Draws one leg at several heights and measures the quads it produces, to show that a shortened
 * leg bends at the knee instead of shrinking. The quads run from ankle to hip, and the middles of
 * their lower and upper edges trace the line of the leg.
 */
#include "engine/Graphics/DrawList.h"
#include "engine/Layouts/Layouts.h"
#include "game/Gameplay/Figures/Knee.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using namespace Engine;

using KneeTest = StageTest;

TEST_F(KneeTest, AShorterLegKeepsItsLengthAndStillReachesFromTheAnkleToTheHip) {
  Knee& knee = *FindOn<Knee>(
      *FindNamed(Layouts::Instantiate("Figures/Managers/Outfit-Manager05", Root()), "FrontLeg"));
  RunFrames();
  const auto middle = [](Vector2 a, Vector2 b) { return (a + b) * 0.5f; };
  float straight = 0;
  // The stretched scale must come first, because it sets the straight length that the later rounds
  // compare with.
  for (const float scale : {1.1f, 1.0f, 0.85f, 0.7f}) {
    SCOPED_TRACE(scale);
    knee.transform().SetScale({1, scale});
    DrawList list;
    list.Begin({1920, 1080});
    list.SetPlacement(Matrix::Placing({}, 0, {1, scale}));
    knee.Draw(list);

    float length = 0;
    float farthest = 0;
    for (const Quad& quad : list.Quads()) {
      const Vector2 lower = middle(quad[0].Position, quad[1].Position);
      const Vector2 upper = middle(quad[3].Position, quad[2].Position);
      length += (upper - lower).Length();
      farthest = std::max(farthest, upper.X);
    }
    if (scale > 1) straight = length / scale;
    const Vector2 hip = middle(list.Quads().back()[3].Position, list.Quads().back()[2].Position);
    EXPECT_NEAR(hip.X, 0, 8);
    EXPECT_NEAR(hip.Y, knee.Bounds().Max.Y * scale, 10);
    // At 0.7 the hip sinks to 0.7 of the height while the length stays that of scale 1, so the
    // rest has to go into the bend.
    EXPECT_NEAR(length, straight * std::max(scale, 1.0f), 3);
    EXPECT_GT(farthest, scale < 1 ? 15 : -1) << "the knee points forward";
  }
}

}  // namespace
}  // namespace Tovra
