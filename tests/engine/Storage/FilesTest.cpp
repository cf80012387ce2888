/*
 * Checks that writing a file either succeeds as a whole or throws and leaves the old content.
 * Failures are provoked with a device that is always full and with a size limit on the process,
 * and two threads write the same file to show that a reader finds one complete text or the other.
 */
#include <sys/resource.h>

#include <csignal>
#include <thread>

#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

// Lets no file grow beyond a size while it lives.
struct LittleRoom {
  explicit LittleRoom(rlim_t bytes) {
    getrlimit(RLIMIT_FSIZE, &Before);
    const rlimit limit{bytes, Before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
  }
  ~LittleRoom() {
    // The limit is lifted before the signal gets its old handler back, so no write meets the limit
    // with the default handler in place.
    setrlimit(RLIMIT_FSIZE, &Before);
    std::signal(SIGXFSZ, Handler);
  }

  rlimit Before{};
  // Runs before the constructor's body sets the limit. By default SIGXFSZ ends the process;
  // ignored, it lets the write fail with an error instead.
  void (*Handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

TEST(Files, AFullDiskIsAFailure) {
  // A short text may fit in a buffer, so the failure can appear as late as the flush or the close.
  EXPECT_THAT([] { Files::Write("/dev/full", "short enough to sit in a buffer"); },
              FailsWith("cannot write /dev/full"));
}

TEST(Files, AWriteThatFailsHalfWayLeavesTheOldFileAndNothingElse) {
  const TemporaryFolder folder;
  const auto file = folder.Write("save", "old");
  const auto writeTooMuch = [&] {
    const LittleRoom room(100);
    Files::Write(file, std::string(200, 'x'));
  };

  EXPECT_THAT(writeTooMuch, FailsWith("cannot write"));
  EXPECT_EQ(Files::Read(file), "old");
  EXPECT_THAT(Files::List(folder.Path()), testing::ElementsAre(file));
}

TEST(Files, WritersOfOneFileNeverMixTheirBytes) {
  const TemporaryFolder folder;
  const std::string texts[] = {std::string(50'000, 'a'), std::string(90'000, 'b')};
  const auto file = folder.Write("save", texts[0]);
  // A leftover longer than either text: if a writer reused it without emptying it first, question
  // marks would show up at the end.
  folder.Write("save.partial", std::string(100'000, '?'));
  const auto write = [&](const std::string& text) {
    for (int round = 0; round < 20; ++round) {
      Files::Write(file, text);
      const std::string found = Files::Read(file);
      EXPECT_TRUE(found == texts[0] || found == texts[1]);
    }
  };

  const std::jthread other(write, texts[0]);
  write(texts[1]);
}

}  // namespace
}  // namespace Engine
