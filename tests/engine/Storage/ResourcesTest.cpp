/*
 * Checks that resources are read and listed by names relative to one folder. Names that lead out
 * of it are refused with an error, while links inside it are followed, so listed names stay
 * relative to the folder even when the files lie elsewhere.
 */
#include "engine/Storage/Resources.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

TEST(Resources, ReadsOnlyWhatLiesInsideItsFolder) {
  const TemporaryFolder folder;
  // Two dots within a name are no step upwards and must be allowed, and the zero byte must not cut
  // the content short.
  folder.Write("inside/texts/a..b", std::string("a\0b", 3));
  const std::string outside = folder.Write("outside", "secret");
  const Resources resources(folder.Path() / "inside");

  EXPECT_EQ(resources.Read("texts/a..b"), std::string("a\0b", 3));
  EXPECT_THAT([&] { resources.Read("texts/missing"); }, FailsWith("texts/missing"));
  EXPECT_THAT([&] { resources.Read("texts"); }, FailsWith("cannot read"));
  // The third name is an absolute path to a file that does exist, so the refusal can't come from a
  // missing file.
  for (const std::string& name : {std::string("../outside"), std::string("texts/../../outside"), outside}) {
    EXPECT_THAT([&] { resources.Read(name); }, FailsWith("must stay inside")) << name;
  }
}

TEST(Resources, ListsFilesInOrderThroughLinkedFolders) {
  const TemporaryFolder folder;
  for (const char* name : {"source/b.xml", "source/a/z.xml", "source/c.xml", "inside/other.txt"})
    folder.Write(name, "");
  std::filesystem::create_directory_symlink(folder.Path() / "source", folder.Path() / "inside/layouts");
  const Resources resources(folder.Path() / "inside");

  EXPECT_THAT(resources.List("layouts"),
              testing::ElementsAre("layouts/a/z.xml", "layouts/b.xml", "layouts/c.xml"));
  // An empty name lists the whole folder: three files through the link and `other.txt`.
  EXPECT_THAT(resources.List(""), testing::SizeIs(4));
  EXPECT_THAT(resources.List("missing"), testing::IsEmpty());
  EXPECT_TRUE(resources.Has("layouts/a/z.xml"));
  // A folder isn't a resource, although it exists.
  EXPECT_FALSE(resources.Has("layouts/a"));
  EXPECT_FALSE(resources.Has("layouts/d.xml"));
}

}  // namespace
}  // namespace Engine
