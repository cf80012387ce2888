#include "game/Setting/Features/AvatarSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/AssetManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra {

const Engine::Sprite* AvatarSetting::PictureOf(std::string_view key) {
  const auto& setting = GameSettingsManager::FindAvatarByKey(key);
  return setting ? setting->GetAddressableSprite()
                 : AssetManager::FindSprite(GameSettingsManager::Defaults().DefaultAvatar);
}

void AvatarSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("ak", AddressableKey);
  f("n", Name);
}

const Engine::Sprite* AvatarSetting::GetAddressableSprite() const {
  const Engine::Sprite* sprite = AssetManager::FindSprite(AddressableKey);
  if (!sprite) Quelmar::Dev::LogError("Failed to load addressable sprite with key: " + AddressableKey);
  return sprite;
}

}  // namespace Tovra
