#pragma once

#include <string>

#include "engine/Platform/Device.h"
#include "engine/Platform/ScreenOrientation.h"
#include "game/Core/Singleton.h"

namespace Tovra {

// Knows whether the network is within reach, and announces each turn of the screen.
class DeviceStateManager final : public Singleton<DeviceStateManager> {
 public:
  static bool IsConnectedToInternet() { return InternetReachability() != Engine::Reachability::NotReachable; }
  static Engine::Reachability InternetReachability();
  // For reports.
  static std::string ReachabilityName();
  static Engine::ScreenOrientation screenOrientation();

  void Step() override;

 private:
  Engine::ScreenOrientation _orientationLastFrame = Engine::ScreenOrientation::Unknown;
};

}  // namespace Tovra
