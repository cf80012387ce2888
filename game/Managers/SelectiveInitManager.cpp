/*
 * Decides whether a configured rule applies to this player or device. One match is enough: the
 * player, the model, or little system or graphics memory. IsExplicitlyAdsDisabledForDevice applies
 * this to the rule for ads, on Android.
 */
#include "game/Managers/SelectiveInitManager.h"

#include <algorithm>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Setting/Features/SelectiveInitSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlayerStanding.h"
#include "game/Util/CryptoHelper.h"
#include "game/Util/HideIfNotPlatform.h"

namespace Tovra {
namespace {

bool Lists(const std::vector<std::string>& names, std::string_view name) {
  return std::ranges::find(names, name) != names.end();
}

// A device that does not tell its size has 0.
bool IsAtMost(int megabytes, int threshold) { return megabytes > 0 && megabytes <= threshold; }

}  // namespace

bool SelectiveInitManager::CheckRules(const Engine::Ptr<SelectiveInitSettings>& rule) {
  if (!rule || !rule->Enabled) return false;
  const std::string_view playerId = PlayerStanding::Current().PlayerId();
  // The configuration lists SHA-1 hashes of player ids, not the ids. Without an id the device
  // alone decides.
  if (!playerId.empty() && Lists(rule->Players, CryptoHelper::Sha1(playerId))) return true;
  const Engine::DeviceFacts& device = Engine::Platform::Current().device().Facts();
  // Thresholds are inclusive: 2048 matches a device with 2048 but not one with 2049. A threshold
  // of 0 matches nothing.
  return Lists(rule->Models, device.Model) || IsAtMost(device.SystemMegabytes, rule->SystemMemory) ||
         IsAtMost(device.GraphicsMegabytes, rule->GfxMemory);
}

bool SelectiveInitManager::IsExplicitlyAdsDisabledForDevice() {
  // The instance is checked before the settings are read; until it exists the answer is false.
  return RunningPlatform == AppPlatform::Android && GameSettingsManager::Instance() &&
         CheckRules(GameSettingsManager::Settings().ExplicitlyDisabledAdsDevices);
}

}  // namespace Tovra
