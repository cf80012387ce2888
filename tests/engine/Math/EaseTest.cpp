/*
 * Checks easing curves, looked up by name, at a quarter of their way, beyond both ends and in
 * small steps between.
 */
#include <gmock/gmock.h>

#include "engine/Math/Ease.h"
#include "engine/Records/EnumNames.h"

namespace Engine {
namespace {

TEST(Ease, EachNamedCurveLeadsFromZeroToOneWithoutAJump) {
  const std::pair<const char*, float> quarterWay[] = {
      {"Linear", 0.25f},     {"InSine", 0.0761f},     {"OutSine", 0.3827f},  {"InOutSine", 0.1464f},
      {"InQuad", 0.0625f},   {"OutQuad", 0.4375f},    {"InOutQuad", 0.125f}, {"InCubic", 0.0156f},
      {"OutCubic", 0.5781f}, {"InOutCubic", 0.0625f}, {"InBack", -0.0641f},  {"OutBack", 0.8174f},
      {"OutBounce", 0.4727f}};
  for (const auto& [name, expected] : quarterWay) {
    // InBack is negative here, so a curve may leave the range from 0 to 1 on its way.
    SCOPED_TRACE(name);
    const Ease ease = ParseEnum<Ease>(name).value();
    EXPECT_NEAR(Eased(ease, 0.25f), expected, 1e-4);
    // Times outside 0 to 1 are held to the ends.
    EXPECT_EQ(Eased(ease, -1), 0);
    EXPECT_EQ(Eased(ease, 2), 1);
    for (int i = 0; i < 1000; ++i)
      ASSERT_NEAR(Eased(ease, i / 1000.0f), Eased(ease, (i + 1) / 1000.0f), 0.006);
  }
}

}  // namespace
}  // namespace Engine
