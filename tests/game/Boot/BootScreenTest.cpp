/*
 * Captures the boot screen on a headless platform and judges it by its pixels. The bar is measured
 * by counting pixels of its colour along one row, which shows how it grows with time and whether
 * it survives a resize. Screens of other shapes are checked at two opposite corners.
 */
#include "engine/Graphics/Picture.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Core/Game.h"
#include "tests/support/Matchers.h"

namespace Tovra {
namespace {

using namespace Engine;

// The row lies at 501, so the picture must be higher than that; the 108-pixel screens below cannot
// be measured this way.
int FilledPixels(const Picture& screen) {
  constexpr int BarRow = 501;
  int count = 0;
  for (int x = 0; x < screen.Size().Width; x++)
    count += testing::Value(screen.At(x, BarRow), LooksLike(0xff, 0xd1, 0x66));
  return count;
}

TEST(BootScreen, TheBarStartsVisibleAndFillsAsTimePasses) {
  HeadlessPlatform platform({960, 540});
  Game game(platform);
  const int atFirst = FilledPixels(game.Capture());
  game.RunFor(3);
  const int halfWay = FilledPixels(game.Capture());
  game.RunFor(60);
  const int atLast = FilledPixels(game.Capture());
  EXPECT_GT(atFirst, 10);
  // With about 450 pixels at the end, three seconds should give about 225.
  EXPECT_NEAR(halfWay, atLast / 2.0, 5);
  EXPECT_NEAR(atLast, 450, 5);
}

TEST(BootScreen, ThePictureSurvivesAResize) {
  HeadlessPlatform platform({144, 108});
  Game game(platform);
  game.Capture();
  platform.SetScreenSize({960, 540});
  game.RunFor(60);
  EXPECT_NEAR(FilledPixels(game.Capture()), 450, 5);
}

TEST(BootScreen, ThePictureCoversEveryShapeOfScreen) {
  // The shapes are 4:3, 20:9 and 32:9; a black corner would mean that the picture leaves a border.
  for (const PixelSize size : {PixelSize{144, 108}, PixelSize{240, 108}, PixelSize{384, 108}}) {
    HeadlessPlatform platform(size);
    Game game(platform);
    const Picture screen = game.Capture();
    EXPECT_THAT(screen.At(0, 0), testing::Not(LooksLike(0, 0, 0))) << size.Width;
    EXPECT_THAT(screen.At(size.Width - 1, size.Height - 1), testing::Not(LooksLike(0, 0, 0))) << size.Width;
  }
}

}  // namespace
}  // namespace Tovra
