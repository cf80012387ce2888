#pragma once

#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// A saved game on its way to another place of the player's: his home, or a server that he visits.
namespace Tovra::MovedGame {

// The business alone comes along. By whom and as whom he is known, his friends, team and post are those of
// the game that is played there, or yet to be found where there is none. No time lies ahead of that place's.
Engine::Ptr<GameState> Settle(std::string_view text, const GameState* resident, double now);

}  // namespace Tovra::MovedGame
