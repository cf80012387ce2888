/*
 * Draws lists on a headless screen of 108 by 54 pixels and reads the colours back. Points are
 * measured from the middle of the screen with y upwards. Several tests capture an uncut drawing as
 * reference, begin the list anew, draw with a clip, fill or tiling, and let ExpectPartOf compare
 * pixel by pixel. Begin has to come between the two, since it drops the quads so far along with
 * placement, clip, opacity and mask.
 */
#include <limits>

#include "bench/samples/Allocations.h"
#include "engine/Graphics/PictureTexture.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

constexpr int Side = 54;
constexpr int Width = 2 * Side;
// How much of the world one screen pixel spans.
constexpr float Pixel = ReferenceHeight / Side;
constexpr float NoNumber = std::numeric_limits<float>::quiet_NaN();

template <class Painter>
PictureTexture Painted(int side, Painter painter) {
  // Captures by copy, because side and painter are gone once this function has returned.
  return {{side, side}, [=] {
            Picture picture({side, side});
            for (int y = 0; y < side; y++) {
              for (int x = 0; x < side; x++) picture.At(x, y) = painter(x, y);
            }
            return picture;
          }};
}

Sprite Whole(Texture& page, float side) {
  return {.Page = &page, .Coordinates = {{0, 1}, {1, 0}}, .Size = {side, side}};
}

struct DrawnList : testing::Test {
  DrawnList() { Begin(); }

  void Begin() { list.Begin(platform.ScreenSize()); }

  ColorBytes ColorAt(Vector2 point) {
    // Picture rows count downwards, so y is subtracted: the origin is column 54, row 27.
    return platform.Capture(list).At(static_cast<int>(Width / 2 + point.X / Pixel),
                                     static_cast<int>(Side / 2 - point.Y / Pixel));
  }

  // The list shows the uncut picture where the rule says so, and nothing elsewhere.
  void ExpectPartOf(const Picture& uncut, const std::function<bool(Vector2)>& isShown) {
    const Picture screen = platform.Capture(list);
    int shown = 0;
    for (int y = 0; y < Side; y++) {
      for (int x = 0; x < Width; x++) {
        // Goes the way of ColorAt backwards, to the middle of the pixel: column 0, row 0 lies at
        // -53.5, 26.5 before scaling.
        const Vector2 point = Vector2{x + 0.5f - Width / 2, Side / 2 - y - 0.5f} * Pixel;
        const ColorBytes expected = isShown(point) ? uncut.At(x, y) : ColorBytes{};
        // Blue is full throughout the ramp and the white page, so it tells a shown pixel from the
        // empty screen. The count keeps a rule that shows nothing from passing.
        shown += expected.B > 0;
        ASSERT_THAT(screen.At(x, y), LooksLike(expected.R, expected.G, expected.B)) << x << ", " << y;
      }
    }
    EXPECT_GT(shown, 0);
  }

  HeadlessPlatform platform{{Width, Side}};
  // Red grows by column and green by row, up to 15 * 16 = 240, so a shifted or mirrored picture
  // gives itself away.
  PictureTexture rampPage = Painted(16, [](int x, int y) {
    return ColorBytes{static_cast<std::uint8_t>(x * 16), static_cast<std::uint8_t>(y * 16), 255, 255};
  });
  PictureTexture whitePage = Painted(1, [](int, int) { return ColorBytes{255, 255, 255, 255}; });
  // The sprites point to the pages above, which are declared first and so outlive them.
  Sprite ramp = Whole(rampPage, 16 * Pixel);
  Sprite white = Whole(whitePage, 1);
  DrawList list;
};

TEST_F(DrawnList, AClipCutsUprightMirroredAndTurnedQuadsAndEndsNoBatch) {
  const Rect clip{{-200, -260}, {300, 240}};
  for (const Matrix& placement :
       {Matrix{}, Matrix::Placing({100, 0}, 0, {-1, 1}), Matrix::Placing({}, 40, {1, 1})}) {
    const auto draw = [&](std::optional<Rect> area) {
      list.SetPlacement(placement);
      list.SetClip(area);
      DrawSprite(list, ramp, Rect::Around({}, {560, 560}));
    };
    Begin();
    draw(std::nullopt);
    const Picture uncut = platform.Capture(list);
    draw(clip);
    // The clipped quad joins the batch of the unclipped one before it, so the clip is no reason
    // for a new batch.
    EXPECT_EQ(list.Batches().size(), 1u);
    Begin();
    draw(clip);
    ExpectPartOf(uncut, [&](Vector2 point) { return clip.Contains(point); });
  }
}

TEST_F(DrawnList, WhatNobodyWouldSeeLeavesNeitherQuadNorBatch) {
  // A scale of 0 across leaves the mask no area to let anything through.
  const ImageMask flat{&white, list.View(), Matrix::Placing({}, 0, {0, 1})};
  const std::function<void()> hidings[] = {
      [&] {
        list.SetPlacement({.Origin = {2000, 0}});
      },
      [&] {
        // Ordered comparisons with not-a-number are false, so a plain test for lying outside would
        // let this quad pass.
        list.SetPlacement({.Origin = {NoNumber, 0}});
      },
      [&] {
        list.SetClip(Rect{{200, 200}, {300, 300}});
      },
      [&] { list.SetOpacity(0); },
      [&] { list.SetMask(&flat); },
  };
  const Quad glyph = MakeQuad({{0, 0}, {100, 100}}, {}, {});
  for (const auto& hide : hidings) {
    hide();
    DrawSprite(list, white, {{0, 0}, {100, 100}});
    list.Add({&whitePage, Shading::Glyphs}, {&glyph, 1});
    // The difference of the addresses is the index of the hiding that failed.
    EXPECT_EQ(list.Quads().size() + list.Batches().size(), 0u) << &hide - hidings;
    Begin();
  }
  // Shows that Begin has lifted the last hiding and that the sprite itself is visible, without
  // which the zeros above would prove little.
  DrawSprite(list, white, {{0, 0}, {100, 100}});
  EXPECT_EQ(list.Quads().size(), 1u);
}

TEST_F(DrawnList, OpacityFadesEvenAnOpaqueBackdrop) {
  // Marked opaque, the upper sprite must still blend once opacity is 0.5: half of 200 from each
  // gives 100, 0, 100.
  white.IsOpaque = true;
  DrawSprite(list, white, list.View(), {.Tint = {0, 0, 200, 255}});
  list.SetOpacity(0.5f);
  DrawSprite(list, white, list.View(), {.Tint = {200, 0, 0, 255}});
  EXPECT_THAT(ColorAt({}), LooksLike(100, 0, 100));
}

TEST_F(DrawnList, ASlicedMaskLetsThroughWhatItsSpriteWouldCoverOrElseCutsThatOut) {
  PictureTexture discPage = Painted(16, [](int x, int y) {
    // Alpha is full up to 3.5 pixels from the centre and gone at 7.5. The centre lies half a pixel
    // off in y, so a mask turned upside down would differ.
    return ColorBytes{255, 255, 255, ShareToByte((7.5f - Vector2{x - 7.5f, y - 7.0f}.Length()) / 4)};
  });
  Sprite disc = Whole(discPage, 16 * Pixel);
  // Four different borders, so that swapped sides show.
  disc.Border = {7 * Pixel, 6 * Pixel, 5 * Pixel, 4 * Pixel};
  ImageMask mask{&disc, {{-400, -200}, {440, 180}}, Matrix::Placing({20, 0}, 90, {1, -1})};
  list.SetPlacement(mask.Placement);
  // The sprite drawn in the mask's own placement is the reference for what the mask lets through.
  DrawSlicedSprite(list, disc, mask.Area);
  Picture expected = platform.Capture(list);

  white.IsOpaque = true;
  for (const bool inverted : {false, true}) {
    mask.Inverted = inverted;
    Begin();
    list.SetMask(&mask);
    DrawSprite(list, white, list.View());
    ExpectPartOf(expected, [](Vector2) { return true; });
    // Prepares the inverted round: on white, the cut-out is the complement, so a blue of 255 turns
    // to 0. Blue can stand for all three channels because the disc is white.
    for (ColorBytes& pixel : expected.Pixels()) pixel.R = pixel.G = pixel.B = 255 - pixel.B;
  }
}

TEST_F(DrawnList, AMaskHoldsForGlyphsUntilItIsEnded) {
  // With no sprite the mask is its bare area, here a hole that holds 100, 100 but not 100, -100.
  const ImageMask hole{.Area = {{0, 0}, {200, 200}}, .Inverted = true};
  list.SetMask(&hole);
  list.Add({&whitePage, Shading::Glyphs}, list.View(), {}, {.Edge = 128, .EdgeBlur = 8});
  EXPECT_THAT(ColorAt({100, 100}), LooksLike(0, 0, 0));
  EXPECT_THAT(ColorAt({100, -100}), LooksLike(255, 255, 255));
  list.SetMask(nullptr);
  list.Add({&whitePage, Shading::Glyphs}, list.View(), {}, {.Edge = 128, .EdgeBlur = 8});
  EXPECT_THAT(ColorAt({100, 100}), LooksLike(255, 255, 255));
}

TEST_F(DrawnList, AFillShowsItsPartOfTheWholeDrawing) {
  using enum FillMethod;
  // The area reaches from -400 to 400 and from -200 to 200, so a quarter from the left ends at
  // -200. Round fills start at the top and run by the area's shape: an eighth clockwise ends at
  // the corner 400, 200, hence X < 2 * Y. Amounts above 1 show the whole.
  const std::pair<Fill, bool (*)(Vector2)> cases[] = {
      {{FromLeft, 0.25f}, [](Vector2 at) { return at.X < -200; }},
      {{FromRight, 0.25f}, [](Vector2 at) { return at.X > 200; }},
      {{FromBottom, 0.75f}, [](Vector2 at) { return at.Y < 100; }},
      {{FromTop, 0.25f}, [](Vector2 at) { return at.Y > 100; }},
      {{FromLeft, 7}, [](Vector2) { return true; }},
      {{Clockwise, 0.125f}, [](Vector2 at) { return at.X > 0 && at.X < 2 * at.Y; }},
      {{Clockwise, 0.75f}, [](Vector2 at) { return at.X > 0 || at.Y < 0; }},
      {{CounterClockwise, 0.625f}, [](Vector2 at) { return at.X < -2 * std::min(at.Y, 0.0f); }},
      {{CounterClockwise, 1}, [](Vector2) { return true; }},
  };
  const Rect area = Rect::Around({}, {800, 400});
  ramp.Border = {.Left = 100, .Right = 60};
  for (const auto& [fill, isShown] : cases) {
    SCOPED_TRACE(testing::Message() << static_cast<int>(fill.Method) << " " << fill.Amount);
    // Round fills are held against the plain sprite, straight ones against the sliced sprite with
    // its borders.
    Begin();
    (fill.Method >= Clockwise ? DrawSprite : DrawSlicedSprite)(list, ramp, area, {});
    const Picture uncut = platform.Capture(list);
    Begin();
    // An amount that is not a number must draw nothing, or its quads would show beyond the part
    // expected.
    DrawFilledSprite(list, ramp, area, {fill.Method, NoNumber});
    DrawFilledSprite(list, ramp, area, fill);
    ExpectPartOf(uncut, isShown);
  }
}

TEST_F(DrawnList, TilesRepeatFromTheOffsetAndAreCutAtTheEdges) {
  const Rect area{{-400, -300}, {380, 460}};
  for (int row = 0; row < 4; row++) {
    for (int column = 0; column < 4; column++) {
      // Whole tiles of the offset make no difference: 3.25 and -1.5 start the grid a quarter and a
      // half tile before the corner.
      const Vector2 corner = area.Min + ramp.Size * Vector2{column - 0.25f, row - 0.5f};
      DrawSprite(list, ramp, {corner, corner + ramp.Size});
    }
  }
  const Picture uncut = platform.Capture(list);
  Begin();
  DrawTiledSprite(list, ramp, area, {3.25f, -1.5f});
  ExpectPartOf(uncut, [&](Vector2 point) { return area.Contains(point); });
}

TEST_F(DrawnList, AbsurdlyManyTilesStillCoverTheirAreaWithBoundedWork) {
  white.Size = {1e-6f, 1e-6f};
  DrawTiledSprite(list, white, list.View(), {NoNumber, 0});
  DrawTiledSprite(list, white, Rect::Around({}, {1e30f, 1e30f}));
  // Holds for both calls together, though the tiles are a millionth wide and the second area is
  // 1e30.
  EXPECT_LE(list.Quads().size(), 16384u);
  const Picture screen = platform.Capture(list);
  EXPECT_THAT(std::vector(screen.Pixels().begin(), screen.Pixels().end()),
              testing::Each(LooksLike(255, 255, 255)));
}

TEST_F(DrawnList, AFrameLikeTheLastAllocatesNothing) {
  // Too long for a string's inner buffer, so a copy of the sprite would show up as an allocation.
  ramp.Name = "A-Name-Too-Long-For-A-Short-String";
  const ImageMask mask{&ramp, list.View()};
  const auto draw = [&] {
    Begin();
    list.SetMask(&mask);
    list.SetClip(Rect{{0, 0}, {300, 300}});
    DrawTiledSprite(list, ramp, list.View());
    DrawFilledSprite(list, ramp, list.View(), {FillMethod::Clockwise, 0.7f});
  };
  // The first round lets the list's storage grow; the second, alike, must find room enough.
  draw();
  EXPECT_EQ(AllocationsDuring(draw), 0);
}

}  // namespace
}  // namespace Engine
