#pragma once

#include <optional>

#include "game/Forward.h"

namespace Tovra::CashForGems {

// So much cash of a country is priced by the time that it takes to earn there. None without an income, and
// for more than gems can buy.
std::optional<int> Price(double cash, const CountryState& country);

}  // namespace Tovra::CashForGems
