#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Util/FileHelper.h"
#include "tests/support/Matchers.h"

namespace Tovra::FileHelper {
namespace {

struct FileHelperTest : testing::Test {
  Engine::TemporaryFolder Folder;
  Engine::DataFolder Data{Folder.Path() / "data"};
};

TEST_F(FileHelperTest, WritesAndReadsFilesOfTheDataFolderAndNoneOutside) {
  WriteAllText("/one.txt", "level 1");
  EXPECT_EQ(ReadAllText("/one.txt"), "level 1");
  EXPECT_THAT([] { WriteAllText("/a/b/one.txt", ""); }, FailsWith("cannot write"));
  const std::string outside = Folder.Write("outside/file", "kept");
  for (const std::string& path : {std::string("/../outside/file"), "/" + outside, std::string("/..\0x", 5)}) {
    EXPECT_THAT([&] { WriteAllText(path, "lost"); }, FailsWith("")) << path;
  }
  EXPECT_EQ(Engine::Files::Read(outside), "kept");
}

TEST_F(FileHelperTest, FindsABuiltInTextByItsNameBeforeTheFirstDot) {
  Folder.Write("Config/Notes.json", "\xEF\xBB\xBF{}");
  Folder.Write("Config/Picture.png", "");
  const Engine::Resources resources(Folder.Path());

  EXPECT_EQ(LoadResource("/Resources/Config/Notes.old.txt", resources), "{}");
  EXPECT_EQ(LoadResource("Config/Picture.png", resources), std::nullopt);
}

}  // namespace
}  // namespace Tovra::FileHelper
