#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/Core/Mortal.h"
#include "game/Managers/Notifications/INotificationDriver.h"
#include "program/Desktop/UserTimers.h"

namespace Desktop {

// Has this program started again when a notification is due: by the system, or else by the game for as long
// as it runs.
class DesktopNotificationDriver final : public Tovra::INotificationDriver {
 public:
  // The command gets the options --notification and --message. Nobody is called who looks at the game
  // already.
  DesktopNotificationDriver(std::vector<std::string> command, std::filesystem::path dataFolder,
                            std::function<bool()> isWatched);

  // For the process that has shown it; the game that runs in the folder now or next takes it up.
  static void LeavePress(const std::filesystem::path& dataFolder, int id);

  void Schedule(int seconds, const std::string& message, int id) override;
  void CancelAll() override;
  // A desktop asks nobody.
  void Register() override {}
  bool IsRegistered() const override { return true; }
  bool OutlastsGame() const override { return _timers.AreKept(); }
  std::optional<int> TakePressed() override;

 private:
  struct Notification {
    std::int64_t Due = 0;
    std::string Timer;
    std::vector<std::string> Command;
  };

  void ShowDue();

  UserTimers _timers;
  std::vector<Notification> _scheduled;
  std::vector<std::string> _command;
  std::filesystem::path _dataFolder;
  std::function<bool()> _isWatched;
  Engine::Lifetime _lifetime;
};

}  // namespace Desktop
