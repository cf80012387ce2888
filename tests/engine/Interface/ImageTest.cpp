/*
 * Checks how wide a partly filled image is drawn and how large an image measures with and without
 * a size of its own.
 */
#include "engine/Interface/Image.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using ImageTest = StageTest;

TEST_F(ImageTest, ABarGrowsFromTheLeftAndIsNeverNarrowerThanItsEnds) {
  Image& bar = *FindOn<Image>(Build(R"(<Image sprite="Rounded" size="400 56" pivot="0 0"/>)"));
  // 0.01 of 400 would be 4, but a bar that shows at all keeps 48 for its ends.
  const std::pair<float, float> cases[] = {{1, 400}, {7, 400}, {0.5f, 200}, {0.01f, 48}, {0, 0}, {NAN, 0}};
  for (const auto& [amount, width] : cases) {
    bar.SetFillAmount(amount);
    RunFrames();
    float right = 0;
    // The pivot puts the left edge at 0, so the largest x is the width.
    for (const Quad& quad : application.Drawing().Quads()) right = std::max(right, quad[2].Position.X);
    EXPECT_NEAR(right, width, 0.01) << amount;
  }
}

TEST_F(ImageTest, TakesTheSizeOfItsSpriteOnlyWhenItWasGivenNone) {
  Build(R"(<Object><Image name="Free" sprite="Cash-Pile"/>
             <Image name="Kept" sprite="Cash-Pile" size="150 500" keepsAspect="true"/></Object>)");
  EXPECT_EQ(Get<Image>("Free").Bounds().Size(), Vector2(300, 220));
  // 150 wide at the sprite's 300 to 220 gives a height of 110.
  EXPECT_EQ(Get<Image>("Kept").Bounds().Size(), Vector2(150, 110));
}

}  // namespace
}  // namespace Engine
