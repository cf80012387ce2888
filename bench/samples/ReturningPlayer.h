#pragma once

#include "engine/Platform/HeadlessPlatform.h"
#include "game/Boot/Game.h"

namespace Bench {

// Boots a new game, gives it a business in every location and quits, which leaves its saves in the data
// folder.
void PlayUntilLateAndQuit(Tovra::Game& game, Engine::HeadlessPlatform& platform);

}  // namespace Bench
