/*
 * Reads the options of the wandering verb, lets one Wanderer play for each seed in turn, and adds
 * up which screens they saw. The first seed that throws ends the whole run, after the command that
 * repeats that seed alone has been printed. With --reports, the names in their reports are
 * collected across the seeds and compared at the end.
 */
#include <algorithm>
#include <cstdio>
#include <iterator>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "tools/lab/Report/KnownNames.h"
#include "tools/lab/Verbs.h"
#include "tools/lab/Wander/Wanderer.h"

namespace Tools::Lab {

void Wander(Engine::Arguments& arguments) {
  const int runs = static_cast<int>(arguments.TakeNumber("--runs").value_or(10));
  const int first = static_cast<int>(arguments.TakeNumber("--seed").value_or(1));
  const double minutes = arguments.TakeNumber("--minutes").value_or(10);
  const std::string start = arguments.TakeText("--start").value_or("new");
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  const bool checksReports = arguments.TakeFlag("--reports");
  arguments.ExpectEnd();
  constexpr const char* Starts[] = {"new", "late", "event", "bash"};
  // The position in Starts becomes the Wanderer::Start, so both must keep the same order: "event"
  // is at 2, as is Start::Event.
  const auto found = std::ranges::find(Starts, start);
  if (found == std::end(Starts)) throw std::invalid_argument("a start is new, late, event or bash");

  std::map<std::string, int> screens;
  std::set<std::string> reported;
  // With --seed 5 and --runs 3, the seeds are 5, 6 and 7.
  for (int seed = first; seed < first + runs; seed++) {
    try {
      Wanderer wanderer(seed, static_cast<Wanderer::Start>(found - Starts), pictures);
      wanderer.Wander(minutes);
      for (const auto& [name, count] : wanderer.ScreensSeen()) screens[name] += count;
      if (checksReports) KnownNames::Collect(wanderer.Reports(), reported);
    } catch (const std::exception& failure) {
      std::printf("To repeat: lab wander --runs 1 --start %s --minutes %g --seed %d\n", start.c_str(),
                  minutes, seed);
      throw std::runtime_error("seed " + std::to_string(seed) + ": " + failure.what());
    }
  }
  std::printf("%d players have wandered. They have seen", runs);
  for (const auto& [name, count] : screens)
    std::printf(" %s %d,", name.empty() ? "the floor" : name.c_str(), count);
  std::puts("");
  if (checksReports) KnownNames::PrintMissing(reported);
}

}  // namespace Tools::Lab
