#pragma once

#include "game/Forward.h"

namespace Tovra::Customers {

// Sells what so many customers take, as far as the stock reaches, and answers the cash that they pay.
double Serve(GrowLocationState& location, double customers);

}  // namespace Tovra::Customers
