/*
 * Writes one faulty sprite at a time into an atlas index and checks that loading it fails with
 * file, line and reason. The sprite stands on the second line, after the page's opening tag, hence
 * the 2 in the messages.
 */
#include "engine/Graphics/SpriteAtlas.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

TEST(SpriteAtlas, AMalformedIndexIsNamedWithLineAndReason) {
  // The last three rows carry all of size, pivot, visible and border, so that only the attribute
  // under test is wrong. In the third row 5 + 4 = 9 exceeds the page width of 8.
  const std::pair<std::string, const char*> cases[] = {
      {"<Sprite name=a/>", "Kit.xml:2: Error parsing"},
      {"<Sprite width='0' height='4'/>", "Kit.xml:2: width and height must be above 0"},
      {"<Sprite x='5' width='4' height='4'/>", "Kit.xml:2: the sprite lies outside its page"},
      {"<Sprite width='4' height='4' size='4'/>", "Kit.xml:2: size needs 2 number"},
      {"<Sprite width='2' height='2' size='2 2' pivot='0 0' visible='0 0 1 1' border='0 0 0 0' hits='1 2'/>",
       "Kit.xml:2: hits does not fit"},
      {"<Sprite width='2' height='2' size='2 2' pivot='0 0' visible='-9 0 1 1' border='0 0 0 0'/>",
       "Kit.xml:2: visible must lie within the sprite"},
      {"<Sprite width='2' height='2' size='2 2' pivot='0 0' visible='0 0 1 1' border='0 0 -9 0'/>",
       "Kit.xml:2: border must not be below 0"},
  };
  for (const auto& [sprite, message] : cases) {
    const TemporaryFolder folder;
    folder.Write("SpriteAtlases/HD/Kit.xml",
                 "<Atlas><Page width='8' height='8'>\n" + sprite + "\n</Page></Atlas>");
    EXPECT_THAT([&] { SpriteAtlas(Resources(folder.Path()), "Kit", Quality::High); }, FailsWith(message));
  }
}

}  // namespace
}  // namespace Engine
