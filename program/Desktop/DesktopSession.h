#pragma once

#include <filesystem>

#include "engine/Core/Mortal.h"
#include "engine/Platform/WindowPlatform.h"
#include "program/Desktop/DesktopNotificationDriver.h"

namespace Desktop {

// What ties the game that runs in a window to the player's desktop. It needs the running game, and ends
// before it.
class DesktopSession {
 public:
  DesktopSession(Engine::WindowPlatform& window, const std::filesystem::path& dataFolder);
  // Keeps the window's place for the next start.
  ~DesktopSession();

  // As it stood when the last session ended.
  static void RestoreWindow(Engine::WindowPlatform& window, const std::filesystem::path& dataFolder);
  // For a second start: the window of the game that runs in the folder comes forward.
  static void SummonWindow(const std::filesystem::path& dataFolder);

 private:
  void FollowSummons();

  Engine::WindowPlatform& _window;
  std::filesystem::path _dataFolder;
  DesktopNotificationDriver _notifications;
  Engine::Lifetime _lifetime;
};

}  // namespace Desktop
