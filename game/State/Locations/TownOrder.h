#pragma once

#include <string_view>

// The towns of all countries in the order in which they open, without Grandma's garage and events.
namespace Tovra::TownOrder {

int CountTowns();
// Counts from 1; 0 for what is no town.
int PlaceOf(std::string_view locationId);

}  // namespace Tovra::TownOrder
