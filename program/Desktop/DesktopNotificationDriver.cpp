/*
 * Keeps each notification twice: as a timer of the system, which can outlast the game, and in a
 * list that is looked through once a second while the game runs. When one is due, ShowDue either
 * stops its timer because the player is watching, or leaves it to the system, or runs the command
 * itself where the system keeps no timers. A press comes back through a small file in the data
 * folder, written by LeavePress and used up by TakePressed.
 */
#include "program/Desktop/DesktopNotificationDriver.h"

#include <gio/gio.h>

#include "engine/Core/Guid.h"
#include "engine/Core/Log.h"
#include "engine/Core/Owned.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Storage/Files.h"

namespace Desktop {
namespace {

constexpr const char* TimerPrefix = "tovra-notification-";
constexpr const char* PressFile = "PressedNotification.txt";
constexpr double SecondsBetweenLooks = 1;

std::int64_t Now() {
  return std::chrono::floor<std::chrono::seconds>(Engine::Platform::Current().UtcNow())
      .time_since_epoch()
      .count();
}

// The words point into the command's own strings, and the null at the end tells GLib where they
// stop. With these flags the first word is taken as a path and not searched for in PATH.
void RunBeside(const std::vector<std::string>& command) {
  std::vector<char*> words;
  for (const std::string& word : command) words.push_back(const_cast<char*>(word.c_str()));
  words.push_back(nullptr);
  GError* error = nullptr;
  if (g_spawn_async(nullptr, words.data(), nullptr, G_SPAWN_DEFAULT, nullptr, nullptr, nullptr, &error))
    return;
  const Engine::Owned<GError, g_error_free> reason(error);
  Engine::Log::Write(Engine::Log::Level::Warning,
                     std::string("cannot show a notification: ") + reason->message);
}

}  // namespace

DesktopNotificationDriver::DesktopNotificationDriver(std::vector<std::string> command,
                                                     std::filesystem::path dataFolder,
                                                     std::function<bool()> isWatched)
    : _timers(TimerPrefix),
      _command(std::move(command)),
      _dataFolder(std::move(dataFolder)),
      _isWatched(std::move(isWatched)) {
  // The routine holds this object, so it is tied to _lifetime, which as the last member is
  // destroyed before the list and the timers.
  Engine::Routines::Every(_lifetime, SecondsBetweenLooks, SecondsBetweenLooks, [this] { ShowDue(); });
}

void DesktopNotificationDriver::LeavePress(const std::filesystem::path& dataFolder, int id) {
  create_directories(dataFolder);
  Engine::Files::Write(dataFolder / PressFile, std::to_string(id));
}

void DesktopNotificationDriver::Schedule(int seconds, const std::string& message, int id) {
  Notification notification{
      .Due = Now() + seconds, .Timer = TimerPrefix + Engine::NewGuid(), .Command = _command};
  // Added to a copy, so that _command stays bare for the next notification.
  notification.Command.insert(notification.Command.end(),
                              {"--notification", std::to_string(id), "--message", message});
  // Must come before the move below, which empties the notification.
  _timers.Start(notification.Timer, notification.Due, notification.Command);
  _scheduled.push_back(std::move(notification));
}

// Timers of an earlier run are known by name only, those of this run from the list. Both lists are
// emptied as they are read, so a second call stops nothing again.
void DesktopNotificationDriver::CancelAll() {
  for (const std::string& timer : _timers.TakeFound()) _timers.Stop(timer);
  for (const Notification& notification : std::exchange(_scheduled, {})) _timers.Stop(notification.Timer);
}

std::optional<int> DesktopNotificationDriver::TakePressed() {
  const std::filesystem::path file = _dataFolder / PressFile;
  if (!exists(file)) return std::nullopt;
  const auto id = Engine::ParseNumber<int>(Engine::Files::Read(file));
  // Removed even if it held no number, so a press counts once and a spoilt file does not come
  // back.
  remove(file);
  return id;
}

void DesktopNotificationDriver::ShowDue() {
  // The system's timer must find that it is not wanted.
  constexpr std::int64_t Early = 2;
  const std::int64_t now = Now();
  const bool isWatched = _isWatched();
  std::erase_if(_scheduled, [&](const Notification& notification) {
    // With Due at 1060, a watched game drops the entry from 1058 on, which leaves time for a look
    // before the system's timer fires. An unwatched one waits until 1060.
    if (notification.Due - (isWatched ? Early : 0) > now) return false;
    if (isWatched) {
      _timers.Stop(notification.Timer);
    } else if (!_timers.AreKept()) {
      RunBeside(notification.Command);
    }
    return true;
  });
}

}  // namespace Desktop
