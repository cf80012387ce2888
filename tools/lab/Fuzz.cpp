#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/Core/Arguments.h"
#include "tools/fuzz/Mutator.h"
#include "tools/fuzz/RoundTrip.h"
#include "tools/fuzz/StartingCases.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// After that long on one input, the alarm ends the program.
constexpr unsigned SecondsOfAHang = 20;

// Holds each input before it is read, so that even a crash or a hang leaves it behind.
class InputFile {
 public:
  explicit InputFile(std::filesystem::path path) : _path(std::move(path)), _stream(_path, std::ios::binary) {}

  void Hold(std::string_view input) {
    if (!(_stream.seekp(0) << input << std::flush))
      throw std::runtime_error("cannot write " + _path.string());
    std::filesystem::resize_file(_path, input.size());
  }

 private:
  std::filesystem::path _path;
  std::ofstream _stream;
};

}  // namespace

void Fuzz(Engine::Arguments& arguments) {
  const std::chrono::duration<double, std::ratio<60>> time(arguments.TakeNumber("--minutes").value_or(1));
  const double seedNumber = arguments.TakeNumber("--seed").value_or(1);
  arguments.ExpectEnd();
  if (!(time.count() > 0)) throw std::invalid_argument("--minutes must be above 0");
  if (!(seedNumber >= 0 && seedNumber <= 1e15)) throw std::invalid_argument("--seed must be from 0 to 1e15");
  const auto seed = static_cast<std::uint64_t>(seedNumber);

  const std::string path = "fuzz-" + std::to_string(seed) + ".json";
  std::printf("a failure leaves its input in %s\n", path.c_str());
  std::fflush(stdout);

  Mutator mutator(MakeStartingCases(), seed);
  InputFile file(path);
  std::size_t inputs = 0;
  std::size_t documents = 0;
  std::size_t savedGames = 0;
  for (const auto start = std::chrono::steady_clock::now(); std::chrono::steady_clock::now() - start < time;
       inputs++) {
    const std::string input = mutator.Next();
    file.Hold(input);
    // Without a terminator or spare room behind it, so that the sanitizers see any reading past the end.
    const std::vector<char> exact(input.begin(), input.end());
    alarm(SecondsOfAHang);
    documents += RoundTrip::AsConfiguration({exact.data(), exact.size()});
    savedGames += RoundTrip::AsSavedGame({exact.data(), exact.size()});
  }
  alarm(0);
  std::filesystem::remove(path);
  std::printf("%zu inputs, %zu read as a configuration, %zu as a saved game: no finding\n", inputs, documents,
              savedGames);
}

}  // namespace Tools::Lab
