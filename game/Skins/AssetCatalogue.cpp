/*
 * Picks the catalogue that answers for the game's art, and implements the built-in one. Its making
 * of an object is split in two: the caller gets a handle at once, and a delayed step fills the
 * handle with the object.
 */
#include "game/Skins/AssetCatalogue.h"

#include "engine/Layouts/Layouts.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/SceneObject.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/Skins/PackageCatalogue.h"

namespace Tovra {

AssetCatalogue& AssetCatalogue::Current() {
  static AssetCatalogue builtIn;
  // Asked on each call, so setting or clearing the replacement takes effect at once, even over a
  // PackageCatalogue.
  if (Replacement) return *Replacement;
  return PackageCatalogue::Instance() ? *PackageCatalogue::Instance() : builtIn;
}

Engine::Routine<std::optional<AssetCatalogue::Entry>> AssetCatalogue::Find(std::string key,
                                                                           std::string label) {
  Entry entry{std::move(key), std::move(label)};
  co_return entry;
}

Engine::Ptr<AssetCatalogue::Instantiation> AssetCatalogue::Instantiate(const Entry& entry,
                                                                       Engine::SceneObject& parent) {
  auto instantiation = Engine::MakePtr<Instantiation>();
  // The entry is copied and the handle shared, because both are used after this call has returned.
  Engine::Routines::After(parent, 0, [entry, instantiation, &parent] {
    *instantiation = {.IsDone = true, .PercentComplete = 1, .Result = MakeBuiltIn(entry, parent)};
  });
  return instantiation;
}

Engine::SceneObject& AssetCatalogue::MakeBuiltIn(const Entry& entry, Engine::SceneObject& parent) {
  Engine::SceneObject& made = entry.Label == LocationSkinLabel
                                  ? Engine::Layouts::Instantiate("Rooms/Skin", parent)
                                  : parent.AddChild("");
  made.SetName(entry.Key);
  if (entry.Label == CountrySkinManager::COUNTRY_SKIN_LABEL) {
    // The id is the key without its prefix: "country_xy" gives "xy". The key must be at least as
    // long as the prefix, or substr throws.
    made.Add<CountrySkin>().CountryId = entry.Key.substr(CountrySkinManager::KeyPrefix.size());
  }
  return made;
}

void AssetCatalogue::Release(Instantiation& instantiation) {
  // Before the delayed step has run there is no result, so a release that early would destroy
  // nothing and the object would still be made.
  if (instantiation.Result) instantiation.Result->Destroy();
}

Engine::Routine<const Engine::Sprite*> AssetCatalogue::LoadSprite(std::string) { co_return nullptr; }

Engine::Routine<bool> AssetCatalogue::DownloadDependencies(std::string) {
  co_await Engine::NextFrame();
  co_return true;
}

}  // namespace Tovra
