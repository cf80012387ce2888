/*
 * Keeps what the driver has scheduled in step with the saved game. The whole set is cancelled and
 * built again from ComingNotifications at boot, at a pause and when the game quits. Where no
 * driver exists, the queries answer false or empty and the rest does nothing. A routine started at
 * boot looks for presses and reports them to analytics.
 */
#include "game/Managers/Notifications/NotificationManager.h"

#include <algorithm>
#include <chrono>

#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Analytics.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Notifications/ComingNotifications.h"
#include "game/Managers/Notifications/INotificationDriver.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<NotificationManager> RegisteredNotificationManager;

constexpr double SecondsBetweenPressLooks = 1;

}  // namespace

bool NotificationManager::IsOffered() { return INotificationDriver::Exists(); }

bool NotificationManager::OutlastGame() {
  return IsOffered() && INotificationDriver::Current().OutlastsGame();
}

void NotificationManager::RegisterForNotifications() {
  if (IsOffered()) INotificationDriver::Current().Register();
}

bool NotificationManager::IsRegistered() {
  return IsOffered() && INotificationDriver::Current().IsRegistered();
}

std::string NotificationManager::GetDeviceToken() {
  return IsOffered() ? INotificationDriver::Current().GetToken() : std::string();
}

// At 20:00 local time with hour 9, a reminder 3 hours away falls on today, whose 9:00 is over, so
// a day is added. One 5 hours away falls on tomorrow already. Both give 13 hours, 46800 seconds.
int NotificationManager::PadForTimeZone(int secondsTillNotif, int localHourToNotify) {
  using namespace std::chrono;
  const Engine::Platform& platform = Engine::Platform::Current();
  const auto now = floor<seconds>(platform.UtcNow() + platform.LocalOffset());
  const auto dayOfReminder = floor<days>(now + seconds(std::max(secondsTillNotif, 0)));
  auto moment = dayOfReminder + hours(localHourToNotify);
  // An hour that strikes right now counts as over, so for hours from 0 to 23 the result is at
  // least 1.
  if (moment <= now) moment += days(1);
  return static_cast<int>(duration_cast<seconds>(moment - now).count());
}

void NotificationManager::ScheduleNotifications() {
  if (!IsOffered() || !gameState()) return;
  INotificationDriver& driver = INotificationDriver::Current();
  // What has come true or false meanwhile must not be told any more.
  driver.CancelAll();
  // This is asked only after the cancelling, so a player who has silenced them also loses those
  // scheduled before.
  if (gameState()->Account->Options->SilenceNotifications) return;
  for (const auto& [id, coming] : ComingNotifications(defaultSettings().PNMinTime))
    driver.Schedule(coming.Seconds, coming.Message, id);
}

void NotificationManager::OnBootupCompleted() {
  if (!IsOffered()) return;
  if (!IsRegistered()) RegisterForNotifications();
  ScheduleNotifications();
  StartRoutine(WatchForPresses());
}

void NotificationManager::OnGamePaused() {
  // A pause with a known reason leaves the schedule as it is.
  if (GameStateManager::LostFocusReason == GameStateManager::AppBackgroundReason::Unknown)
    ScheduleNotifications();
}

void NotificationManager::OnGameQuit() { ScheduleNotifications(); }

// A press also reaches a game that is open already, and then nothing resumes.
Engine::Routine<> NotificationManager::WatchForPresses() {
  while (INotificationDriver::Exists()) {
    // An id is handed out once, so a press is reported once.
    if (const std::optional<int> id = INotificationDriver::Current().TakePressed())
      Analytics::Send("push_notification_triggered", {{"push_id", *id}});
    co_await Engine::RealSeconds(SecondsBetweenPressLooks);
  }
}

}  // namespace Tovra
