#pragma once

#include "game/Setting/Forward.h"

// The crates that come free with time: one for each row of the schedule whose wait is over.
namespace Tovra::ChestUtils {

int GetCrateCountReadyToCollect();
// Of the event in which the player stands.
int GetEventCrateCountReadyToCollect();

// Opens the next one where the player stands, and saves. False while none is ready. Others that are ready
// stay.
bool ClaimFreeCrate();

}  // namespace Tovra::ChestUtils
