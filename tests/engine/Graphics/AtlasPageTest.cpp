/*
 * Loads one tall picture as an atlas page that arrives in bands, and checks what shows before,
 * during and after. The fixture writes the picture to a folder and captures once before a page is
 * loaded. Each Deliver hands over a further part, and Show draws the page across the whole 16 by
 * 16 screen.
 */
#include "engine/Graphics/AtlasPage.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Routines/Workers.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Tall enough for three bands, red above and blue below.
struct PageInBands : testing::Test {
  static constexpr PixelSize Size{1024, 2500};

  PageInBands() {
    Picture picture(Size);
    for (int y = 0; y < Size.Height; y++) {
      for (int x = 0; x < Size.Width; x++)
        picture.At(x, y) = y < Size.Height / 2 ? ColorBytes{255, 0, 0, 255} : ColorBytes{0, 0, 255, 255};
    }
    bytes = picture.ToPng();
    folder.Write("Page.png", bytes);
    // Bands go to the card as they come, so it has to be there.
    platform.Capture(list);
  }

  Picture Show(Texture& page) {
    list.Begin(platform.ScreenSize());
    // V runs from 1 at the bottom to 0 at the top, so the picture's first row ends up on top.
    list.Add({&page}, list.View(), {{0, 1}, {1, 0}}, {});
    return platform.Capture(list);
  }

  void ExpectWhole(AtlasPage& page) {
    const Picture shown = Show(page);
    // A screen row stands for about 156 picture rows, so rows 1 and 14 lie well inside the red and
    // the blue half.
    EXPECT_THAT(shown.At(8, 1), LooksLike(255, 0, 0));
    EXPECT_THAT(shown.At(8, 14), LooksLike(0, 0, 255));
  }

  HeadlessPlatform platform{{16, 16}};
  Workers workers{true};
  TemporaryFolder folder;
  CapturedLog log;
  DrawList list;
  std::string bytes;
};

TEST_F(PageInBands, ComesOverSeveralFrames) {
  AtlasPage page(Resources(folder.Path()), "Page.png", Size);
  page.Load();
  int frames = 0;
  // The limit of 10 turns a page that never gets ready into a failed count instead of an endless
  // loop.
  for (; !page.IsReady() && frames < 10; frames++) workers.Deliver();
  EXPECT_EQ(frames, 3);
  ExpectWhole(page);
}

TEST_F(PageInBands, IsWholeWhenItIsDrawnTooEarly) {
  AtlasPage page(Resources(folder.Path()), "Page.png", Size);
  page.Load();
  workers.Deliver();
  // One delivery of three has been made, so drawing must fetch the rest itself; the delivery after
  // it must do no harm.
  ExpectWhole(page);
  workers.Deliver();
  ExpectWhole(page);
}

TEST_F(PageInBands, IsLeftOutOfFramesOnlyWhileItIsOnItsWayAndMayComeLate) {
  AtlasPage page(Resources(folder.Path()), "Page.png", Size);
  page.SetComesLate(true);
  // Not yet loading, the page is not on its way, so being allowed to come late is not enough.
  EXPECT_FALSE(page.IsLeftOut());
  page.Load();
  EXPECT_TRUE(page.IsLeftOut());
  for (int frame = 0; !page.IsReady() && frame < 10; frame++) workers.Deliver();
  EXPECT_FALSE(page.IsLeftOut());
  ExpectWhole(page);
}

TEST_F(PageInBands, GivesWayToTheStandInWhenItsEndIsDamaged) {
  // The beginning of the file stays intact, so the damage is met further in.
  folder.Write("Torn.png", bytes.substr(0, bytes.size() * 3 / 4));
  AtlasPage torn(Resources(folder.Path()), "Torn.png", Size);
  AtlasPage missing(Resources(folder.Path()), "", Size);
  torn.Load();
  for (int frame = 0; !torn.IsReady() && frame < 10; frame++) workers.Deliver();
  EXPECT_TRUE(torn.IsReady());
  EXPECT_EQ(Show(torn).At(8, 1), Show(missing).At(8, 1));
  // Exactly one line: the failure is reported once, not again for later deliveries or draws.
  EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("Torn.png: cannot decode")));
}

}  // namespace
}  // namespace Engine
