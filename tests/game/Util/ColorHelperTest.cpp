/*
 * Checks reading and writing colours as hex text, and blending them towards white and black.
 */
#include "game/Util/ColorHelper.h"
#include "tests/support/Matchers.h"

using Engine::Color;
using namespace Tovra::ColorHelper;

TEST(ColorHelperTest, ReadsSixDigitsAndRefusesFewer) {
  // The last two of eight digits are ignored.
  for (const char* text : {"#FF8000", "FF8000", "#ff800040"})
    EXPECT_EQ(HexToColor(text), Color::FromRgb(0xff8000));
  for (const char* text : {"", "#F80", "#FF80GG"})
    EXPECT_THAT([=] { HexToColor(text); }, FailsWith("no colour"));
  EXPECT_EQ(ColorToHex(HexToColor("FF8000")), "#FF8000");
  EXPECT_EQ(HexToInt('B'), 11);
  // A lower-case digit gives 0 here, although HexToColor reads lower case.
  EXPECT_EQ(HexToInt('b'), 0);
}

TEST(ColorHelperTest, LighteningAndDarkeningBothMakeMoreOpaque) {
  EXPECT_EQ(Lighten({0, 0, 1, 0}, 0.5f), (Color{0.5f, 0.5f, 1, 0.5f}));
  EXPECT_EQ(Darken({1, 1, 0, 0}, 0.25f), (Color{0.75f, 0.75f, 0, 0.25f}));
}
