/*
 * Answers which colour a rarity is drawn in, from a table on a prefab. The Lookup functions fetch
 * that prefab through AssetManager and pass the question on, so a caller needs no prefab at hand.
 * Black stands in both when the prefab is missing and when its table lacks the rarity.
 */
#include "game/Skins/RarityColors.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Skins/AssetManager.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RarityColorsPrefab> RegisteredRarityColorsPrefab;

constexpr Engine::Color Black{0, 0, 0, 1};

}  // namespace

void RarityColorsPrefab::RarityColor::Fields(Engine::FieldList& f) {
  f("Rarity", Rarity);
  f("Color", Color);
}

void RarityColorsPrefab::Fields(Engine::FieldList& f) {
  f("Colors", Colors);
  f("CommonColorFill", CommonColorFill);
  f("CardBorderDarkenAmount", CardBorderDarkenAmount);
  f("CardBackgroundLightenAmount", CardBackgroundLightenAmount);
}

Engine::Ref<RarityColorsPrefab> RarityColorsPrefab::Reference() {
  return AssetManager::FindPrefab<RarityColorsPrefab>("RarityColors");
}

Engine::Color RarityColorsPrefab::GetRarityColor(RarityLevels rarity) const {
  // The search goes from the front, so the first of two entries for the same rarity counts.
  if (const auto entry = std::ranges::find(Colors, rarity, &RarityColor::Rarity); entry != Colors.end())
    return entry->Color;
  Quelmar::Dev::LogWarning("Unable to find color for: " + std::string(Engine::EnumName(rarity)));
  return Black;
}

// Common takes its fill from a field of its own, so it gets one even when the table has no entry
// for it.
Engine::Color RarityColorsPrefab::GetRarityFillColor(RarityLevels rarity) const {
  return rarity == RarityLevels::Common ? CommonColorFill : GetRarityColor(rarity);
}

Engine::Color RarityColors::Lookup(RarityLevels rarity) {
  const auto colors = RarityColorsPrefab::Reference();
  return colors ? colors->GetRarityColor(rarity) : Black;
}

Engine::Color RarityColors::Lookup(std::string_view rarity) {
  // Lowered first, so "EPIC" and "Epic" both match "epic". A misspelt name ends with the table's
  // colour for common, not with black and a warning.
  const std::string name = Strings::ToLower(rarity);
  if (name == "rare") return Lookup(RarityLevels::Rare);
  if (name == "epic") return Lookup(RarityLevels::Epic);
  return Lookup(name == "legendary" ? RarityLevels::Legendary : RarityLevels::Common);
}

}  // namespace Tovra
