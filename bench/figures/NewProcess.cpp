/*
 * Forks a child that does the work and leaves its answer in a file, while the parent waits and
 * reads that file back.
 */
#include "bench/figures/NewProcess.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <stdexcept>

#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Storage/Files.h"

namespace Bench {

using namespace Engine;

std::string InNewProcess(const std::filesystem::path& folder,
                         std::string (*work)(const std::filesystem::path&)) {
  const std::filesystem::path answer = folder / "Answer.txt";
  // The child inherits a copy of this buffer, which must hold nothing that could be printed twice.
  std::fflush(stdout);
  const pid_t child = fork();
  if (child == 0) {
    Log::Redirect([](Log::Level level, std::string_view line) {
      if (level == Log::Level::Error) std::fprintf(stderr, "%s\n", std::string(line).c_str());
    });
    // _exit skips the exit handlers and static destructors inherited from the parent.
    _exit(Guarded("a figure", [&] { Files::Write(answer, work(folder)); }) ? 0 : 1);
  }
  int status = 1;
  if (child < 0 || waitpid(child, &status, 0) != child || status != 0)
    throw std::runtime_error("a run has failed");
  return Files::Read(answer);
}

}  // namespace Bench
