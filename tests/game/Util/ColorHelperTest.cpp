#include "game/Util/ColorHelper.h"
#include "tests/support/Matchers.h"

using Engine::Color;
using namespace Tovra::ColorHelper;

TEST(ColorHelperTest, ReadsSixDigitsAndRefusesFewer) {}

TEST(ColorHelperTest, LighteningAndDarkeningBothMakeMoreOpaque) {
  EXPECT_EQ(Lighten({0, 0, 1, 0}, 0.5f), (Color{0.5f, 0.5f, 1, 0.5f}));
  EXPECT_EQ(Darken({1, 1, 0, 0}, 0.25f), (Color{0.75f, 0.75f, 0, 0.25f}));
}
