#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <vector>

#include "engine/Core/Arguments.h"
#include "engine/Records/Json.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameConfigData.h"

namespace {

constexpr int MostSecondsOfATest = 600;

std::vector<std::string> TestsNamed(std::string_view word) {
  std::vector<std::string> names;
  const testing::UnitTest& all = *testing::UnitTest::GetInstance();
  for (int suite = 0; suite < all.total_test_suite_count(); suite++) {
    const testing::TestSuite& tests = *all.GetTestSuite(suite);
    for (int test = 0; test < tests.total_test_count(); test++) {
      const std::string name = std::string(tests.name()) + "." + tests.GetTestInfo(test)->name();
      if (name.find(word) != std::string::npos) names.push_back(name);
    }
  }
  return names;
}

[[noreturn]] void RunHere(const std::string& name, std::FILE* output) {
  dup2(fileno(output), STDOUT_FILENO);
  dup2(fileno(output), STDERR_FILENO);
  alarm(MostSecondsOfATest);
  testing::GTEST_FLAG(filter) = name;
  const int result = RUN_ALL_TESTS();
  std::fflush(nullptr);
  _exit(result);
}

void Print(std::FILE* output) {
  std::rewind(output);
  char part[4096];
  while (const std::size_t size = std::fread(part, 1, sizeof part, output))
    std::fwrite(part, 1, size, stdout);
}

bool Passes(const std::string& name) {
  std::FILE* output = std::tmpfile();
  std::fflush(stdout);
  const pid_t child = fork();
  if (child < 0) throw std::runtime_error("no process for " + name);
  if (child == 0) RunHere(name, output);
  int status = 0;
  waitpid(child, &status, 0);
  const bool hasPassed = WIFEXITED(status) && WEXITSTATUS(status) == 0;
  if (!hasPassed) {
    Print(output);
    if (WIFSIGNALED(status)) std::printf("%s was ended by: %s\n", name.c_str(), strsignal(WTERMSIG(status)));
  }
  std::fclose(output);
  return hasPassed;
}

// Each test has a process of its own, so that none meets what another has left. These are forks of one that
// has read the configuration, which would otherwise take longer than most tests.
void Run(Engine::Arguments& arguments) {
  const int part = static_cast<int>(arguments.TakeNumber("--part").value_or(1));
  const int parts = static_cast<int>(arguments.TakeNumber("--parts").value_or(1));
  const std::vector<std::string> names = TestsNamed(arguments.IsEmpty() ? "" : arguments.TakeWord("name"));
  arguments.ExpectEnd();
  Tovra::GameConfigData::CurrentData();

  std::vector<std::string> failed;
  int passed = 0;
  for (std::size_t test = part - 1; test < names.size(); test += parts) {
    Passes(names[test]) ? void(passed++) : failed.push_back(names[test]);
  }
  for (const std::string& name : failed) std::printf("failed: %s\n", name.c_str());
  std::printf("%d passed, %zu failed\n", passed, failed.size());
  if (!failed.empty()) throw std::runtime_error("not all tests have passed");
}

// Where they share a process, the next one finds neither the game that the last has played nor what it has
// changed in the world.
class CleanSlate final : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    using Tovra::GameConfigData;
    Tovra::GameStateManager::SetState(nullptr);
    if (Engine::Json::Write(GameConfigData::CurrentData()) != _world)
      GameConfigData::Replace(GameConfigData::ConfigDataFromBuild());
  }

  const std::string _world = Engine::Json::Write(Tovra::GameConfigData::CurrentData());
};

}  // namespace

// With an option of the framework's own, such as --gtest_filter, all run in this process, as a debugger needs
// it.
int main(int count, char** words) {
  const bool isForDebugging = count > 1 && std::string_view(words[1]).starts_with("--gtest_");
  testing::InitGoogleMock(&count, words);
  if (!isForDebugging) return Engine::RunProgram(count, words, Run);
  testing::UnitTest::GetInstance()->listeners().Append(new CleanSlate);
  return RUN_ALL_TESTS();
}
