#pragma once

#include <functional>
#include <string>

#include "engine/Core/Mortal.h"

// How a screen buys the town that it shows.
namespace Tovra::TownPurchase {

// Calls `opened` once the town is the player's. Short of its country's cash, it offers gems for as long as
// the screen shows, but only to who is there. A dark town leads to the power station.
void Buy(const Engine::Mortal& showing, const std::string& locationId, std::function<void()> opened);

}  // namespace Tovra::TownPurchase
