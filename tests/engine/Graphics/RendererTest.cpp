/*
 * Draws quads on a small headless screen and checks single pixels of the result. The fixture
 * begins the list for a 16 by 8 screen, tests add quads that refer to textures by address, and
 * Capture turns the list into a picture, so a texture has to live until then.
 */
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/PictureTexture.h"
#include "engine/Graphics/TextureSupport.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

// V falls from 1 to 0 while Y rises, so the top row of a picture ends up at the top.
constexpr Rect WholePage{{0, 1}, {1, 0}};

PictureTexture Solid(ColorBytes color) {
  return {{1, 1}, [color] {
            Picture picture({1, 1});
            picture.At(0, 0) = color;
            return picture;
          }};
}

struct Rendering : testing::Test {
  Rendering() { list.Begin(platform.ScreenSize()); }

  HeadlessPlatform platform{{16, 8}};
  PictureTexture white = Solid({255, 255, 255, 255});
  DrawList list;
};

// The quad fills the upper right quarter, columns 8 to 15 and rows 0 to 3, since picture rows
// count downwards. Pixels (7, 3) and (8, 4) are its nearest neighbours outside.
TEST_F(Rendering, YPointsUpAndTheOriginIsTheCentre) {
  list.Add({&white}, {{0, 0}, list.View().Max}, WholePage, {});
  const Picture screen = platform.Capture(list);
  EXPECT_THAT(screen.At(8, 3), LooksLike(255, 255, 255));
  EXPECT_THAT(screen.At(15, 0), LooksLike(255, 255, 255));
  EXPECT_THAT(screen.At(7, 3), LooksLike(0, 0, 0));
  EXPECT_THAT(screen.At(8, 4), LooksLike(0, 0, 0));
}

TEST_F(Rendering, OnlyADriverKnowsHowLongATextureMayBe) {
  EXPECT_EQ(TextureSupport::LongestSide(), 0);
  EXPECT_FALSE(TextureSupport::HasAstc());
  platform.Capture(list);
  EXPECT_GE(TextureSupport::LongestSide(), 2048);
}

// Half alpha gives 200 * 128 / 255 = 100 and leaves 100 * 127 / 255 = 50 of the blue. Edge keeps
// only the alpha of the source, greyscale is 0.299 * 200 + 0.587 * 100, about 119, and additive
// leaves the blue undimmed.
TEST_F(Rendering, PaintTintsFadesGreysAndAddsLight) {
  const struct {
    const char* Name;
    ColorBytes Source;
    Paint paint;
    ColorBytes OverBlue;
  } cases[] = {
      {"tint", {200, 100, 0, 255}, {.Tint = {255, 128, 255, 255}}, {200, 50, 0}},
      {"faded", {200, 100, 0, 255}, {.Tint = {255, 255, 255, 128}}, {100, 50, 50}},
      {"shape alone", {200, 100, 0, 128}, {.Tint = {0, 200, 0, 255}, .Edge = 255}, {0, 100, 50}},
      {"half transparent picture", {200, 100, 0, 128}, {}, {100, 50, 50}},
      {"greyscale", {200, 100, 0, 255}, {.Greyscale = 255}, {119, 119, 119}},
      {"additive", {200, 100, 0, 255}, {.Additive = 255}, {200, 100, 100}},
  };
  for (const auto& row : cases) {
    PictureTexture source = Solid(row.Source);
    list.Begin(platform.ScreenSize());
    list.Add({&white, Shading::Opaque}, list.View(), WholePage, {.Tint = {0, 0, 100, 255}});
    list.Add({&source}, list.View(), WholePage, row.paint);
    EXPECT_THAT(platform.Capture(list).At(4, 4), LooksLike(row.OverBlue.R, row.OverBlue.G, row.OverBlue.B))
        << row.Name;
  }
}

// 40,002 quads have 160,008 corners, beyond the 65,536 of a 16-bit index. Wrapped to 16 bits, the
// last quad's first corner, 160,004, would become 28,932 and hit a small white quad, leaving pixel
// (12, 4) red.
TEST_F(Rendering, OneBatchMayHoldMoreQuadsThanAnIndexCanAddress) {
  list.Add({&white}, list.View(), WholePage, {.Tint = {255, 0, 0, 255}});
  for (int quad = 0; quad < 40'000; quad++) list.Add({&white}, {{0, 0}, {1, 1}}, WholePage, {});
  list.Add({&white}, {{0, -540}, list.View().Max}, WholePage, {.Tint = {0, 255, 0, 255}});
  EXPECT_EQ(list.Quads().size(), 40'002u);
  EXPECT_EQ(list.Batches().size(), 1u);
  const Picture screen = platform.Capture(list);
  EXPECT_THAT(screen.At(2, 4), LooksLike(255, 0, 0));
  EXPECT_THAT(screen.At(12, 4), LooksLike(0, 255, 0));
}

}  // namespace
}  // namespace Engine
