#pragma once

#include "game/Forward.h"

// What a scripted player does with goals and daily gifts. Each does one thing, and says whether it did.
namespace Tools::Lab::Chores {

// The day's gift, a goal that is finished, or a chest that it opens.
bool Collect();
// A round of taps for a goal that asks for them.
bool Tap(Tovra::GrowLocationState& location);

}  // namespace Tools::Lab::Chores
