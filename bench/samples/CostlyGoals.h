#pragma once

namespace Bench {

// Gives the player all strains and managers, and for today the eight goals that cost the most to follow:
// those that walk through all that he owns, and those that hear of all cash. None is ever reached.
void StartCostlyGoals();

}  // namespace Bench
