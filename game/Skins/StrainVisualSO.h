#pragma once

#include <vector>

#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// How each rarity of strain looks on cards, deals, confirmations and rewards.
struct StrainVisualSO {
  struct StrainVisual {
    void Fields(Engine::FieldList& f);

    const Engine::Sprite* rarityLabelBackground = nullptr;
    const Engine::Sprite* dailyDealItemBackground = nullptr;
    Engine::Color dailyDealGlowColor;
    Engine::Color dailyDealInnerGlowColor;
    Engine::Color dailyDealSplashColor;
    const Engine::Sprite* confirmationBackground = nullptr;
    Engine::Color confirmationGlowColor;
    Engine::Color confirmationInnerGlowColor;
    const Engine::Sprite* rewardBackground = nullptr;
    Engine::Color rewardBlurColor;
  };
  struct RarityVisual {
    void Fields(Engine::FieldList& f);

    RarityLevels Rarity = RarityLevels::Common;
    StrainVisual Visual;
  };

  // Null for a rarity without an entry.
  const StrainVisual* GetVisualForRarity(RarityLevels rarity) const;

  void Fields(Engine::FieldList& f);

  std::vector<RarityVisual> RarityVisuals;
};

}  // namespace Tovra
