/*
 * Follows error messages from the log into a file that listens for as long as its object lives.
 * The tests look at the form of a line, at how floods of similar errors are thinned out, at the
 * size limit and at a file that can't be written. A captured log stands beside it to show that
 * logging itself goes on.
 */
#include <thread>

#include "engine/Storage/ErrorFile.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

using namespace std::chrono;
using Log::Level;
using testing::HasSubstr;

// A clock that stands still makes the time stamps in the file predictable.
Timestamp FixedTime() { return sys_days(2024y / March / 5) + 14h + 3min + 7s + 50ms; }

struct ErrorFileTest : testing::Test {
  CapturedLog Captured;
  TemporaryFolder Folder;
  std::filesystem::path Path = Folder.Path() / "errors.log";
};

TEST_F(ErrorFileTest, AddsErrorsAloneWithTheirTimeWhileItExists) {
  Files::Write(Path, "earlier\n");
  {
    const ErrorFile file(Path, 1000, FixedTime);
    Log::Write(Level::Warning, "a warning");
    Log::Write(Level::Error, "two\nlines");
  }
  Log::Write(Level::Error, "too late");
  // The warning and the error after the scope are missing, earlier content stays, and the line
  // break inside the message became a space so that one error is one line.
  EXPECT_EQ(Files::Read(Path), "earlier\n[2024-03-05 14:03:07.050] two lines\n");
  EXPECT_EQ(Captured.Lines.size(), 3u);
}

TEST_F(ErrorFileTest, ErrorsOfEveryFrameDoNotDriveOutARareOne) {
  const ErrorFile file(Path, 4000, FixedTime);
  const auto repeat = [](const std::string& text) {
    for (int frame = 0; frame < 5000; ++frame) Log::Write(Level::Error, text + std::to_string(frame));
  };
  Log::Write(Level::Error, "rare");
  {
    // The thread joins at the end of this scope, so both floods are complete before the file is
    // read.
    const std::jthread other(repeat, "worker ");
    repeat("frame ");
  }
  const std::string text = Files::Read(Path);
  EXPECT_THAT(text, HasSubstr("rare"));
  EXPECT_THAT(text, HasSubstr("frame 999 (1000 like this so far)"));
  // One line for the rare error and twelve for each flood of 5000, whose messages differ only in
  // their number.
  EXPECT_EQ(std::ranges::count(text, '\n'), 1 + 2 * 12);
}

TEST_F(ErrorFileTest, KeepsTheNewestWithinItsLimit) {
  const ErrorFile file(Path, 1000, FixedTime);
  // The 35 messages add up to 11,935 bytes, so older ones have to go. The limit covers all files
  // in the folder together and is checked after every write.
  for (std::size_t length = 1; length < 700; length += 20) {
    Log::Write(Level::Error, std::string(length, 'e'));
    std::uintmax_t total = 0;
    for (const auto& kept : Files::List(Folder.Path())) total += file_size(kept);
    ASSERT_LE(total, 1000u);
  }
  Log::Write(Level::Error, "newest");
  EXPECT_THAT(Files::Read(Path), HasSubstr("newest"));
}

TEST_F(ErrorFileTest, LoggingGoesOnWhenTheFileCannotBeWritten) {
  const ErrorFile file(Folder.Path() / "missing/errors.log");
  Log::Write(Level::Error, "still seen");
  // The failure to write must not itself turn up as another entry in the log.
  EXPECT_THAT(Captured.Lines, testing::ElementsAre("still seen"));
}

}  // namespace
}  // namespace Engine
