#pragma once

#include "game/Setting/Rewards/CrateSkinType.h"

// The crates that come free with time: one for each row of the schedule whose wait is over.
namespace Tovra::ChestUtils {

// Those of the main game.
int GetCrateCountReadyToCollect();
// Those of the card event in which the player stands, or else of the main game.
int CountReadyHere();
// Until there is one more of them; 0 when no more can pile up.
double SecondsToNextCrate();

struct ComingCrate {
  double Seconds = 0;
  CrateSkinType Type = CrateSkinType::Crate1;
};

// These two wherever the player stands; the second is that of the card event that he has joined.
ComingCrate NextMainCrate();
ComingCrate NextEventCrate();

// Opens the next one where the player stands, and saves. False while none is ready. Others that are ready
// stay.
bool ClaimFreeCrate();

}  // namespace Tovra::ChestUtils
