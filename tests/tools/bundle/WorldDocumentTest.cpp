#include <gmock/gmock.h>

#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tools/bundle/WorldDocument.h"

namespace Tools {
namespace {

struct WorldDocumentTest : testing::Test {
  void Add(std::string_view name, std::string_view text) {
    Engine::Files::Write(Files.emplace_back(Folder.Path() / name), text);
  }

  Engine::TemporaryFolder Folder;
  std::vector<std::filesystem::path> Files;
};

TEST_F(WorldDocumentTest, EachFileStandsUnderItsName) {
  Add("settingID.json", "\"first\"\n");
  Add("strains.json", "[{\"k\":1}]\n");
  EXPECT_EQ(JoinWorld(Files), R"({"Settings":{"settingID":"first","strains":[{"k":1}]}})");
}

TEST_F(WorldDocumentTest, AnEventIsKnownByItsFileAndLeavesWithIt) {
  Add("Fair.json", "{\n\"etp\": \"Card\"\n}");
  std::filesystem::create_directories(Folder.Path() / "made");
  Engine::Files::Write(Folder.Path() / "made" / "Gone.json", "{}");
  BuildEvents(Folder.Path() / "made", Files);
  EXPECT_EQ(Engine::Files::List(Folder.Path() / "made").size(), 1u);
  EXPECT_EQ(Engine::Files::Read(Folder.Path() / "made" / "Fair.json"), R"({"etp":"Card","bk":"Fair"})");
}

TEST_F(WorldDocumentTest, AMalformedFileIsNamedWithLineAndReason) {
  Add("strains.json", "[\n1\n2]");
  EXPECT_THAT([&] { JoinWorld(Files); }, testing::ThrowsMessage<std::runtime_error>(
                                             testing::HasSubstr("strains.json:3: expected a comma")));
}

}  // namespace
}  // namespace Tools
