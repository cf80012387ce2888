#pragma once

#include <cstdint>

#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Forward.h"

// Days on which a pack of gems holds more of them.
namespace Tovra::Sales {

// Missing while there is none, and once the player has bought as much of it as he may.
Engine::Ptr<SaleSetting> Current(std::int64_t now = TimeManager::Time());
// 1 without a sale.
int GemsMultiplier(std::int64_t now = TimeManager::Time());
// A pack of gems was bought at that time, and so counts for the sale.
void CountPurchase(std::int64_t paidAt);

}  // namespace Tovra::Sales
