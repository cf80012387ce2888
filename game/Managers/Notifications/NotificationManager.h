#pragma once

#include <string>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Has the player called back when something is ready, from the moment he leaves.
class NotificationManager final : public BaseGameManager<NotificationManager> {
 public:
  // Where the machine can show notifications at all.
  static bool IsOffered();
  // They also come once the game is closed.
  static bool OutlastGame();
  static void RegisterForNotifications();
  static bool IsRegistered();
  static std::string GetDeviceToken();
  // The seconds until that hour by the player's own clock, on the day of a reminder that is so far away; a
  // day later if the hour is over by now.
  static int PadForTimeZone(int secondsTillNotif, int localHourToNotify);
  // In place of all that were; none for a player who wants none.
  static void ScheduleNotifications();

  void OnBootupCompleted() override;
  void OnGamePaused() override;
  void OnGameQuit() override;

 private:
  static Engine::Routine<> WatchForPresses();
};

}  // namespace Tovra
