#pragma once

#include <string_view>

namespace Tools::Lab {

// How much less a player earns at each live event who goes without one of the things that cost something
// there. False where somebody would not notice.
bool PrintEventWorth(int seeds, int processes, std::string_view only);

}  // namespace Tools::Lab
