#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Core/TrustedClock.h"
#include "game/Online/Backoff.h"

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

// Moves the trusted clock on, and sets it by the servers' time.
class TimeManager final : public BaseGameManager<TimeManager>, public TrustedClock {
 public:
  using SyncCallback = std::function<void(const TimeSyncResult&)>;

  // Whoever was away for so long has to be online to go on.
  static constexpr float MIN_PAUSE_MINS_RESYNC = 5;

  // The device's own time, but never less than the trusted one.
  static std::int64_t DeviceTimestamp();
  // From the request up to the result, through the fall-back to network time.
  static bool IsSyncing() { return Instance() && Instance()->_syncMark.use_count() > 1; }

  // "45", "45s", "5m", "2h" or "1d"; 0 for what is no duration.
  static float SecondsFromShortTimeString(std::string_view text);

  // For a game whose clock went ahead. What it has noted meanwhile follows by itself (PastMoment).
  static void SetBack(GameState& game, double time);

  // Asks the game server, and failing that the network-time hosts. Without a connection it calls back at
  // once; if this manager ends first, never.
  void SyncServerTime(SyncCallback callback, int timeout);
  void SetTimeFromDevice();
  // A server on which people meet is somebody's machine, and may be off: the device's time stands in until it
  // is back. False where the player has joined none.
  bool GoOnWithoutServer();

  void Started() override;
  void Step() override;
  void OnGamePaused() override;
  void OnGameResumed() override;

  // By the first time that this process applied, also when that did not move the clock.
  static inline bool ServerTimeSetThisSession = false;

 private:
  void SyncAfterAbsence(double seconds);
  Engine::Routine<> Sync(SyncCallback callback, int timeout);
  // The seconds that it moved forward. A time that stands in for the server's may be taken back by that one.
  double Apply(double time, bool standsIn = false);

  std::optional<DateTime> _pauseTime;
  float _maxDeltaFromUpdate = 5;
  // Each running sync holds it, and so lets go however it ends.
  std::shared_ptr<bool> _syncMark = std::make_shared<bool>();
  int _absences = 0;
  // With a server that has gone.
  Backoff _patience;
};

}  // namespace Tovra
