#pragma once

#include <vector>

#include "engine/Scene/Component.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// The frame that a card of each rarity wears.
class RarityFramesPrefab final : public Engine::Component {
 public:
  struct RarityFrame {
    void Fields(Engine::FieldList& f);

    RarityLevels Rarity = RarityLevels::Common;
    const Engine::Sprite* FrameSprite = nullptr;
  };

  void Fields(Engine::FieldList& f);

  std::vector<RarityFrame> Frames;
};

namespace RarityFrames {

// Null for a rarity without a frame.
const Engine::Sprite* Lookup(RarityLevels rarity);

}  // namespace RarityFrames
}  // namespace Tovra
