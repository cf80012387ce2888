/*
 * Names the fields of the visual records and finds the visual for a rarity. The records nest: the
 * list holds one RarityVisual per entry, which pairs a rarity with its StrainVisual.
 */
#include "game/Skins/StrainVisualSO.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "engine/Scene/SceneTypes.h"

namespace Tovra {

void StrainVisualSO::StrainVisual::Fields(Engine::FieldList& f) {
  f("rarityLabelBackground", rarityLabelBackground);
  f("dailyDealItemBackground", dailyDealItemBackground);
  f("dailyDealGlowColor", dailyDealGlowColor);
  f("dailyDealInnerGlowColor", dailyDealInnerGlowColor);
  f("dailyDealSplashColor", dailyDealSplashColor);
  f("confirmationBackground", confirmationBackground);
  f("confirmationGlowColor", confirmationGlowColor);
  f("confirmationInnerGlowColor", confirmationInnerGlowColor);
  f("rewardBackground", rewardBackground);
  f("rewardBlurColor", rewardBlurColor);
}

void StrainVisualSO::RarityVisual::Fields(Engine::FieldList& f) {
  f("Rarity", Rarity);
  f("Visual", Visual);
}

void StrainVisualSO::Fields(Engine::FieldList& f) { f("RarityVisuals", RarityVisuals); }

const StrainVisualSO::StrainVisual* StrainVisualSO::GetVisualForRarity(RarityLevels rarity) const {
  // With two entries for one rarity the first counts.
  const auto entry = std::ranges::find(RarityVisuals, rarity, &RarityVisual::Rarity);
  // The pointer leads into RarityVisuals itself, so it must not be used after that list has
  // changed or its owner is gone.
  return entry == RarityVisuals.end() ? nullptr : &entry->Visual;
}

}  // namespace Tovra
