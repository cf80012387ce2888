#pragma once

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// The goals that a day begins with.
namespace Tovra::GoalDay {

// One for each category that has something for the player.
void Begin(GameState& game);
// Puts another goal in the place of each that the configuration has dropped, or for which the player can no
// longer do anything. One that was finished is paid.
// A day without goals begins anew, since the configuration may have some by now.
void ReplaceDropped(GameState& game);
// For a slot of the day. Missing when there is nothing else for the player.
Engine::Ptr<GoalState> DrawFor(GameState& game, const GoalSlotState& slot);

}  // namespace Tovra::GoalDay
