#pragma once

namespace Tools::Lab {

// A host's game ends that of a newcomer before it is there.
void StopANewcomer(int seed);

// He ends each start of somebody who has played there. The guest plays on at home with what he has there, and
// is killed so many frames after each step.
void StopAGuest(int framesUntilKilled, int seed);

// The guest's game there can't be read any more.
void DamageTheGame(int seed);

}  // namespace Tools::Lab
