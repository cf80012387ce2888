#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/figures/NewProcess.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/Display.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// Newer software drivers crash at the end of a context that fills no pixels.
bool MayLeaveOutPixels() {
  const Engine::TemporaryFolder folder;
  try {
    ::Bench::InNewProcess(folder.Path(), [](const std::filesystem::path&) {
      const Engine::Display display(Engine::Display::Kind::Offscreen, "", Engine::PixelSize{64, 64});
      return std::string();
    });
    return true;
  } catch (const std::runtime_error&) {
    return false;
  }
}

}  // namespace

void Bench(Engine::Arguments& arguments) {
  const std::string only = arguments.TakeText("--only").value_or("");
  const int parts = static_cast<int>(arguments.TakeNumber("--parts").value_or(1));
  const int part = static_cast<int>(arguments.TakeNumber("--part").value_or(1));
  if (parts < 1) throw std::invalid_argument("a suite has at least one part");
  ::Bench::TakesOneRound = arguments.TakeFlag("--once");
  const std::string suite = arguments.TakeWord("suite");
  arguments.ExpectEnd();

  // Or the driver does part of the work on a thread of its own, and waking that costs more than a frame.
  setenv("GALLIUM_THREAD", "0", 0);
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  // The software driver then fills no pixels, which leaves only what a frame costs the processor.
  setenv("GALLIUM_NOOP", "1", 0);
  if (!MayLeaveOutPixels()) {
    std::fputs("This machine's driver fills all pixels, which frames are not meant to pay for here.\n",
               stderr);
    setenv("GALLIUM_NOOP", "0", 1);
  }

  int number = 0;
  int measured = 0;
  int over = 0;
  for (const ::Bench::Figure& figure : ::Bench::Figures()) {
    if (figure.Suite != suite || !figure.Name.starts_with(only) || ++number % parts != part % parts) continue;
    const double value = figure.Measure();
    const bool holds = ::Bench::TakesOneRound || value <= figure.Limit;
    std::printf("%-24s %8.2f %8.2f %s\n", std::string(figure.Name).c_str(), value, figure.Limit,
                holds ? "ok" : "over");
    std::fflush(stdout);
    measured++;
    if (!holds) over++;
  }
  if (measured == 0) throw std::invalid_argument("there is no such figure in a suite " + suite);
  if (over > 0) throw std::runtime_error(std::to_string(over) + " of the figures are over their limit");
}

}  // namespace Tools::Lab
