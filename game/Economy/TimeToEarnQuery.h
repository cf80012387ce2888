#pragma once

#include <string>

#include "game/Forward.h"

namespace Tovra {
struct StateWithLevelMilestones;
}

// The seconds that it takes to earn an amount from nothing. Where no country is given, the current one earns.
namespace Tovra::TimeToEarnQuery {

// No answer is longer.
inline constexpr double MaxTime = 365 * 24 * 3600;

double SecondsToEarn(CountryState& country, double amount);
double SecondsToEarnBasePPS(CountryState& country, double amount);
double SecondsToEarn(double amount);
std::string Formatted(double amount);

double TimeToNextGrowRoomExpand(GrowLocationState& location);
double TimeToNextLocationUnlock();
double TimeToNextPrestige(const GameState& state);
double TimeToNextRow(GrowLocationState& location);
double TimeToNextMilestone(StateWithLevelMilestones& room);

}  // namespace Tovra::TimeToEarnQuery
