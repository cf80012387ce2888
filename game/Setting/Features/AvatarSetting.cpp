/*
 * Resolves what a player has chosen as a picture, a single string, against the avatars and then
 * the managers in the game's settings.
 */
#include "game/Setting/Features/AvatarSetting.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"

namespace Tovra {

const Engine::Ptr<AvatarSetting>& AvatarSetting::Chosen(std::string_view choice) {
  const auto& avatar = GameSettingsManager::FindAvatarByKey(choice);
  // A match by key wins over one by address, so the address is looked up only where no avatar has
  // that key.
  return avatar ? avatar : GameSettingsManager::FindAvatarByAddressable(choice);
}

Engine::Ptr<ManagerSetting> AvatarSetting::ChosenManager(std::string_view choice) {
  const auto& managers = GameSettingsManager::Settings().Managers;
  const auto found = std::ranges::find_if(managers, [choice](const auto& manager) {
    // An event manager is passed over even if his model has that name; among the others the first
    // in the list wins.
    return !manager->IsEventManager() && manager->PrefabName == choice;
  });
  return found == managers.end() ? nullptr : *found;
}

void AvatarSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("ak", AddressableKey);
  f("n", Name.English);
}

}  // namespace Tovra
