/*
 * Tests a store of keys and values that must survive restarts, failed writes, damaged files and
 * kills. Large values have files of their own while small ones share `small.prefs`, so many tests
 * move a key between the two kinds or harm one file and check the others. Restarting the store on
 * the same folder shows what really reached the disk. The last test kills a saving child process
 * at varying moments.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;
using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

struct PreferencesTest : testing::Test {
  // The old store has to be gone before the new one opens, since a folder admits one store at a
  // time. Any reference to the old one is invalid afterwards.
  Preferences& Restart() {
    Store.reset();
    return Store.emplace(Path);
  }
  std::vector<fs::path> StoredFiles() const { return Files::List(Path); }

  // Long enough to get a file of its own.
  const std::string Large = std::string(5000, 'x');
  CapturedLog Log;
  TemporaryFolder Folder;
  fs::path Path = Folder.Path() / "store";
  // Declared last, so it opens after the path is known and closes before the folder and the log go
  // away.
  std::optional<Preferences> Store{std::in_place, Path};
};

TEST_F(PreferencesTest, AnyKeyAndAnyBytesComeBackAtTheNextStart) {
  // None of these would do as a file name as it stands: empty, leading out of the folder, with a
  // zero byte, alike but for case, or 900 characters long.
  const std::string keys[] = {"", "../../out", "a\0b\n3:"s, "Save", "save", std::string(900, 'k')};
  const std::string bytes = "\0\xff\n7:"s;
  for (const std::string& key : keys) Store->SetString(key, Large + bytes + key);
  Store->SetString("huge", std::string(3'000'000, 'h'));
  Store->SetString(bytes, bytes);
  Store->SetInt("int", -2147483647);
  Store->SetFloat("float", 0.1f);

  Restart();
  for (const std::string& key : keys) EXPECT_TRUE(Store->GetString(key) == Large + bytes + key) << key;
  EXPECT_EQ(Store->GetString("huge").size(), 3'000'000u);
  EXPECT_EQ(Store->GetString(bytes), bytes);
  EXPECT_EQ(Store->GetInt("int"), -2147483647);
  EXPECT_EQ(Store->GetFloat("float"), 0.1f);
  // A value asked for as another type counts as absent and yields the fallback.
  EXPECT_EQ(Store->GetString("int", "another type"), "another type");
  EXPECT_EQ(Store->GetInt("absent", 7), 7);
  EXPECT_FALSE(Store->FoundDamage());
}

TEST_F(PreferencesTest, WhatWasDeletedOrReplacedNeverComesBack) {
  for (const char* key : {"deleted", "shrunk", "kept"}) Store->SetString(key, Large);
  Store->SetString("grown", "small");
  Restart().DeleteKey("deleted");
  // This key moves from its own file to the shared one, and "grown" goes the other way. Copies
  // left behind must not win at the next start.
  Store->SetInt("shrunk", 1);
  Store->SetString("grown", Large);

  EXPECT_FALSE(Restart().HasKey("deleted"));
  EXPECT_EQ(Store->GetInt("shrunk"), 1);
  EXPECT_EQ(Store->GetString("grown"), Large);

  Store->DeleteAll();
  Restart();
  for (const char* key : {"shrunk", "kept", "grown"}) EXPECT_FALSE(Store->HasKey(key)) << key;
  EXPECT_THAT(StoredFiles(), SizeIs(1));
}

TEST_F(PreferencesTest, AnUnchangedValueIsNotWrittenAgain) {
  Store->SetString("document", Large);
  Restart();
  const fs::path file = StoredFiles().at(0);
  // The second link holds on to the present file. If the store replaced it, the path would lead to
  // a new file and the two would no longer be equivalent.
  fs::create_hard_link(file, Folder.Path() / "first");

  Store->SetString("document", Large);
  // Gives the flush something to write, so that it isn't idle for lack of changes.
  Store->SetInt("other", 1);
  ASSERT_TRUE(Store->FlushAndWait());
  EXPECT_TRUE(fs::equivalent(file, Folder.Path() / "first"));
}

TEST_F(PreferencesTest, AFailedWriteIsReportedAndTheNextFlushMakesUpForIt) {
  Store->SetString("document", Large);
  Restart();
  const fs::path obstacle = StoredFiles().at(0).string() + ".partial";
  // A folder where the temporary file should go makes the write of this one document fail and
  // leaves the others possible.
  fs::create_directory(obstacle);

  Store->SetString("document", Large + "new");
  Store->SetString("date", "new");
  Store->SetString("save", Large + "progress");
  EXPECT_FALSE(Store->FlushAndWait());
  EXPECT_TRUE(Store->LastFlushFailed());
  EXPECT_THAT(Log.Lines, ElementsAre(HasSubstr("cannot write")));
  // The store is still running and holds its folder, so a copy is opened to see what a start at
  // this moment would find. The other large value is there, but the small "date" waits, so it
  // never stands on disk beside a document older than itself.
  fs::copy(Path, Folder.Path() / "meanwhile");
  const PreferenceTable meanwhile = PreferenceFiles(Folder.Path() / "meanwhile").Load();
  EXPECT_TRUE(meanwhile.contains("save"));
  EXPECT_FALSE(meanwhile.contains("date"));

  fs::remove(obstacle);
  EXPECT_TRUE(Store->FlushAndWait());
  EXPECT_EQ(Restart().GetString("document"), Large + "new");
  EXPECT_EQ(Store->GetString("date"), "new");
}

TEST_F(PreferencesTest, ADamagedFileIsKeptAsideAndCostsNoOtherFile) {
  Store->SetString("save", Large);
  Store->SetInt("volume", 80);
  Restart();
  const fs::path file = Path / "small.prefs";
  const std::string whole = Files::Read(file);
  // An empty file, one that lacks its last byte, and one in which 80 became 90, which still looks
  // like a proper number.
  const std::string damages[] = {"", whole.substr(0, whole.size() - 1),
                                 std::string(whole).replace(whole.find("80"), 1, "9")};

  int number = 0;
  for (const std::string& damaged : damages) {
    Store.reset();
    Files::Write(file, damaged);
    EXPECT_TRUE(Restart().FoundDamage());
    EXPECT_FALSE(Store->HasKey("volume"));
    EXPECT_EQ(Store->GetString("save"), Large);
    // Each damaged file is kept under the next free number, so the second doesn't overwrite the
    // first.
    EXPECT_EQ(Files::Read(file.string() + ".damaged-" + std::to_string(++number)), damaged);
  }
  EXPECT_THAT(Log.Lines, testing::AllOf(SizeIs(3), testing::Each(HasSubstr("set aside"))));
}

TEST_F(PreferencesTest, ASecondRunningCopyIsRefused) {
  EXPECT_THAT([&] { PreferenceFiles second(Path); }, FailsWith("in use"));
}

// Every third one is small, so that the key moves between the two kinds of file.
std::string NumberedSave(int number) {
  // For example, 3 gives "3." and 4 gives "4" followed by 200,000 dots.
  return std::to_string(number) + std::string(number % 3 ? 200'000 : 1, '.');
}

// Runs in the child and reports each number only after its flush has succeeded, so the parent
// knows which save was certainly finished. `_exit` leaves without running the cleanup that belongs
// to the parent's test.
[[noreturn]] void SaveUntilKilled(const fs::path& folder, int number, int pipeEnd) {
  Preferences store(folder);
  while (true) {
    store.SetString("save", NumberedSave(++number));
    if (!store.FlushAndWait() || write(pipeEnd, &number, sizeof number) < 0) _exit(1);
  }
}

TEST_F(PreferencesTest, AKillAtAnyMomentLeavesTheLastFinishedValueOrTheNext) {
  int number = 0;
  for (int run = 0; run < 30; ++run) {
    // The folder must be free before the child opens it.
    Store.reset();
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) SaveUntilKilled(Path, number, ends[1]);
    // The parent gives up its writing end; otherwise the reading loop below would never come to
    // the end of the pipe.
    close(ends[1]);
    // Waits until at least one save is finished, so there is a value to look for.
    ASSERT_GT(read(ends[0], &number, sizeof number), 0);
    // Pauses of 0 to 4930 microseconds let the kill strike at different points of a save.
    usleep(run * 170);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (read(ends[0], &number, sizeof number) > 0) continue;
    close(ends[0]);

    const std::string found = Restart().GetString("save");
    // The kill may fall between a finished write and its report, so the next number is valid too.
    // `++number` runs only in that case and keeps the count in step for the next child.
    ASSERT_TRUE(found == NumberedSave(number) || found == NumberedSave(++number)) << "run " << run;
    ASSERT_FALSE(Store->FoundDamage());
  }
}

}  // namespace
}  // namespace Engine
