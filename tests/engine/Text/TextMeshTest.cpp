/*
 * Checks how text with tags becomes coloured quads: kerning, nesting of tags, line breaking,
 * alignment, shrinking, sprites, outlines and broken input. The tests change the shared style, and
 * Show then builds the mesh with it, starts the draw list anew and returns the quads. Expected
 * layouts are mostly derived from widths measured with the same font rather than written as fixed
 * numbers. Two further tests watch the cost of rebuilding and the pixels of a letter that joins a
 * page already in use.
 */
#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/Resources.h"
#include "engine/Text/Font.h"
#include "engine/Text/FontLibrary.h"
#include "engine/Text/GlyphPage.h"
#include "engine/Text/TextMesh.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

using testing::ElementsAre;

struct Text : testing::Test {
  // The returned span looks into the draw list, which the next Show starts anew, so read or copy
  // the quads before calling it again.
  std::span<const Quad> Show(std::string_view text, const Rect& area = {}, float opacity = 1) {
    mesh.Build(text, style, area);
    list.Begin({1920, 1080});
    mesh.Draw(list, opacity);
    return list.Quads();
  }

  std::vector<ColorBytes> TintsOf(std::string_view text, float opacity = 1) {
    std::vector<ColorBytes> tints;
    for (const Quad& quad : Show(text, {}, opacity)) tints.push_back(quad[0].paint.Tint);
    return tints;
  }

  std::vector<float> CornersOf(std::string_view text, const Rect& area = {}) {
    std::vector<float> corners;
    for (const Quad& quad : Show(text, area))
      corners.insert(corners.end(), {quad[0].Position.X, quad[0].Position.Y});
    return corners;
  }

  // The room passed here is 0. The wrapping tests rely on that meaning no limit, since they
  // measure whole phrases with Wraps switched on.
  float WidthOf(std::string_view text) { return MeasureText(text, style, 0).X; }

  HeadlessPlatform platform{{216, 108}};
  FontLibrary fonts{Resources::BuiltIn()};
  TextStyle style{.Size = 100};
  TextMesh mesh;
  DrawList list;
};

TEST_F(Text, LettersAreKernedAndDigitsEquallyWide) {
  EXPECT_LT(WidthOf("To"), WidthOf("T") + WidthOf("o") - 3);
  EXPECT_FLOAT_EQ(WidthOf("11.17"), WidthOf("40.08"));
}

TEST_F(Text, ColorsNestKeepTheOpacityAndRunToTheEndWhenUnclosed) {
  style.color.A = 0.2f;
  // The style's alpha of 0.2 gives 0.2 * 255 = 51. Tag colours keep it, even #0000ffff, which
  // carries a full alpha of its own. The second closing tag after d has nothing left to close and
  // changes nothing.
  constexpr ColorBytes White{255, 255, 255, 51}, Red{255, 0, 0, 51}, Blue{0, 0, 255, 51};
  EXPECT_THAT(TintsOf(R"(a<color="red">b<color=#00f>c</color>d</color></color>e<color=#0000ffff>fg)"),
              ElementsAre(White, Red, Blue, Red, White, Blue, Blue));
}

TEST_F(Text, OnADarkPlateTheDarkColorsOfTagsAreLightened) {
  style.IsOnDark = true;
  // Yellow comes through unchanged, so lightening depends on how dark the tag's colour is.
  constexpr ColorBytes White{255, 255, 255, 255}, Yellow{255, 255, 0, 255}, PaleGreen{128, 255, 128, 255};
  EXPECT_THAT(TintsOf("a<color=green>b</color><color=yellow>c"), ElementsAre(White, PaleGreen, Yellow));
}

TEST_F(Text, SizesAreUnitsOrSharesOfTheStyle) {
  // With a style of 100, each text must show H at 50. A share counts from the style and not from
  // the enclosing tag: 50% inside size 10 is 50, not 5. A closing tag returns to the size before
  // it.
  for (const char* text :
       {"<size=50>H", "<size=50px>H", "<size=50%>H", "<size=10><size=50%>H", "<size=50><size=10></size>H"}) {
    EXPECT_FLOAT_EQ(WidthOf(text), WidthOf("H") / 2) << text;
  }
}

TEST_F(Text, WhatIsNoValidTagIsShown) {
  for (const std::string_view text : {"<", "a<b", "<>", "<i>", "<color=nothing>", "<size=big>", "<size=nan>",
                                      "<size=-4>", "<sprites>", "</br>"}) {
    // One quad per byte holds because these texts are plain ASCII without spaces.
    EXPECT_EQ(Show(text).size(), text.size()) << text;
  }
  style.ReadsTags = false;
  EXPECT_EQ(Show("<b>").size(), 3u);
}

TEST_F(Text, LinesBreakWhereAReaderExpects) {
  // In each row, the width of Widest is the room given to Written, and Broken spells out the
  // expected lines. A soft hyphen shows up just where the line breaks at it, and it needs room: in
  // the width of "a week" the hyphen no longer fits, so the break moves to the space before. A
  // minus sign stays with its number, and a word wider than the room is split between letters.
  const struct {
    const char* Written;
    const char* Widest;
    const char* Broken;
  } cases[] = {
      {"one two three", "one two", "one two\nthree"},
      {"one    two  ", "two", "one\ntwo"},
      {"well-known", "well-kno", "well-\nknown"},
      {"week\u00adend", "week-", "week-\nend"},
      {"a week\u00adend", "a week", "a\nweek-\nend"},
      {"a week\u00adend", "a weekend", "a weekend"},
      {"week\u00ad end", "week", "week\nend"},
      {"is -500", "is -50", "is\n-500"},
      {"mmmmm", "mm", "mm\nmm\nm"},
      {"go <nobr>(1 / 2)</nobr> on", "go (1 / 2", "go\n(1 / 2)\non"},
      {"a b\u00a0c", "a b ", "a\nb c"},
      {"a<br><br>b\r\nc", "mm", "a\n\nb\nc"},
  };
  style.Wraps = true;
  for (const auto& row : cases) {
    const Rect area = Rect::Around({}, {WidthOf(row.Widest), 0});
    // Broken is laid out without an area, so its line breaks come from the text itself. Equal
    // corners then prove equal breaks.
    EXPECT_THAT(CornersOf(row.Written, area),
                testing::Pointwise(testing::FloatNear(0.01f), CornersOf(row.Broken)))
        << row.Written;
    // Measuring has to agree with building, or callers would reserve the wrong room. The mesh
    // still holds the last layout compared above.
    const Vector2 measured = MeasureText(row.Written, style, area.Width());
    EXPECT_LT((measured - mesh.Bounds().Size()).Length(), 0.01f) << row.Written;
  }
}

TEST_F(Text, ItKeepsToTheSidesThatItIsAlignedTo) {
  constexpr Rect Area{{10, 20}, {900, 600}};
  style.Horizontal = HorizontalAlignment::Left;
  style.Vertical = VerticalAlignment::Bottom;
  Show("a\nlonger", Area);
  EXPECT_LT((mesh.Bounds().Min - Area.Min).Length(), 0.01f);
  style.Horizontal = HorizontalAlignment::Right;
  style.Vertical = VerticalAlignment::Top;
  const auto quads = Show("o\nlogo", Area);
  EXPECT_EQ(mesh.Bounds().Max, Area.Max);
  // The first and the last quad are both an o at the end of a line, so under right alignment their
  // left corners coincide.
  EXPECT_NEAR(quads.front()[0].Position.X, quads.back()[0].Position.X, 0.01f);
}

TEST_F(Text, CapitalsStandInTheMiddle) {
  const Quad letter = Show("H", {{0, 100}, {200, 300}})[0];
  // Corners 0 and 2 lie opposite each other, so their mean is the letter's middle. The area runs
  // from 100 to 300, which puts the centre at 200.
  EXPECT_NEAR((letter[0].Position.Y + letter[2].Position.Y) / 2, 200, 1.5f);
}

TEST_F(Text, ItShrinksJustEnoughAndNeverBelowHalf) {
  style.ShrinksToFit = true;
  const float width = WidthOf("Upgrade");
  for (const bool wraps : {false, true}) {
    style.Wraps = wraps;
    // Twice the needed room leaves the text at full size, as it does not grow. With 0.7 of the
    // room it shrinks to 0.7 and stays on one line, even when wrapping is on.
    for (const auto& [room, taken] : {std::pair{2.0f, 1.0f}, {0.7f, 0.7f}}) {
      Show("Upgrade", Rect::Around({}, {width * room, 500}));
      EXPECT_NEAR(mesh.Bounds().Width() / width, taken, 0.01f);
      EXPECT_EQ(mesh.LineCount(), 1);
    }
    // A height of 1 would demand far smaller letters, so this meets the lower limit of half the
    // size.
    Show("Upgrade", Rect::Around({}, {width, 1}));
    EXPECT_NEAR(mesh.Bounds().Width() / width, 0.5f, 0.01f);
  }
}

TEST_F(Text, ALineIsBrokenOnlyWhereItWouldBecomeHardToReadOtherwise) {
  style.ShrinksToFit = true;
  style.Size = 36;
  const float width = WidthOf("Go there");
  // At 0.8 of its width the text shrinks on one line. At 0.6 it breaks in two, unless the height
  // of 36 leaves no room for a second line; then it shrinks after all.
  for (const auto& [share, height, lines] :
       {std::tuple{0.8f, 100.0f, 1}, {0.6f, 100.0f, 2}, {0.6f, style.Size, 1}}) {
    Show("Go there", Rect::Around({}, {width * share, height}));
    EXPECT_EQ(mesh.LineCount(), lines) << share << " of its width, " << height << " high";
    EXPECT_LE(mesh.Bounds().Width(), width * share + 0.1f);
  }
}

TEST_F(Text, SpritesComeByNameOrIndexUntintedAndMakeRoom) {
  GlyphPage page;
  const Sprite cash{.Page = &page, .Size = {20, 10}};
  fonts.SetSpriteLookup(
      [&](std::string_view name) { return name == "ui_icon_cash_event" ? &cash : nullptr; });
  style.color = {1, 0, 0};
  for (const char* text : {R"(<sprite="ui_icon_cash_event" index=0>)",
                           R"(<sprite name="ui_icon_cash_event">)", "<sprite=0>", "<sprite index=0>"}) {
    EXPECT_THAT(TintsOf(text), ElementsAre(ColorBytes{255, 255, 255, 255})) << text;
    // The sprite measures 20 by 10 but takes 220 at size 100, so its room follows the text size
    // and not its own.
    EXPECT_NEAR(WidthOf(text), 220, 0.01f);
  }
  // These are well-formed tags whose sprite is not found. They vanish, unlike the malformed ones
  // above, which are shown as text.
  EXPECT_TRUE(Show("<sprite=7><sprite=\"unknown\">").empty());
}

TEST_F(Text, ShadowsAndOutlinesLieBeneathAllFacesInOneBatchAndFadeSooner) {
  style.OutlineWidth = 4;
  style.OutlineColor = {1, 0, 0};
  style.ShadowColor = {0, 0, 0};
  // The face fades to 0.2 * 255 = 51, the layers beneath to 0.2 * 0.2 * 255, about 10. Fading by
  // the square keeps them from showing through a half-faded face.
  constexpr ColorBytes Shadow{0, 0, 0, 10}, Outline{255, 0, 0, 10}, Face{255, 255, 255, 51};
  EXPECT_THAT(TintsOf("a\n<b>b", 0.2f), ElementsAre(Shadow, Shadow, Outline, Outline, Face, Face));
  EXPECT_EQ(list.Batches().size(), 1u);
  // Quads 2 and 4 are the outline and the face of a, quad 5 is the bold face of b. A lower edge
  // value lets the shape reach further out.
  const auto edge = [&](int quad) { return list.Quads()[quad][0].paint.Edge; };
  EXPECT_LT(edge(2), edge(4)) << "an outline reaches further out";
  EXPECT_LT(edge(5), edge(4)) << "and so does bold";
}

TEST_F(Text, TheBlurOfEdgesFollowsThePlacementsScale) {
  style.Size = 20;
  const int blur = Show("a")[0][0].paint.EdgeBlur;
  list.SetPlacement(Matrix::Placing({}, 30, {-4, 4}));
  mesh.Draw(list);
  // The second draw is appended, so its letter is quad 1. Enlarged four times, it needs a quarter
  // of the blur; the turn and the mirroring must not matter.
  EXPECT_NEAR(list.Quads()[1][0].paint.EdgeBlur, blur / 4.0, 1);
}

TEST_F(Text, AWarmMeshAllocatesNothingAndOnlyBuildingIsCounted) {
  style.Wraps = style.ShrinksToFit = true;
  const auto show = [&] { Show("Größe <color=green>(+12)</color> and more", {{0, 0}, {400, 200}}); };
  // The first call lets the buffers grow, so the measured one can reuse them.
  show();
  const auto before = Counters::Work.TextMeshes;
  EXPECT_EQ(AllocationsDuring(show), 0);
  mesh.Draw(list, 0.5f);
  EXPECT_EQ(Counters::Work.TextMeshes, before + 1);
}

TEST_F(Text, HostileTextsStayFinite) {
  style.Wraps = style.ShrinksToFit = true;
  style.OutlineWidth = 1e30f;
  std::string nested;
  for (int depth = 0; depth < 1000; depth++) nested += "<size=900%><b><color=red><";
  // The explicit length of 6 keeps the zero byte and what follows it in the string.
  for (const std::string& text : {nested, std::string("<size=3e38%>a<size=0>b"),
                                  std::string("\xff\xe2\x82<\0\xf0", 6), std::string(" \n ")}) {
    for (const float corner : CornersOf(text, {{0, 0}, {1, 1}})) ASSERT_TRUE(std::isfinite(corner));
  }
}

TEST_F(Text, ALetterFirstUsedAfterThePageWasDrawnStillShowsUpright) {
  // A font of its own makes sure that T is not yet on the page when o is captured.
  Font unused(Resources::BuiltIn(), {"fonts/Quicksand-Bold.ttf"});
  style = {.font = &unused, .Size = 1000, .color = Color::FromRgb(0xff8000)};
  const auto capture = [&](const char* letter) {
    mesh.Build(letter, style, {});
    list.Begin(platform.ScreenSize());
    mesh.Draw(list);
    return platform.Capture(list);
  };
  capture("o");
  const Picture screen = capture("T");
  EXPECT_THAT(screen.At(108, 80), LooksLike(255, 128, 0)) << "stem";
  EXPECT_THAT(screen.At(90, 25), LooksLike(255, 128, 0)) << "bar";
  EXPECT_THAT(screen.At(90, 80), LooksLike(0, 0, 0)) << "beside the stem";
}

}  // namespace
}  // namespace Engine
