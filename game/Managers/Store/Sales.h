#pragma once

#include "game/Setting/Forward.h"

// Days on which a pack of gems holds more of them.
namespace Tovra::Sales {

// Missing while there is none, and once the player has bought as much of it as he may.
Engine::Ptr<SaleSetting> Current();
// 1 without a sale.
int GemsMultiplier();
// A pack of gems was bought, and so counts for the sale.
void CountPurchase();

}  // namespace Tovra::Sales
