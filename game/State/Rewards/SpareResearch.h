#pragma once

#include <string_view>

// Research points are worth tokins to whoever has learned everything, wherever they are promised or paid.
namespace Tovra::SpareResearch {

// How many tokins those points are that are given at that location. 0 while the player can use them, and for
// those of an event.
int InTokins(double points, std::string_view locationId);

}  // namespace Tovra::SpareResearch
