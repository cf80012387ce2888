/*
 * Resolves names to sprites, templates and avatars. A sprite name goes through the configured
 * aliases, then the sprite library, then the loose sprites, and ends at the caller's default.
 * Templates are searched in fixed folders and remembered once found. The lookups are static and
 * work without the manager, which adds the aliases, the loose sprites and the memory of templates.
 */
#include "game/Skins/AssetManager.h"

#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Routines/Routines.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/SpriteNameAliasSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Skins/Outfit.h"
#include "game/Skins/RemotePictures.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AssetManager> RegisteredAssetManager;

// Searched in this order, so a name found in both folders gives the manager's outfit.
constexpr const char* PrefabFolders[] = {"Figures/Managers/", "Skins/"};

}  // namespace

void AssetManager::Fields(Engine::FieldList& f) { f("Sprites", Sprites); }

const Engine::Sprite* AssetManager::FindSprite(std::string_view name, const Engine::Sprite* defaultSprite,
                                               bool useAlias) {
  if (name.empty() || !Engine::SpriteLibrary::Exists()) return defaultSprite;
  const AssetManager* manager = Instance().Get();
  if (manager && useAlias) {
    // Aliases are followed one step: with A to B and B to C, A gives B. The original name is not
    // tried again when nothing carries the alias.
    if (const auto alias = manager->_aliases.find(name); alias != manager->_aliases.end())
      name = alias->second;
  }
  if (const Engine::Sprite* sprite = Engine::SpriteLibrary::Current().Find(name)) return sprite;
  const auto* loose = manager ? manager->Sprites.Find(name) : nullptr;
  return loose ? *loose : defaultSprite;
}

const Engine::Sprite* AssetManager::SmallCopyOf(const Engine::Sprite* sprite) {
  if (!sprite) return nullptr;
  // Kept, because the HUD asks every second.
  static std::string name;
  name.assign(sprite->Name).append("-Small");
  // A drawing that merely happens to bear the longer name does not count; both must come from one
  // source.
  const bool isItsOwn =
      Engine::SpriteLibrary::Exists() && Engine::SpriteLibrary::Current().AreOfOneSource(sprite->Name, name);
  // Aliases are off here, so that the copy just checked is the one looked up.
  return isItsOwn ? FindSprite(name, sprite, false) : sprite;
}

const Engine::Sprite* AssetManager::LateBindSprite(const Engine::Sprite* sprite) {
  // The sprite's own name is resolved afresh, aliases included, with the sprite as the default.
  return sprite ? FindSprite(sprite->Name, sprite) : nullptr;
}

Engine::Ref<Engine::SceneObject> AssetManager::FindPrefab(std::string_view name) {
  const auto prefab = SearchPrefab(name);
  if (!prefab) Quelmar::Dev::LogWarning("Failed to find prefab: " + std::string(name));
  return prefab;
}

const Engine::Sprite* AssetManager::FindOutfitHead(std::string_view name) {
  const auto outfit = FindPrefab<Outfit>(name);
  return outfit ? outfit->ManualAssignment.Head : nullptr;
}

void AssetManager::GetAvatar(std::string_view name,
                             const std::function<void(const Engine::Sprite*)>& callback) {
  // Holds its own copy of the callback, because a picture that has to be fetched may arrive after
  // this call has returned.
  const auto deliver = [callback](const Engine::Sprite* sprite) {
    if (sprite && callback) callback(sprite);
  };
  // HasPrefab comes first because it does not warn about names without an outfit. An outfit whose
  // head is missing ends here: no picture is requested and the callback is not called.
  HasPrefab<Outfit>(name) ? deliver(FindOutfitHead(name)) : RemotePictures::Request(name, deliver);
}

void AssetManager::Started() {
  BaseGameManager::Started();
  Engine::Routines::Start(*this, TakeAliasesOnceConfigured());
}

void AssetManager::OnConfigReloaded() {
  const auto& aliases = GameSettingsManager::Settings().SpriteNameAliases;
  // A configuration without aliases leaves the earlier ones in force. Otherwise the new list
  // replaces them, so aliases that it no longer has disappear.
  if (aliases.empty()) return;
  _aliases.clear();
  for (const auto& alias : aliases) _aliases.emplace(alias->OriginalName, alias->Alias);
}

Engine::Ref<Engine::SceneObject> AssetManager::SearchPrefab(std::string_view name) {
  AssetManager* manager = Instance().Get();
  if (manager) {
    if (const auto known = manager->_prefabs.find(name); known != manager->_prefabs.end())
      return known->second;
  }
  // Names come from downloaded documents and from other players, and must not lead out of the folders.
  if (name.find_first_of("/\\") != std::string_view::npos || !Engine::Layouts::Exists()) return nullptr;
  for (const char* folder : PrefabFolders) {
    const auto prefab = Engine::Layouts::Current().Find(folder + std::string(name));
    if (!prefab) continue;
    // Only a find is remembered. A missing name is searched again next time, so a template that
    // turns up later is still found.
    if (manager) manager->_prefabs.emplace(name, prefab);
    return prefab;
  }
  return nullptr;
}

Engine::Routine<> AssetManager::TakeAliasesOnceConfigured() {
  // Without a load manager there is nothing to wait for, and the aliases are taken from the
  // settings at hand.
  while (GameConfigLoadManager::Instance() && !GameConfigLoadManager::HasDownloadedConfig())
    co_await Engine::NextFrame();
  OnConfigReloaded();
}

}  // namespace Tovra
