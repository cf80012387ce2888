#include "game/Setting/Features/AvatarSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/AssetManager.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {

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
