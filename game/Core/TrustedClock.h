#pragma once

#include <chrono>
#include <cstdint>

namespace Tovra {

// The trusted clock, in seconds since 1970. Its time is kept in the saved game that is being played, and
// never moves back.
class TrustedClock {
 public:
  static constexpr std::int64_t SecondsOfDay = 86'400;

  using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

  // What it shows while no game is loaded. No server's time below it is believed.
  static constexpr std::int64_t MinTimeValue = 1'492'646'400;
  static constexpr DateTime EpochStart{};

  static double TimeFractional();
  static std::int64_t Time();
  static std::int64_t TimeSince(std::int64_t stamp);
  static std::chrono::seconds SpanSince(std::int64_t stamp) { return std::chrono::seconds(TimeSince(stamp)); }
  static DateTime NowDateTime() { return EpochToDateTime(TimeFractional()); }
  static double TimeFractionalIgnoreCheat() { return TimeFractional(); }
  static DateTime NowDateTimeIgnoreCheat() { return NowDateTime(); }

  // A moment noted while the calendar was ahead becomes the latest that it can be.
  static void BringBack(std::int64_t& moment, std::int64_t longestWait = 0);

  static DateTime EpochToDateTime(double seconds);
  static double DateTimeToEpoch(DateTime time) {
    return std::chrono::duration<double>(time - EpochStart).count();
  }

  // Shows the time of that field until the next call; null without a game. For whoever loads one.
  static void Show(const double* seconds) { _seconds = seconds; }

 private:
  static inline const double* _seconds = nullptr;
};

}  // namespace Tovra
