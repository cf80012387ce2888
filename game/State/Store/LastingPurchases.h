#pragma once

#include "game/Forward.h"

// What was paid for once and lasts for good.
namespace Tovra::LastingPurchases {

// To a game that takes the other's place and may have been saved before they were bought.
void CarryOver(const GameState& from, GameState& to);

}  // namespace Tovra::LastingPurchases
