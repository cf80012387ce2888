#pragma once

#include "engine/Forward.h"
#include "game/Forward.h"

// The one door through which the grow room's goods reach a processing room.
namespace Tovra::BinDelivery {

// A concentrate is known by the name of its sprite.
void Credit(GrowLocationState& location, const Engine::Sprite* bud, double value);

}  // namespace Tovra::BinDelivery
