#pragma once

#include <string_view>
#include <vector>

#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// The colour of each rarity.
class RarityColorsPrefab final : public Engine::Component {
 public:
  struct RarityColor {
    void Fields(Engine::FieldList& f);

    RarityLevels Rarity = RarityLevels::Common;
    Engine::Color Color;
  };

  static Engine::Ref<RarityColorsPrefab> Reference();
  // Warns of a rarity without a colour, and answers black.
  Engine::Color GetRarityColor(RarityLevels rarity) const;
  Engine::Color GetRarityFillColor(RarityLevels rarity) const;

  void Fields(Engine::FieldList& f);

  std::vector<RarityColor> Colors;
  Engine::Color CommonColorFill;
  float CardBorderDarkenAmount = 0;
  float CardBackgroundLightenAmount = 0;
};

namespace RarityColors {

Engine::Color Lookup(RarityLevels rarity);
// A rarity's name in any case. Every other text counts as common.
Engine::Color Lookup(std::string_view rarity);

}  // namespace RarityColors
}  // namespace Tovra
