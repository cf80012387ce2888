#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

class ApiResponse;

struct TimeSyncResult {
  // A time was obtained and applied, whether or not it moved the clock.
  bool Success = false;
  // Seconds by which the clock moved forward.
  double Delta = 0;
  // Missing when no request was sent.
  std::shared_ptr<const ApiResponse> apiResponse;
  bool FromNTP = false;
};

// The trusted clock, in seconds since 1970. It is kept in the saved game, and never moves back.
class TimeManager final : public BaseGameManager<TimeManager> {
 public:
  using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;
  using SyncCallback = std::function<void(const TimeSyncResult&)>;

  // What it shows while no game is loaded. No server's time below it is believed.
  static constexpr std::int64_t MinTimeValue = 1'492'646'400;
  static constexpr DateTime EpochStart{};
  static constexpr float MIN_PAUSE_MINS_RESYNC = 5;

  static double TimeFractional();
  static std::int64_t Time();
  static std::int64_t TimeSince(std::int64_t stamp);
  static std::chrono::seconds SpanSince(std::int64_t stamp) { return std::chrono::seconds(TimeSince(stamp)); }
  static DateTime NowDateTime() { return EpochToDateTime(TimeFractional()); }
  static double TimeFractionalIgnoreCheat() { return TimeFractional(); }
  static DateTime NowDateTimeIgnoreCheat() { return NowDateTime(); }
  // The device's own time, but never less than the trusted one.
  static std::int64_t DeviceTimestamp();
  // From the request up to the result, through the fall-back to network time.
  static bool IsSyncing() { return Instance() && Instance()->_syncMark.use_count() > 1; }

  static DateTime EpochToDateTime(double seconds);
  static double DateTimeToEpoch(DateTime time) {
    return std::chrono::duration<double>(time - EpochStart).count();
  }
  // "45", "45s", "5m", "2h" or "1d"; 0 for what is no duration.
  static float SecondsFromShortTimeString(std::string_view text);

  // Asks the game server, and failing that the network-time hosts. Without a connection it calls back at
  // once; if this manager ends first, never.
  void SyncServerTime(SyncCallback callback, int timeout);
  void SetTimeFromDevice() { Apply(static_cast<double>(DeviceTimestamp())); }

  void Started() override;
  void Step() override;
  void OnGamePaused() override;
  void OnGameResumed() override;

  // By the first time that this process applied, also when that did not move the clock.
  static inline bool ServerTimeSetThisSession = false;

 private:
  void SyncAfterAbsence();
  Engine::Routine<> Sync(SyncCallback callback, int timeout);
  // The seconds that it moved forward.
  double Apply(double time);

  std::optional<DateTime> _pauseTime;
  float _maxDeltaFromUpdate = 5;
  // Each running sync holds it, and so lets go however it ends.
  std::shared_ptr<bool> _syncMark = std::make_shared<bool>();
  int _absences = 0;
};

}  // namespace Tovra
