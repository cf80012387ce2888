#pragma once

namespace Bench {

class PlayedGame;

// Puts the game into the background for that long, and gives it the time to welcome the player back.
void StayAway(PlayedGame& played, double seconds);
// One who is free of videos, for a month.
void BecomeVip();

}  // namespace Bench
