#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Core/StringMap.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Routines/Routine.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Turns names into sprites and templates. It remembers no sprite that it finds, so none outlives its atlas
// here. While the manager is absent there are no aliases and no loose sprites.
class AssetManager final : public BaseGameManager<AssetManager> {
 public:
  // A name that nothing carries gives the default, and is not logged.
  static const Engine::Sprite* FindSprite(std::string_view name,
                                          const Engine::Sprite* defaultSprite = nullptr,
                                          bool useAlias = true);
  // The copy that lies with the controls, so that a small picture among them needs no page of its own;
  // without one the sprite itself.
  static const Engine::Sprite* SmallCopyOf(const Engine::Sprite* sprite);
  // What stands in for the sprite by now, or else the sprite itself.
  static const Engine::Sprite* LateBindSprite(const Engine::Sprite* sprite);

  // By its file's name, among the managers' outfits and the skins. Both warn of a missing one.
  static Engine::Ref<Engine::SceneObject> FindPrefab(std::string_view name);
  template <class T>
  static Engine::Ref<T> FindPrefab(std::string_view name) {
    const auto prefab = FindPrefab(name);
    return prefab ? Engine::FindOn<T>(*prefab) : nullptr;
  }
  // Logs nothing.
  template <class T>
  static bool HasPrefab(std::string_view name) {
    const auto prefab = SearchPrefab(name);
    return prefab && Engine::FindOn<T>(*prefab);
  }
  static const Engine::Sprite* FindOutfitHead(std::string_view name);

  // The head of the outfit of that name, or else the picture, which may have to be fetched first. Without
  // either the callback is not called.
  static void GetAvatar(std::string_view name, const std::function<void(const Engine::Sprite*)>& callback);

  void Started() override;
  void OnConfigReloaded() override;
  void Fields(Engine::FieldList& f);

  // Further names for drawings. A drawing that carries such a name itself comes first.
  Engine::OrderedMap<std::string, const Engine::Sprite*> Sprites;

 private:
  static Engine::Ref<Engine::SceneObject> SearchPrefab(std::string_view name);
  Engine::Routine<> TakeAliasesOnceConfigured();

  Engine::StringMap<std::string> _aliases;
  Engine::StringMap<Engine::Ref<Engine::SceneObject>> _prefabs;
};

}  // namespace Tovra
