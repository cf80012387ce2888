#include "program/Desktop/DesktopNotificationDriver.h"

#include <gio/gio.h>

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
  for (const std::string& name : _timers.Found()) {
    const std::string_view numbers = std::string_view(name).substr(std::string_view(TimerPrefix).size());
    const std::size_t dash = numbers.find('-');
    const auto id = Engine::ParseNumber<int>(numbers.substr(0, dash));
    const auto due = Engine::ParseNumber<std::int64_t>(numbers.substr(std::min(dash + 1, numbers.size())));
    if (id && due) _scheduled[*id].Due = *due;
  }
  Engine::Routines::Every(_lifetime, SecondsBetweenLooks, SecondsBetweenLooks, [this] { ShowDue(); });
}

void DesktopNotificationDriver::LeavePress(const std::filesystem::path& dataFolder, int id) {
  create_directories(dataFolder);
  Engine::Files::Write(dataFolder / PressFile, std::to_string(id));
}

void DesktopNotificationDriver::Schedule(int seconds, const std::string& message, int id) {
  std::vector<std::string> command = _command;
  command.insert(command.end(), {"--notification", std::to_string(id), "--message", message});
  std::int64_t due = Now() + seconds;
  if (const auto before = _scheduled.find(id); before != _scheduled.end()) {
    const std::int64_t difference = due - before->second.Due;
    if (std::abs(difference) <= 1 && before->second.Command == command) return;
    // The system needs a while to forget a name.
    if (difference == 0) due++;
    _timers.Stop(TimerName(id, before->second.Due));
  }
  _timers.Start(TimerName(id, due), due, command);
  _scheduled[id] = {due, std::move(command)};
}

void DesktopNotificationDriver::CancelAll() {
  for (const auto& [id, notification] : _scheduled) _timers.Stop(TimerName(id, notification.Due));
  _scheduled.clear();
}

std::optional<int> DesktopNotificationDriver::TakePressed() {
  const std::filesystem::path file = _dataFolder / PressFile;
  if (!exists(file)) return std::nullopt;
  const auto id = Engine::ParseNumber<int>(Engine::Files::Read(file));
  remove(file);
  return id;
}

std::string DesktopNotificationDriver::TimerName(int id, std::int64_t due) {
  return TimerPrefix + std::to_string(id) + "-" + std::to_string(due);
}

void DesktopNotificationDriver::ShowDue() {
  // The system's timer must find that it is not wanted.
  constexpr std::int64_t Early = 2;
  const std::int64_t now = Now();
  const bool isWatched = _isWatched();
  std::erase_if(_scheduled, [&](const auto& entry) {
    const auto& [id, notification] = entry;
    if (notification.Due - (isWatched ? Early : 0) > now) return false;
    if (isWatched) {
      _timers.Stop(TimerName(id, notification.Due));
    } else if (!_timers.AreKept()) {
      RunBeside(notification.Command);
    }
    return true;
  });
}

}  // namespace Desktop
