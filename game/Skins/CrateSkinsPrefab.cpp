/*
 * Lists the fields of a crate skin by name and finds a skin by its crate type. A lookup by type
 * starts at the prefab that AssetManager has under the name CrateSkins and then walks its list of
 * skins.
 */
#include "game/Skins/CrateSkinsPrefab.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CrateSkinsPrefab> RegisteredCrateSkinsPrefab;

}  // namespace

void CrateSkin::Fields(Engine::FieldList& f) {
  f("SkinType", SkinType);
  f("VisualStyle", VisualStyle);
  f("IconSprite", IconSprite);
  f("LidSprite", LidSprite);
  f("BodySprite", BodySprite);
  f("BodyOpenSprite", BodyOpenSprite);
  f("BackWallSprite", BackWallSprite);
  f("HighlightColor", HighlightColor);
  f("SoundReveal", SoundReveal);
  f("SoundOpen", SoundOpen);
  f("SoundCard", SoundCard);
  f("CenterBoxPrefabs", CenterBoxPrefabs);
}

void CrateSkinsPrefab::Fields(Engine::FieldList& f) { f("Skins", Skins); }

Engine::Ref<CrateSkinsPrefab> CrateSkinsPrefab::Reference() {
  return AssetManager::FindPrefab<CrateSkinsPrefab>("CrateSkins");
}

const Engine::Sprite* CrateSkinsPrefab::IconOf(CrateSkinType type) {
  const auto skins = Reference();
  // When the prefab cannot be had there is no search, so this path gives null without a warning. A
  // skin that has no icon does the same.
  const CrateSkin* skin = skins ? skins->GetSkinByType(type) : nullptr;
  return skin ? skin->IconSprite : nullptr;
}

const CrateSkin* CrateSkinsPrefab::GetSkinByType(CrateSkinType type) const {
  // The first match wins, so a second entry of the same SkinType is not reached. The pointer aims
  // into Skins and holds only until that vector changes.
  if (const auto skin = std::ranges::find(Skins, type, &CrateSkin::SkinType); skin != Skins.end())
    return &*skin;
  Quelmar::Dev::LogWarning("Failed to find skin for crate: " + std::string(Engine::EnumName(type)));
  return nullptr;
}

}  // namespace Tovra
