/*
 * Keeps in the preferences the status of the tracking permission and a mark that the question has
 * been shown. Prompting reports an event and sets that mark, but leaves the status alone.
 */
#include "game/Managers/Friends/iOSTrackingTransparencyManager.h"

#include "engine/Storage/Preferences.h"
#include "game/Core/Analytics.h"

namespace Tovra {

int iOSTrackingTransparencyManager::PermissionStatus() {
  return Engine::Preferences::Current().GetInt(AUTH_STATUS_PREF_KEY);
}

bool iOSTrackingTransparencyManager::HasAuthStatusFromNativePrompt() {
  return Engine::Preferences::Current().HasKey(AUTH_STATUS_PREF_KEY);
}

bool iOSTrackingTransparencyManager::HasSeenNativePromptForPermission() {
  // Either trace is enough: a status of 0 with the mark set still counts as seen.
  return PermissionStatus() >= 1 || Engine::Preferences::Current().GetInt(NATIVE_AUTH_PROMPTED_PREF_KEY) > 0;
}

void iOSTrackingTransparencyManager::SetHasSeenNativePromptForPermission(bool hasSeen) {
  Engine::Preferences::Current().SetInt(NATIVE_AUTH_PROMPTED_PREF_KEY, hasSeen ? 1 : 0);
}

void iOSTrackingTransparencyManager::PromptForTrackingPermission() {
  Analytics::Send("idfa_prompt_show");
  SetHasSeenNativePromptForPermission(true);
}

}  // namespace Tovra
