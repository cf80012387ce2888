/*
 * Finds the sprite that frames a rarity's card, by searching the list on the prefab
 * "RarityFrames". The prefab is asked for anew at each lookup, and nothing is kept here.
 */
#include "game/Skins/RarityFrames.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RarityFramesPrefab> RegisteredRarityFramesPrefab;

}  // namespace

void RarityFramesPrefab::RarityFrame::Fields(Engine::FieldList& f) {
  f("Rarity", Rarity);
  f("FrameSprite", FrameSprite);
}

void RarityFramesPrefab::Fields(Engine::FieldList& f) { f("Frames", Frames); }

const Engine::Sprite* RarityFrames::Lookup(RarityLevels rarity) {
  const auto prefab = AssetManager::FindPrefab<RarityFramesPrefab>("RarityFrames");
  if (!prefab) return nullptr;
  const auto frame = std::ranges::find(prefab->Frames, rarity, &RarityFramesPrefab::RarityFrame::Rarity);
  // Null can also mean that the prefab is missing, or that the entry exists but names no sprite.
  return frame == prefab->Frames.end() ? nullptr : frame->FrameSprite;
}

}  // namespace Tovra
