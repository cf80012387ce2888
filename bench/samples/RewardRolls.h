#pragma once

#include <string>
#include <vector>

namespace Bench {

// Rolls and books everything that the current document and its events can hand out, once and to a player for
// whom all places are open. It names each reward that is nothing in the end, and what lacks a name or
// picture. Another game is played afterwards.
std::vector<std::string> FindEmptyRewards();

}  // namespace Bench
