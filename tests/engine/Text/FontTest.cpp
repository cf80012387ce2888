/*
 * Tests the way from font files to glyphs. A font looks through its typefaces in order and places
 * glyphs on texture pages, adding pages as they fill; the distance field behind the glyphs is
 * compared with a circle whose distances can be calculated; and the library reads its list of
 * fonts and goes on past faulty entries.
 */
#include <set>

#include "engine/Storage/Resources.h"
#include "engine/Storage/TemporaryFolder.h"
#include "engine/Text/Font.h"
#include "engine/Text/FontLibrary.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

using testing::HasSubstr;

struct Fonts : testing::Test {
  Font font{Resources::BuiltIn(), {"fonts/Quicksand-Bold.ttf", "fonts/Lato-Bold.ttf"}};
};

TEST_F(Fonts, ACharacterThatTheFirstTypefaceLacksComesFromTheNext) {
  Font second(Resources::BuiltIn(), {"fonts/Lato-Bold.ttf"});
  EXPECT_EQ(font.GlyphOf(U'Ж').Advance, second.GlyphOf(U'Ж').Advance);
  // Both typefaces have a W, so the first one listed must win, and its width is another.
  EXPECT_NE(font.GlyphOf(U'W').Advance, second.GlyphOf(U'W').Advance);
}

TEST_F(Fonts, CharactersThatNoTypefaceHasShareOneGlyph) {
  // Compares addresses: the substitute is a single glyph, not one for each unknown character.
  EXPECT_EQ(&font.GlyphOf(U'漢'), &font.GlyphOf(U'字'));
}

TEST_F(Fonts, AFullPageIsFollowedByAnother) {
  std::set<Texture*> pages;
  // 400 characters in a row are more than one page holds. The glyph must have a page each time,
  // also at the change to a new one.
  for (char32_t character = U'À'; character < U'À' + 400; character++) {
    ASSERT_NE(font.GlyphOf(character).Page, nullptr);
    pages.insert(font.GlyphOf(character).Page);
  }
  EXPECT_GT(pages.size(), 1u);
}

TEST(DistanceField, ItHoldsTheDistanceFromTheOutlineOnBothSides) {
  // The centre and radius are no whole numbers, so the outline crosses pixels at many different
  // offsets.
  constexpr int Side = 50;
  constexpr float Radius = 12.3f;
  constexpr Vector2 Center{23.2f, 24.4f};
  const auto onCircle = [&](int step) {
    return Center + Vector2{std::cos(step * 0.1f), std::sin(step * 0.1f)} * Radius;
  };
  // Positive inside the circle, zero on it and negative outside, in pixels.
  const auto inside = [&](int pixel) {
    return Radius -
           (Vector2{static_cast<float>(pixel % Side), static_cast<float>(pixel / Side)} - Center).Length();
  };
  std::vector<OutlinePiece> outline{{Center, Center + Vector2{1, 0}}};  // Buried, as where contours overlap.
  // 63 steps of 0.1 make 6.3, a little more than a full turn of about 6.283, so the outline closes
  // without a gap.
  for (int step = 0; step < 63; step++) outline.push_back({onCircle(step), onCircle(step + 1)});
  std::vector<std::uint8_t> coverage;
  // A pixel whose centre lies on the outline is half covered, one that lies 0.3 inside has a share
  // of 0.8.
  for (int pixel = 0; pixel < Side * Side; pixel++) coverage.push_back(ShareToByte(inside(pixel) + 0.5f));

  const auto distances = MeasureDistances({Side, Side}, outline, coverage);
  for (int pixel = 0; pixel < Side * Side; pixel++) {
    // The outline itself is at 128. Half of Spread further in gives 192, half of it further out
    // 64, and beyond the full Spread the value stays at 255 or 0.
    const float expected = std::clamp(128 + inside(pixel) * 128 / DistanceField::Spread, 0.0f, 255.0f);
    // Within a pixel of the outline an error of 1 is allowed, further away 3.
    ASSERT_NEAR(distances[pixel], expected, std::abs(inside(pixel)) < 1 ? 1 : 3) << pixel;
  }
}

TEST(FontLibrary, FaultyEntriesAreNamedAndTheRestGoesOn) {
  const TemporaryFolder folder;
  folder.Write("fonts/Good.ttf", Resources::BuiltIn().Read("fonts/Quicksand-Bold.ttf"));
  folder.Write("fonts/Bad.ttf", "no font");
  folder.Write("fonts/Fonts.xml", R"(<Fonts>
    <Font name="Bad"><Typeface file="Bad.ttf"/></Font>
    <Font name="Good"><Typeface file="Good.ttf"/></Font>
    <Sprite name="Coin" index="first"/>
  </Fonts>)");
  const CapturedLog log;
  {
    const FontLibrary fonts{Resources(folder.Path())};
    EXPECT_EQ(fonts.Find("Bad"), nullptr);
    EXPECT_EQ(fonts.Find("Good"), &fonts.Default());
  }
  // The messages carry the line of the faulty entry, and the good font between the two is still
  // loaded and becomes the default.
  EXPECT_THAT(log.Lines, testing::ElementsAre(HasSubstr("Fonts.xml:2: fonts/Bad.ttf: not a font file"),
                                              HasSubstr("Fonts.xml:4: a sprite needs an index")));

  folder.Write("fonts/Fonts.xml", "<Fonts/>");
  // Single faults are only logged, but a library without one usable font can't be built and
  // throws.
  EXPECT_THAT([&] { FontLibrary fonts{Resources(folder.Path())}; },
              FailsWith("Fonts.xml:1: there is no usable font"));
}

}  // namespace
}  // namespace Engine
