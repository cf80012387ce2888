/*
 * Runs the file helpers against a temporary folder, so that paths starting with a slash are
 * resolved inside a data folder of the test's own. The tests form one chain of file operations,
 * attempts to leave that folder, and a lookup of built-in texts.
 */
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Util/FileHelper.h"
#include "tests/support/Matchers.h"

namespace Tovra::FileHelper {
namespace {

struct FileHelperTest : testing::Test {
  // Must be declared before Data, whose path is taken from it.
  Engine::TemporaryFolder Folder;
  Engine::DataFolder Data{Folder.Path() / "data"};
};

TEST_F(FileHelperTest, WritesCopiesAndRemovesFilesOfTheDataFolder) {
  // Writing does not create folders, so it fails until CreatePath has made them.
  EXPECT_THAT([] { WriteAllText("/a/b/one.txt", ""); }, FailsWith("cannot write"));
  CreatePath("/a/b");
  WriteAllText("/a/b/one.txt", "level 1");
  AppendAllText("/a/b/one.txt", ", level 22");
  Copy("/a/b/one.txt", "/a/two.json");
  // Both matches are replaced and keep their numbers through $1, which gives "L1, L22".
  ReplaceInFile(dataPath() / "a/two.json", "level ([0-9]+)", "L$1");
  DirectoryCopy(dataPath() / "a", dataPath() / "c/d");
  ClearDirectory("/a");

  EXPECT_TRUE(is_empty(dataPath() / "a"));
  EXPECT_EQ(ReadAllText("/c/d/b/one.txt"), "level 1, level 22");
  EXPECT_EQ(ReadAllText("/c/d/two.json"), "L1, L22");
  EXPECT_THAT(GetAllFilesFiltered(dataPath(), [](const auto& file) { return file.extension() == ".txt"; }),
              testing::ElementsAre(dataPath() / "c/d/b/one.txt"));
  Delete("/c/d/two.json");
  EXPECT_FALSE(Exists("/c/d/two.json"));
}

TEST_F(FileHelperTest, NoRelativePathLeavesTheDataFolder) {
  const std::string outside = Folder.Write("outside/file", "kept").parent_path();
  // A step upwards, an absolute path after the slash, and a text with a null character inside. The
  // length of 5 keeps the part after the null.
  for (const std::string& path : {std::string("/../outside"), "/" + outside, std::string("/..\0x", 5)}) {
    EXPECT_THAT([&] { ClearDirectory(path); }, FailsWith("")) << path;
  }
  EXPECT_TRUE(exists(Folder.Path() / "outside/file"));
}

TEST_F(FileHelperTest, FindsABuiltInTextByItsNameBeforeTheFirstDot) {
  // The text starts with a UTF-8 byte order mark, which must not show up in the result.
  Folder.Write("Config/Notes.json", "\xEF\xBB\xBF{}");
  Folder.Write("Config/Picture.png", "");
  const Engine::Resources resources(Folder.Path());

  // The name is cut at its first dot to "Notes", which finds Notes.json despite the other
  // extension.
  EXPECT_EQ(LoadResource("/Resources/Config/Notes.old.txt", resources), "{}");
  EXPECT_EQ(LoadResource("Config/Picture.png", resources), std::nullopt);
}

}  // namespace
}  // namespace Tovra::FileHelper
