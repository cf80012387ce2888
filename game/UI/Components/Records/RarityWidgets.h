#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/PlantTypes.h"
#include "game/Setting/RarityLevels.h"

// What shows a rarity on cards, deals and rewards.
namespace Tovra {

// "Rare", and "Sativa", in the player's language.
std::string RarityText(RarityLevels rarity);
std::string PlantTypeText(PlantTypes type);
// "Rare Sativa"
std::string RarityText(const StrainSetting& strain);

}  // namespace Tovra
