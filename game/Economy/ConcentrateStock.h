#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"

// In a concentrate event both rooms know what kinds their stock is made of, for the pictures' sake.
namespace Tovra::ConcentrateStock {

using Amounts = Engine::OrderedMap<std::string, double>;

// One of those on offer; empty outside such an event.
std::string_view RandomKey();
// Takes from that kind, then from the others in their order, and answers the kind taken from last.
std::string TakeInTurn(Amounts& amounts, double amount, std::string_view key);
void TakeAtRandom(Amounts& amounts, double amount);

}  // namespace Tovra::ConcentrateStock
