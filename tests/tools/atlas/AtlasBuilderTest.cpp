/*
 * Tests the atlas builder from end to end: small SVG drawings are written to a temporary folder,
 * packed into an atlas, loaded again and drawn on a screen of 40 by 40 pixels. Add collects
 * drawings, Build packs what has been collected, and FillScreenWith turns a sprite into pixels to
 * compare. Sources and results share one folder, so tables and shared shapes written there are
 * found by name. Most drawings are simple enough that the expected pixels and fractions can be
 * worked out from their coordinates.
 */
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/SpriteAtlas.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Graphics/Texture.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/Matchers.h"
#include "tools/atlas/AtlasBuilder.h"

namespace Tools {
namespace {

using namespace Engine;

struct AtlasBuilder : testing::Test {
  void Add(const std::string& file, const std::string& attributes, const std::string& shapes) {
    files.push_back(folder.Write(
        file, "<svg xmlns='http://www.w3.org/2000/svg' " + attributes + ">" + shapes + "</svg>"));
  }

  // The list of files is not emptied, so a second Build packs the earlier drawings again together
  // with any new ones.
  SpriteAtlas Build(Quality quality = Quality::High) {
    BuildAtlas(folder.Path(), "Kit", quality, files, folder.Path());
    return SpriteAtlas(Resources(folder.Path()), "Kit", quality);
  }

  // Stretches the sprite over the whole screen. For a drawing of 40 by 40, a pixel of the result
  // is therefore a unit of the drawing.
  Picture FillScreenWith(const Sprite& sprite) {
    DrawList list;
    list.Begin(platform.ScreenSize());
    DrawSprite(list, sprite, list.View());
    return platform.Capture(list);
  }

  HeadlessPlatform platform{{40, 40}};
  Engine::TemporaryFolder folder;
  std::vector<std::filesystem::path> files;
};

TEST_F(AtlasBuilder, ATrimmedSpriteIsDrawnWhereItsArtistPutItAtEveryQuality) {
  Add("Flag.svg", "width='40' height='40'",
      "<rect x='20' y='4' width='16' height='6' fill='red'/><rect x='20' y='10' width='16' height='6' "
      "fill='blue'/>");
  for (const Quality quality : {Quality::High, Quality::Standard}) {
    const SpriteAtlas atlas = Build(quality);
    const Sprite& flag = atlas.Get("Flag");
    EXPECT_EQ(flag.Size, (Vector2{40, 40}));
    // The two bars cover 16 by 12 of 40 by 40, which is 0.12 of the area. The limit of 0.25 leaves
    // room for a margin but fails if the empty part is kept.
    EXPECT_LT(flag.Visible.Width() * flag.Visible.Height(), 0.25f);
    EXPECT_FALSE(flag.IsOpaque);
    const Picture screen = FillScreenWith(flag);
    // The bars reach from 20 to 36 across and from 4 to 16 down. The first two points lie just
    // inside opposite corners, and the other two just outside the left and lower edges, so a shift
    // of a few pixels would show.
    EXPECT_THAT(screen.At(21, 5), LooksLike(255, 0, 0));
    EXPECT_THAT(screen.At(34, 14), LooksLike(0, 0, 255));
    EXPECT_THAT(screen.At(18, 5), LooksLike(0, 0, 0));
    EXPECT_THAT(screen.At(34, 17), LooksLike(0, 0, 0));
  }
}

TEST_F(AtlasBuilder, WhatIsHalfTransparentLetsHalfOfTheScreenThrough) {
  Add("Mist.svg", "width='40' height='40'", "<rect width='40' height='40' fill='white' opacity='0.5'/>");
  const SpriteAtlas atlas = Build();
  // Half of 255 over a black screen is 127.5, hence the middle grey.
  EXPECT_THAT(FillScreenWith(atlas.Get("Mist")).At(9, 9), LooksLike(128, 128, 128));
}

// Each drawing is only 2 by 2 and is enlarged twenty times, so colour taken from a neighbour on
// the page would spread over many pixels. That is why all pixels are compared and not just one.
TEST_F(AtlasBuilder, AnEnlargedSpriteShowsNothingOfItsNeighbours) {
  for (const std::string color : {"red", "lime", "blue", "white"}) {
    Add(color + ".svg", "width='2' height='2'", "<rect width='2' height='2' fill='" + color + "'/>");
  }
  const SpriteAtlas atlas = Build();
  EXPECT_TRUE(atlas.Get("lime").IsOpaque);
  const Picture screen = FillScreenWith(atlas.Get("lime"));
  EXPECT_THAT(std::vector(screen.Pixels().begin(), screen.Pixels().end()),
              testing::Each(LooksLike(0, 255, 0)));
}

TEST_F(AtlasBuilder, ASlicedSpriteKeepsItsBorderAndIsNotTrimmed) {
  // The circle covers only 10 by 10 units. Without the border the sprite would be trimmed to about
  // that, while here the visible part has to stay the whole square.
  Add("Frame.svg", "width='40' height='40' data-border='1 2 3 4'", "<circle cx='20' cy='20' r='5'/>");
  const SpriteAtlas atlas = Build(Quality::Standard);
  EXPECT_EQ(atlas.Get("Frame").Border, (Edges{1, 2, 3, 4}));
  EXPECT_EQ(atlas.Get("Frame").Visible, (Rect{{0, 0}, {1, 1}}));
}

// The placeholders stand both in the file's name and in its content. Each member of the table
// fills them with its own attributes and gives a sprite, such as "Button-Red".
TEST_F(AtlasBuilder, AFamilyGivesOneSpriteForEachMemberOfItsTable) {
  folder.Write("Colours.xml",
               "<Family><Member Colour='Red' Face='#f00'/><Member Colour='Blue' Face='#00f'/></Family>");
  Add("Button-{Colour}.svg", "width='4' height='4' data-family='Colours'",
      "<style>rect{fill:{Face}}</style><rect width='4' height='4'/>");
  const SpriteAtlas atlas = Build();
  EXPECT_THAT(FillScreenWith(atlas.Get("Button-Red")).At(9, 9), LooksLike(255, 0, 0));
  EXPECT_THAT(FillScreenWith(atlas.Get("Button-Blue")).At(9, 9), LooksLike(0, 0, 255));

  // No member has a Shade, so the build has to fail and name both the placeholder and the drawing.
  // This comes last because the drawing stays in the list and would stop later builds.
  Add("Chip-{Colour}.svg", "width='4' height='4' data-family='Colours'", "<rect fill='{Shade}'/>");
  EXPECT_THAT([&] { Build(); }, FailsWith("{Shade} of " + files.back().string()));
}

TEST_F(AtlasBuilder, TwoTablesGiveEveryCombinationOfSharedShapesAndUsualValues) {
  folder.Write(
      "Shapes.xml",
      "<defs><rect id='Wide' width='40' height='40'/><rect id='Slim' width='9' height='40'/></defs>");
  folder.Write("Cuts.xml", "<Family><Member Cut='Wide'/><Member Cut='Slim'/></Family>");
  folder.Write("Dyes.xml",
               "<Family Face='#f00'><Member Dye='Usual'/><Member Dye='Blue' Face='#00f'/></Family>");
  // Two cuts times two dyes give four sprites. "Usual" has no Face of its own and so takes the red
  // that stands on its family, while "Blue" replaces it.
  Add("{Dye}-{Cut}.svg", "width='40' height='40' data-family='Cuts Dyes' data-shapes='Shapes'",
      "<use href='#{Cut}' fill='{Face}'/>");
  const SpriteAtlas atlas = Build();
  EXPECT_THAT(FillScreenWith(atlas.Get("Usual-Wide")).At(9, 9), LooksLike(255, 0, 0));
  EXPECT_THAT(FillScreenWith(atlas.Get("Blue-Wide")).At(9, 9), LooksLike(0, 0, 255));
  // The slim shape is 9 of 40 wide, or 0.225. The expected 0.25 is 10 of 40, so the visible part
  // is slightly wider than the shape.
  EXPECT_EQ(atlas.Get("Blue-Slim").Visible.Width(), 0.25f);
}

TEST_F(AtlasBuilder, ADrawingMayAskForAPivotAndForHitsByItsOutline) {
  // An L of full opacity, with a faint rectangle in the corner that the L leaves open. Together
  // they fill one box, from 10 to 36 across and from 4 to 30 down.
  const std::string steps =
      "<path d='M10 4h10v16h16v10h-26z'/><rect x='20' y='4' width='16' height='8' opacity='0.4'/>";
  Add("Island.svg", "width='40' height='40' data-hit-mask='true' data-pivot='0 0.25'", steps);
  Add("Plain.svg", "width='40' height='40'", steps);
  for (const Quality quality : {Quality::High, Quality::Standard}) {
    const SpriteAtlas atlas = Build(quality);
    const Sprite& island = atlas.Get("Island");
    const Sprite& plain = atlas.Get("Plain");
    EXPECT_EQ(island.Pivot, (Vector2{0, 0.25f}));
    EXPECT_EQ(plain.Pivot, (Vector2{0.5f, 0.5f}));
    // Hits are given as fractions with y counted from the bottom, so (0.3, 0.8) is the unit (12,
    // 8) of the drawing, in the upright of the L, and (0.8, 0.3) is (32, 28), in its foot. (0.8,
    // 0.8) is (32, 8), in the faint rectangle: too faint for the outline, but within the box that
    // counts for the plain sprite.
    EXPECT_TRUE(island.IsSolidAt({0.3f, 0.8f}));
    EXPECT_TRUE(island.IsSolidAt({0.8f, 0.3f}));
    EXPECT_FALSE(island.IsSolidAt({0.8f, 0.8f}));
    EXPECT_TRUE(plain.IsSolidAt({0.8f, 0.8f}));
    EXPECT_FALSE(plain.IsSolidAt({0.1f, 0.1f}));
  }
}

TEST_F(AtlasBuilder, ADrawingOfAnotherAtlasMayLeaveASmallCopyInThisOne) {
  Add("Barn.svg", "width='40' height='40' data-atlas='Places' data-small='0.25'",
      "<rect width='20' height='40' fill='red'/>");
  const SpriteAtlas atlas = Build();
  const SpriteAtlas places(Resources(folder.Path()), "Places", Quality::High);
  const Sprite& small = atlas.Get("Barn-Small");
  const Sprite& whole = places.Get("Barn");
  // The drawing itself goes to "Places" and only its small copy to "Kit", so the two atlases hold
  // one sprite each.
  EXPECT_EQ(atlas.Sprites().size() + places.Sprites().size(), 2u);
  // The copy has fewer pixels but reports the full size, so it can stand in for the whole without
  // changing a layout.
  EXPECT_EQ(small.Size, whole.Size);
  EXPECT_LT(small.Page->Size().Height, whole.Page->Size().Height / 2);
  EXPECT_THAT(FillScreenWith(small).At(9, 9), LooksLike(255, 0, 0));
}

TEST_F(AtlasBuilder, ADrawingMayHaveMorePixelsAtTheSameSize) {
  for (const char* pixels : {"1", "2"}) {
    Add(pixels + std::string(".svg"), "width='40' height='40' data-pixels='" + std::string(pixels) + "'",
        "<rect width='40' height='40' fill='red'/>");
  }
  const SpriteAtlas atlas = Build();
  EXPECT_EQ(atlas.Get("1").Size, atlas.Get("2").Size);
  // Coordinates are fractions of the page, so twice the pixels take twice the width. The small
  // tolerance allows for rounding.
  EXPECT_NEAR(atlas.Get("2").Coordinates.Width(), 2 * atlas.Get("1").Coordinates.Width(), 0.01);
}

TEST_F(AtlasBuilder, AnEnlargedSpriteIsDrawnFromItsLargeCopy) {
  Add("Coin.svg", "width='10' height='10' data-large='4'", "<rect width='10' height='10' fill='red'/>");
  // The atlas that Build returns is not needed, because the library loads from the folder by
  // itself.
  Build();
  const SpriteLibrary library(Resources(folder.Path()), Quality::High);
  const Sprite& coin = library.Get("Coin");
  // Draws the coin at a given size and tells which page the first batch uses, which reveals the
  // copy that was chosen.
  const auto pageAtSize = [&](float size) {
    DrawList list;
    list.Begin(platform.ScreenSize());
    DrawSprite(list, coin, {{0, 0}, {size, size}});
    return list.Batches()[0].material.texture;
  };
  // At 12 the coin of 10 units is hardly enlarged and keeps its own page. At 40 it is four times
  // its size, which is what the large copy is made for.
  EXPECT_EQ(pageAtSize(12), coin.Page);
  EXPECT_EQ(pageAtSize(40), library.Get("Coin-Large").Page);
}

TEST_F(AtlasBuilder, WhatDoesNotFitOnePageGoesOntoTheNext) {
  Add("Wide.svg", "width='2000' height='3'", "<rect width='2000' height='3'/>");
  Add("Tall.svg", "width='2' height='4094'", "<rect width='2' height='4094'/>");
  const SpriteAtlas atlas = Build();
  // Both can be placed, but the long sides run in different directions and the two are expected on
  // separate pages.
  EXPECT_NE(atlas.Get("Wide").Page, atlas.Get("Tall").Page);
}

TEST_F(AtlasBuilder, ADrawingThatCannotBeUsedStopsTheBuildAndIsNamed) {
  const std::string dot = "<rect width='100%' height='2'/>";
  const struct {
    std::string File, Attributes, Shapes, Message;
  } cases[] = {
      {"Bad.svg", "width='4' height='4'", "\n<rect>", "Bad.svg:2: "},
      {"Bad.svg", "viewBox='0 0 4 4'", dot, "Bad.svg:1: width needs"},
      {"Bad.svg", "width='4' height='4' data-border='2 0 2 0'", dot, "Bad.svg:1: data-border leaves nothing"},
      {"Bad.svg", "width='4' height='4'", "", "Bad shows nothing"},
      {"Bad.svg", "width='5000' height='4'", dot, "Bad is larger than an atlas page"},
      {"other/Good.svg", "width='4' height='4'", dot, "other/Good.svg: the atlas has another drawing"},
  };
  for (const auto& row : cases) {
    // Drops the drawings of the round before, whose failure would otherwise hide the one expected
    // now.
    files.clear();
    Add("Good.svg", "width='4' height='4'", dot);
    Add(row.File, row.Attributes, row.Shapes);
    EXPECT_THAT([&] { Build(); }, FailsWith(row.Message));
  }
}

}  // namespace
}  // namespace Tools
