#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Forward.h"

// Where goals are set that name no place of their own: "HighestLocation", "EarningLocation" (that of the same
// country), "PreviousLocation" (any other) or "Event". Where several will do, one is drawn, and where none
// does, the answer is empty.
namespace Tovra::GoalPlaces {

inline constexpr std::string_view Anywhere = "Any";

// "Any" where the goal says so.
std::string Choose(const GoalSetting& goal);
std::string ChooseEarning(const GoalSetting& goal);
// With the room that holds the place up, which must have enough to buy: "12|StockRoom".
std::string ChooseBottleneck(const GoalSetting& goal);

}  // namespace Tovra::GoalPlaces
