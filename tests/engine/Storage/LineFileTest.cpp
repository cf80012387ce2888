/*
 * Tests a file to which lines are added in the background. `WaitUntilWritten` lets a test read
 * what has arrived, and the end of the object also writes what is still waiting. Further cases are
 * a torn last line, the size limit and a path that can't be written.
 */
#include <sys/stat.h>

#include "engine/Storage/Files.h"
#include "engine/Storage/LineFile.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

struct LineFileTest : testing::Test {
  CapturedLog Captured;
  TemporaryFolder Folder;
  std::filesystem::path Path = Folder.Path() / "lines";
};

TEST_F(LineFileTest, KeepsWhatWasAddedForItsOwnerAlone) {
  {
    LineFile file(Path, 1000);
    file.Add("first");
    file.WaitUntilWritten();
    EXPECT_EQ(Files::Read(Path), "first\n");
    // Nobody waits for this line, so the destructor has to see to it.
    file.Add("last");
  }
  EXPECT_EQ(Files::Read(Path), "first\nlast\n");
  struct stat facts {};
  ASSERT_EQ(stat(Path.c_str(), &facts), 0);
  // Reading and writing for the owner, nothing for group and others.
  EXPECT_EQ(facts.st_mode & 0777, 0600u);
}

TEST_F(LineFileTest, HalfALineSpoilsNoOther) {
  // The last line has no end, as after an interrupted write. The first addition must close it, and
  // only the first, or blank lines would appear.
  Files::Write(Path, "whole\nha");
  LineFile file(Path, 1000);
  for (const char* line : {"next", "later"}) {
    file.Add(line);
    file.WaitUntilWritten();
  }
  EXPECT_EQ(Files::Read(Path), "whole\nha\nnext\nlater\n");
}

TEST_F(LineFileTest, KeepsTheNewestWithinItsLimit) {
  LineFile file(Path, 1000);
  for (int line = 0; line < 200; line++) {
    file.Add(std::string(20, 'x') + std::to_string(line));
    // Waiting now and then makes the lines arrive in groups as well as one at a time.
    if (line % 7 == 0) file.WaitUntilWritten();
  }
  file.Add(std::string(600, 'y'));
  file.WaitUntilWritten();
  std::uintmax_t total = 0;
  for (const auto& kept : Files::List(Folder.Path())) total += file_size(kept);
  EXPECT_LE(total, 1000u);
  // The line of 600 bytes was left out, so the file still ends with number 199.
  EXPECT_THAT(Files::Read(Path), testing::EndsWith("x199\n"));
}

TEST_F(LineFileTest, ADiskThatTakesNothingIsToldOfOnce) {
  // A folder in the file's place makes each write fail, but only the first failure is logged.
  std::filesystem::create_directory(Path);
  LineFile file(Path, 1000);
  for (int line = 0; line < 3; line++) {
    file.Add("lost");
    file.WaitUntilWritten();
  }
  EXPECT_EQ(Captured.Lines.size(), 1u);
}

}  // namespace
}  // namespace Engine
