#pragma once

#include <string>
#include <string_view>

namespace Tovra {

// The named countdowns of the saved game, in seconds. They run on below 0 until their owner removes them.
struct Countdowns {
  static double GetTimeLeft(std::string_view key, double fallback = 0);
  static bool HasTimer(std::string_view key);
  static bool HasFinished(std::string_view key, bool fallback);
  static std::string GetTimeLeftFormatted(std::string_view key, int maxParts);
  // -1 while none runs.
  static double TimeUntilNextTimerFinishes();
  // A shorter wait is over before a video would be, so nothing is offered for it.
  static constexpr double LeastSecondsToSkip = 30;
  // Never less than 1.
  static int GemCostToSkip(double seconds);

  // Lost while no game is loaded.
  static void SetTimeLeft(std::string_view key, double seconds);
  static void RemoveTimer(std::string_view key);
};

}  // namespace Tovra
