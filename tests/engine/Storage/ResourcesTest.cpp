#include "engine/Storage/Resources.h"
#include "tests/support/Matchers.h"
#include "tests/support/TemporaryFolder.h"

namespace Engine {
namespace {

TEST(Resources, ReadsOnlyWhatLiesInsideItsFolder) {
  const TemporaryFolder folder;
  folder.Write("inside/texts/a..b", std::string("a\0b", 3));
  const std::string outside = folder.Write("outside", "secret");
  const Resources resources(folder.Path() / "inside");

  EXPECT_EQ(resources.Read("texts/a..b"), std::string("a\0b", 3));
  EXPECT_THAT([&] { resources.Read("texts/missing"); }, FailsWith("texts/missing"));
  EXPECT_THAT([&] { resources.Read("texts"); }, FailsWith("cannot read"));
  for (const std::string& name : {std::string("../outside"), std::string("texts/../../outside"), outside}) {
    EXPECT_THAT([&] { resources.Read(name); }, FailsWith("must stay inside")) << name;
  }
}

}  // namespace
}  // namespace Engine
