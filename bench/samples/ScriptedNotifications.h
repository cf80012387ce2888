/*
 * Keeps notifications in a map instead of showing them, so that what is scheduled can be read at
 * any moment.
 */
#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>

#include "game/Managers/Notifications/INotificationDriver.h"

namespace Bench {

// Notes what is scheduled, and has the player press what it is told to.
struct ScriptedNotifications final : Tovra::INotificationDriver {
  struct Notification {
    int Seconds = 0;
    std::string Message;
  };

  void Schedule(int seconds, const std::string& message, int id) override {
    // A second notification with the same id replaces the first.
    Scheduled[id] = {seconds, message};
  }
  void CancelAll() override { Scheduled.clear(); }
  void Register() override { TimesAsked++; }
  bool IsRegistered() const override { return TimesAsked > 0; }
  bool OutlastsGame() const override { return LastsLong; }
  // A press is handed out once, and the next call finds none.
  std::optional<int> TakePressed() override { return std::exchange(Pressed, std::nullopt); }

  std::map<int, Notification> Scheduled;
  std::optional<int> Pressed;
  int TimesAsked = 0;
  bool LastsLong = true;
};

}  // namespace Bench
