/*
 * Passes on what the platform reports about network and screen, and compares the orientation with
 * the previous step's to turn a change into one event.
 */
#include "game/Managers/Device/DeviceStateManager.h"

#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/AppEvents.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DeviceStateManager> RegisteredDeviceStateManager;

}  // namespace

Engine::Reachability DeviceStateManager::InternetReachability() {
  return Engine::Platform::Current().device().reachability();
}

std::string DeviceStateManager::ReachabilityName() {
  // Read once, so that both tests judge the same answer. Whatever is neither unreachable nor
  // carrier data is named LocalNetwork.
  const Engine::Reachability reachability = InternetReachability();
  if (reachability == Engine::Reachability::NotReachable) return "NotReachable";
  return reachability == Engine::Reachability::CarrierData ? "CarrierData" : "LocalNetwork";
}

Engine::ScreenOrientation DeviceStateManager::screenOrientation() {
  return Engine::Platform::Current().Orientation();
}

void DeviceStateManager::Step() {
  // The remembered value starts as Unknown, so the first known orientation is announced too, not
  // just later turns.
  const Engine::ScreenOrientation orientation = screenOrientation();
  // Noted first, or a failing listener would have the same turn announced in every frame.
  if (std::exchange(_orientationLastFrame, orientation) != orientation) {
    GameEvents::Trigger_ScreenOrientationChanged(orientation);
  }
}

}  // namespace Tovra
