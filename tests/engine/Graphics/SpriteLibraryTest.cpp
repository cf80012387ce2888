/*
 * Builds real atlases from one-colour SVG files in a temporary folder, loads them through a
 * SpriteLibrary and checks what it hands out, logs and draws. Atlases have to be built before the
 * library is created or its quality is set. Show clears the list, fills the view with one sprite
 * and captures it, so a single pixel tells which picture was used.
 */
#include "bench/samples/Allocations.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"
#include "tools/atlas/AtlasBuilder.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Sprites : testing::Test {
  Sprites() { list.Begin(platform.ScreenSize()); }

  // The sprite takes its name from the SVG file, which a later call for the same sprite
  // overwrites; atlases built before keep their picture.
  void AddAtlas(const std::string& atlas, const std::string& sprite, const std::string& color,
                Quality quality = Quality::High) {
    const auto file = folder.Write(sprite + ".svg",
                                   "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'>"
                                   "<rect width='8' height='8' fill='" +
                                       color + "'/></svg>");
    Tools::BuildAtlas(folder.Path(), atlas, quality, {&file, 1}, folder.Path());
  }

  Picture Show(const Sprite& sprite) {
    list.Begin(platform.ScreenSize());
    DrawSprite(list, sprite, list.View());
    return platform.Capture(list);
  }

  HeadlessPlatform platform{{16, 16}};
  TemporaryFolder folder;
  Resources resources{folder.Path()};
  CapturedLog log;
  DrawList list;
};

TEST_F(Sprites, AnUnknownNameIsReportedOnceAndShowsTheStandIn) {
  AddAtlas("Kit", "Coin", "red");
  const SpriteLibrary library(resources, Quality::High);
  EXPECT_EQ(library.Get("Coin").Name, "Coin");
  EXPECT_EQ(&library.Get("A-Sprite-That-Nobody-Drew"), &library.StandIn());
  // The first Get has to come before this, since reporting allocates. The name has 25 characters,
  // more than the usual std::string keeps inside itself, so even a temporary copy would show up.
  EXPECT_EQ(AllocationsDuring([&] { library.Get("A-Sprite-That-Nobody-Drew"); }), 0);
  EXPECT_EQ(library.Find("Gem"), nullptr);
  EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("A-Sprite-That-Nobody-Drew")));
#ifdef DEV_BUILD
  EXPECT_THAT(Show(library.StandIn()).At(1, 1), LooksLike(255, 0, 255));
#else
  EXPECT_THAT(Show(library.StandIn()).At(1, 1), LooksLike(0, 0, 0));
#endif
}

TEST_F(Sprites, WhatIsBrokenIsReportedAndTheRestGoesOn) {
  AddAtlas("A", "Coin", "red");
  AddAtlas("B", "Coin", "blue");
  folder.Write("SpriteAtlases/HD/C.xml", "<Atlas>\n<Page/></Atlas>");
  AddAtlas("D", "Lost", "lime");
  std::filesystem::remove(folder.Path() / "SpriteAtlases/HD/D.1.png");
  AddAtlas("E", "Torn", "lime");
  folder.Write("SpriteAtlases/HD/E.1.png", "no picture");

  const SpriteLibrary library(resources, Quality::High);
  EXPECT_THAT(library.Names(), ElementsAre("Coin", "Lost", "Torn"));
  EXPECT_THAT(Show(library.Get("Coin")).At(1, 1), LooksLike(255, 0, 0));
  const ColorBytes standIn = Show(library.StandIn()).At(1, 1);
  EXPECT_EQ(Show(library.Get("Lost")).At(1, 1), standIn);
  EXPECT_EQ(Show(library.Get("Torn")).At(1, 1), standIn);
  EXPECT_THAT(log.Lines,
              ElementsAre(HasSubstr("A and B both have a sprite Coin"), HasSubstr("C.xml:2: width"),
                          HasSubstr("D.xml:3: there is no picture"), HasSubstr("E.1.png: cannot decode")));
}

TEST_F(Sprites, ASpriteKeepsItsAddressWhenTheQualityChanges) {
  AddAtlas("Kit", "Coin", "red");
  AddAtlas("Kit", "Coin", "blue", Quality::Standard);
  AddAtlas("Extra", "Gem", "lime");
  SpriteLibrary library(resources, Quality::High);
  const Sprite& coin = library.Get("Coin");
  const Sprite& gem = library.Get("Gem");
  library.SetQuality(Quality::Standard);
  EXPECT_THAT(Show(coin).At(1, 1), LooksLike(0, 0, 255));
  EXPECT_EQ(gem.Page, library.StandIn().Page);
  library.SetQuality(Quality::High);
  EXPECT_THAT(Show(gem).At(1, 1), LooksLike(0, 255, 0));
}

TEST_F(Sprites, ANewerPackageShowsItsPicturesOnceTheOneBeforeHasGone) {
  AddAtlas("Kit", "Coin", "red");
  SpriteLibrary library(resources, Quality::High);
  const TemporaryFolder older, newer;
  for (const auto& [package, color] : {std::pair(&older, "lime"), {&newer, "blue"}}) {
    // The atlas is built in the fixture's folder and then moved out, so that Message ends up only
    // in the packages.
    AddAtlas("Message", "Gem", color);
    std::filesystem::create_directories(package->Path() / "SpriteAtlases/HD");
    for (const char* file : {"SpriteAtlases/HD/Message.xml", "SpriteAtlases/HD/Message.1.png"})
      std::filesystem::rename(folder.Path() / file, package->Path() / file);
    library.Mount(color, Resources(package->Path()));
  }
  // Two packages may hold the same sprite without a report, unlike two atlases of one folder. The
  // reference is taken while both are mounted and must show the newer picture after the unmount.
  EXPECT_THAT(log.Lines, testing::IsEmpty());
  const Sprite& gem = library.Get("Gem");
  library.Unmount("lime");
  EXPECT_THAT(Show(gem).At(1, 1), LooksLike(0, 0, 255));
}

// The rectangle comes between two draws of the same sprite, so it must get by without a change of
// texture or shading. Pixel (4, 12) lies in the lower left quarter, where only the rectangle is
// drawn.
TEST_F(Sprites, APlainRectangleBetweenSpritesEndsNoBatch) {
  AddAtlas("Kit", "Coin", "red");
  const SpriteLibrary library(resources, Quality::High);
  DrawSprite(list, library.Get("Coin"), {{0, 0}, {100, 100}});
  DrawSprite(list, library.White(), {{-500, -500}, {0, 0}}, {.Tint = {0, 200, 255, 255}});
  DrawSprite(list, library.Get("Coin"), {{0, 0}, {100, 100}});
  EXPECT_EQ(list.Batches().size(), 1u);
  EXPECT_THAT(platform.Capture(list).At(4, 12), LooksLike(0, 200, 255));
  EXPECT_THAT(Show(library.White()).At(4, 12), LooksLike(255, 255, 255));
}

}  // namespace
}  // namespace Engine
