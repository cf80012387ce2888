#pragma once

#include <string_view>

#include "game/Setting/Features/ConsumableBoostType.h"

namespace Tovra::InventoryQuery {

// How many boosts of that type the player has here that are of use at that location, for an empty one where
// he stands.
int CountBoostsByType(ConsumableBoostType type, std::string_view locationId = {});

}  // namespace Tovra::InventoryQuery
