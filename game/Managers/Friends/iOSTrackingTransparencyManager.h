#pragma once

#include <string_view>

namespace Tovra {

// What the player has answered to the system's question about tracking, on systems that ask it. This one does
// not.
struct iOSTrackingTransparencyManager {
  static constexpr std::string_view AUTH_STATUS_PREF_KEY = "iOSATTPermissionAuthStatus";
  static constexpr std::string_view NATIVE_AUTH_PROMPTED_PREF_KEY = "iOSATTPermissionNativePrompt";

  static constexpr bool DeviceRequiresPermission = false;
  static constexpr bool HasPermission = true;

  static int PermissionStatus();
  static bool HasAuthStatusFromNativePrompt();
  static bool HasSeenNativePromptForPermission();
  static void SetHasSeenNativePromptForPermission(bool hasSeen);

  static void PromptForTrackingPermission();
};

}  // namespace Tovra
