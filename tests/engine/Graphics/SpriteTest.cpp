/*
 * Checks the quads and the shading that sprite drawing puts into a draw list; nothing is rendered,
 * so neither a page nor a platform is needed.
 */
#include <gmock/gmock.h>

#include "engine/Graphics/Sprite.h"

namespace Engine {
namespace {

TEST(Sprite, SlicedMarginsKeepTheirSizeUntilTheAreaIsTooSmallForThem) {
  const Sprite bar{.Size = {50, 10}, .Border = {.Left = 10, .Right = 30}};
  // The borders need 10 + 30 = 40. At width 200 the middle takes the other 160; at 20 both borders
  // shrink by 20 / 40 to 5 and 15 and the middle goes; at zero or below there are no quads.
  const std::pair<float, std::vector<float>> cases[] = {
      {200, {10, 160, 30}}, {20, {5, 15}}, {0, {}}, {-5, {}}};
  for (const auto& [width, expected] : cases) {
    DrawList list;
    DrawSlicedSprite(list, bar, {{0, 0}, {width, 10}});
    std::vector<float> widths;
    for (const Quad& quad : list.Quads()) widths.push_back(quad[1].Position.X - quad[0].Position.X);
    EXPECT_EQ(widths, expected) << width;
  }
}

TEST(Sprite, OnlyALargeOpaqueSpriteAtFullStrengthGoesWithoutBlending) {
  const auto shadingOf = [](bool isOpaque, float side, Paint paint) {
    DrawList list;
    DrawSprite(list, {.IsOpaque = isOpaque}, {{0, 0}, {side, side}}, paint);
    return list.Batches().front().material.shading;
  };
  // The first call meets the conditions for opaque shading; each of the others breaks just one.
  EXPECT_EQ(shadingOf(true, 1000, {}), Shading::Opaque);
  EXPECT_EQ(shadingOf(false, 1000, {}), Shading::Blended);
  EXPECT_EQ(shadingOf(true, 50, {}), Shading::Blended);
  EXPECT_EQ(shadingOf(true, 1000, {.Tint = {255, 255, 255, 200}}), Shading::Blended);
  EXPECT_EQ(shadingOf(true, 1000, {.Additive = 255}), Shading::Blended);
}

}  // namespace
}  // namespace Engine
