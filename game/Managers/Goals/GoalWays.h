#pragma once

#include "game/State/Destination.h"

namespace Tovra {
struct GoalState;
}

// Where the player can do something for a goal now: here if that counts and he can, else at home, else in
// another town of his. An event's goals lead to the event. Nowhere while he cannot do it anywhere.
namespace Tovra::GoalWays {

Destination ToNewTable(const GoalState& goal);
// The one whose next milestone is the cheapest.
Destination ToTableLevels(const GoalState& goal);
// Where the strain has given way to others, to a table that can take it.
Destination ToPlant(const GoalState& goal);
// To a room in which somebody of the kind that it asks for can begin a shift.
Destination ToManagers(const GoalState& goal);
Destination ToReplanting(const GoalState& goal);
Destination ToBoost(const GoalState& goal);

Destination ToStrainCards(const GoalState& goal);
Destination ToManagerCards(const GoalState& goal);

Destination ToFreeCrate(const GoalState& goal);
Destination ToCrates(const GoalState& goal);
Destination ToDeals(const GoalState& goal);
Destination ToAdOffer(const GoalState& goal);
// To the rules, which say what brings points.
Destination ToTournament(const GoalState& goal);

}  // namespace Tovra::GoalWays
