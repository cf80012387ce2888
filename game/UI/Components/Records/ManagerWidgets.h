#pragma once

#include <string>

#include "game/Setting/RarityLevels.h"

namespace Tovra {

// It stands alone. Before a noun, many languages write it another way.
std::string ManagerRarityText(RarityLevels rarity);

}  // namespace Tovra
