#pragma once

#include <string_view>

#include "game/Setting/Rewards/ERewardType.h"

// Research points are worth tokins to whoever has learned everything, wherever they are promised or paid.
namespace Tovra::SpareResearch {

// How many tokins those points are that are given at that location. 0 while the player can use them, and for
// those of an event.
int InTokins(double points, std::string_view locationId);
// Makes tokins of such points. Whatever else is given there stays as it is, and the answer is false.
bool Exchange(ERewardType& type, double& amount, std::string_view locationId);

}  // namespace Tovra::SpareResearch
