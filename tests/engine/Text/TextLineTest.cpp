/*
 * Checks how single lines of text are measured and drawn with a font made of two typefaces. The
 * width tests compare numbers, one test reads pixels back from a headless screen, and the last
 * asks the font for glyphs until they spill over to a second page.
 */
#include <set>

#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/Picture.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/Resources.h"
#include "engine/Text/Font.h"
#include "engine/Text/TextLine.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

struct TextLine : testing::Test {
  HeadlessPlatform platform{{216, 108}};
  Font font{Resources::BuiltIn(), {"fonts/Quicksand-Bold.ttf", "fonts/Lato-Bold.ttf"}};
};

TEST_F(TextLine, PairsAreKerned) {
  const float apart = TextLineWidth(font, "T", 100) + TextLineWidth(font, "o", 100);
  EXPECT_LT(TextLineWidth(font, "To", 100), apart - 3);
}

TEST_F(TextLine, ACharacterThatTheFirstTypefaceLacksComesFromTheNext) {
  Font second(Resources::BuiltIn(), {"fonts/Lato-Bold.ttf"});
  EXPECT_EQ(TextLineWidth(font, "Ж", 100), TextLineWidth(second, "Ж", 100));
  // An equal width would mean that W came from the second typeface although the first has it.
  EXPECT_NE(TextLineWidth(font, "W", 100), TextLineWidth(second, "W", 100));
}

TEST_F(TextLine, ALetterFirstUsedAfterThePageWasDrawnStillShowsUpright) {
  DrawList list;
  const auto show = [&](const char* letter) {
    list.Begin(platform.ScreenSize());
    DrawTextLine(list, font, letter, 1000, {-TextLineWidth(font, letter, 1000) / 2, -350},
                 Color::FromRgb(0xff8000));
    return platform.Capture(list);
  };
  // Puts the glyph page to use with o on it, so that T must be added to a page already drawn.
  show("o");
  const Picture screen = show("T");
  EXPECT_THAT(screen.At(108, 80), LooksLike(255, 128, 0)) << "stem";
  EXPECT_THAT(screen.At(90, 25), LooksLike(255, 128, 0)) << "bar";
  EXPECT_THAT(screen.At(90, 80), LooksLike(0, 0, 0)) << "beside the stem";
}

TEST_F(TextLine, AFullPageIsFollowedByAnother) {
  std::set<Texture*> pages;
  for (char32_t character = U'À'; character < U'À' + 400; character++) {
    // Stops before a null page can enter the set and be counted.
    ASSERT_NE(font.GlyphOf(character).Page, nullptr);
    pages.insert(font.GlyphOf(character).Page);
  }
  EXPECT_GT(pages.size(), 1u);
}

}  // namespace
}  // namespace Engine
