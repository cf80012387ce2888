/*
 * Turns the names stored in settings for strains, managers, avatars and boost toasts into sprites.
 * Most getters are a single lookup by name. Avatar pictures may have to be fetched first, so
 * PictureOf puts the default avatar in their place for as long as GetAddressableSprite returns
 * null.
 */
#include "engine/Records/EnumNames.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/RemotePictures.h"
#include "game/State/Cards/BoostToast.h"

namespace Tovra {

const Engine::Sprite* StrainSetting::PlantTypeSprite() const {
  return AssetManager::FindSprite("PlantType-" + std::string(Engine::EnumName(PlantType)));
}

const Engine::Sprite* StrainSetting::BudSprite() const { return AssetManager::FindSprite(BudImageName); }

const Engine::Sprite* StrainSetting::PotSprite() const { return AssetManager::FindSprite(PotImageName); }

const Engine::Sprite* StrainSetting::PlantImageSprite() const {
  return AssetManager::FindSprite(PlantImageName);
}

const Engine::Sprite* ManagerSetting::HeadSprite() const { return AssetManager::FindOutfitHead(PrefabName); }

const Engine::Sprite* BoostToast::IconSprite() const {
  if (Icon == Icons::Named) return AssetManager::FindSprite(SpriteName);
  // Manager must be set whenever Icon is ManagerHead, as it is used here without a check.
  if (Icon == Icons::ManagerHead) return Manager->HeadSprite();
  const auto country = GameSettingsManager::FindCountry(Sources::Player().CurrentCountryId());
  return country ? country->CashIconSprite() : nullptr;
}

const Engine::Sprite* AvatarSetting::PictureOf(std::string_view choice) {
  const auto& avatar = Chosen(choice);
  // A manager is looked for only when the choice names no avatar. If neither is found, picture
  // stays null and the default avatar is shown.
  const auto manager = avatar ? nullptr : ChosenManager(choice);
  if (manager) return manager->HeadSprite();
  const Engine::Sprite* picture = avatar ? avatar->GetAddressableSprite() : nullptr;
  return picture ? picture : AssetManager::FindSprite(GameSettingsManager::Defaults().DefaultAvatar);
}

const Engine::Sprite* AvatarSetting::GetAddressableSprite() const {
  const Engine::Sprite* sprite = AssetManager::FindSprite(AddressableKey);
  // A key already asked for is not requested again; the caller gets null until the sprite can be
  // found.
  if (sprite || RemotePictures::IsRequested(AddressableKey)) return sprite;
  // The lambda holds its own copy of the key, so it does not depend on this setting when it runs.
  RemotePictures::Request(AddressableKey, [key = AddressableKey](const Engine::Sprite* loaded) {
    if (!loaded) Quelmar::Dev::LogError("Failed to load addressable sprite with key: " + key);
  });
  // Looks once more in case the request was met at once.
  return AssetManager::FindSprite(AddressableKey);
}

}  // namespace Tovra
