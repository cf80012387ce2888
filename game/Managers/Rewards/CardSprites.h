#pragma once

#include "engine/Forward.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// For cards of which no more is known than how rare they are.
const Engine::Sprite* StrainCardSprite(RarityLevels rarity);
const Engine::Sprite* ManagerCardSprite(RarityLevels rarity);

}  // namespace Tovra
