#pragma once

// Reports how long the player waits for the game to appear, once for each start of the program.
namespace Tovra::StartTimeTracker {

void OnBeforeSceneLoad();
// The game scene is there.
void OnSceneLoaded();

}  // namespace Tovra::StartTimeTracker
