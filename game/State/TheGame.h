#pragma once

#include "game/Core/PlayedGame.h"
#include "game/State/GameState.h"

namespace Tovra {

// The saved game that is being played, for whoever runs only while there is one.
inline GameState& TheGame() { return *PlayedGame::State(); }

}  // namespace Tovra
