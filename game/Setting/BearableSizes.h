#pragma once

#include "game/Setting/Forward.h"

// What the game makes one by one. A number that no game can have would hold it up for ever, at every start.
namespace Tovra::BearableSizes {

// Both throw a Json::Error for such a number.
void Expect(const GameSettings& settings);
void Expect(const EventBalanceSetting& balance);

}  // namespace Tovra::BearableSizes
